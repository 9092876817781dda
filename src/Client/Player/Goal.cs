using static Dorvane.Client.Player.EventTargetType;

namespace Dorvane.Client.Player;

/// <summary>A task, an achievement or an activity: it counts events of one kind until a value is reached.</summary>
/// <param name="id">Its ID in the configuration tables.</param>
/// <param name="kind">The kind of event that counts, as an <see cref="EventTargetType"/>.</param>
/// <param name="bindParam">The kind of fish or skill that counts, 255 for any; for gold from shots, the least gold of a
/// catch that counts.</param>
/// <param name="finish">The value at which the goal is reached and counting stops.</param>
public class Goal(byte id, byte kind, uint bindParam, uint finish, uint value)
{
    private const uint Any = 255;

    private readonly EventTargetType m_Kind = (EventTargetType)kind;

    public byte ID => id;

    public uint Finish => finish;

    public uint Value { get; set; } = value;

    public bool IsFinished => Value >= finish;

    /// <summary>Whether this client knows a kind of event. The tables may contain newer ones.</summary>
    public static bool Knows(byte kind) => (EventTargetType)kind is > ET_NULL and < ET_Max;

    /// <summary>Counts the gold, level and diamonds that the player already has.</summary>
    public void Join()
    {
        var me = PlayerRole.Instance.RoleMe;
        Count(ET_MaxGlobelSum, 0, me.GetGlobel());
        Count(ET_ToLevel, 0, me.GetLevel());
        Count(ET_MaxCurren, 0, me.GetCurrency());
    }

    /// <summary>Counts an event. Returns true if that has raised <see cref="Value"/>.</summary>
    public bool Count(EventTargetType deed, uint bind, uint amount)
    {
        if (deed != m_Kind || !CountsFor(bind))
            return false;
        if (amount == 0 || IsFinished)
            return false;
        // For these events, the amount is the player's total, and not a gain.
        var isTotal = deed is ET_MaxGlobelSum or ET_ToLevel or ET_MaxCurren;
        if (isTotal && amount <= Value)
            return false;
        var reached = isTotal ? amount : (ulong)Value + amount;
        Value = (uint)Math.Min(reached, finish);
        return true;
    }

    private bool CountsFor(uint bind) =>
        m_Kind switch
        {
            ET_CatchFish or ET_UseSkill => bindParam == Any || bind == bindParam,
            ET_LauncherGlobel => bind >= bindParam,
            _ => true,
        };
}
