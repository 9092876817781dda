using static Dorvane.Client.Player.EventTargetType;

namespace Dorvane.Client.Player;

/// <summary>Something that the player's deeds count towards: a task, an achievement, an activity.</summary>
/// <param name="id">Its number in the tables.</param>
/// <param name="kind">Which deeds count.</param>
/// <param name="bindParam">Which fish or skill, or the least gold of a catch.</param>
/// <param name="finish">Where it stands still.</param>
public class Goal(byte id, byte kind, uint bindParam, uint finish, uint value)
{
    private const uint Any = 255;

    private readonly EventTargetType m_Kind = (EventTargetType)kind;

    public byte ID => id;

    public uint Finish => finish;

    public uint Value { get; set; } = value;

    public bool IsFinished => Value >= finish;

    /// <summary>Tables may know more kinds of deeds than this client.</summary>
    public static bool Knows(byte kind) => (EventTargetType)kind is > ET_NULL and < ET_Max;

    /// <summary>What the player has already reached counts from the start.</summary>
    public void Join()
    {
        var me = PlayerRole.Instance.RoleMe;
        Count(ET_MaxGlobelSum, 0, me.GetGlobel());
        Count(ET_ToLevel, 0, me.GetLevel());
        Count(ET_MaxCurren, 0, me.GetCurrency());
    }

    /// <summary>True where it has come further.</summary>
    public bool Count(EventTargetType deed, uint bind, uint amount)
    {
        if (deed != m_Kind || amount == 0 || IsFinished || !Fits(bind))
            return false;
        var isMost = deed is ET_MaxGlobelSum or ET_ToLevel or ET_MaxCurren;
        if (isMost && amount <= Value)
            return false;
        Value = (uint)Math.Min(isMost ? amount : (ulong)Value + amount, finish);
        return true;
    }

    private bool Fits(uint bind) => m_Kind switch
    {
        ET_CatchFish or ET_UseSkill => bindParam == Any || bind == bindParam,
        ET_LauncherGlobel => bind >= bindParam,
        _ => true,
    };
}
