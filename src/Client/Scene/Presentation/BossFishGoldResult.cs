using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The wheel that is shown at a seat after the catch of a valuable fish, or of one with a red packet. It counts up to
/// the amount that the fish pays.
/// </summary>
public sealed class BossFishGoldResult
{
    private const float ShownSeconds = 5;
    private const float CountSeconds = 1.2f;
    private const float FadeSeconds = 0.3f;
    private const float PopSeconds = 0.35f;
    private const float PulseSeconds = 0.3f;

    /// <summary>The wheel at the player's own seat is larger.</summary>
    private const float OwnScale = 0.8f;
    private const float OthersScale = 0.576f;

    /// <summary>Half the wheel's width at scale 1, and the right edge of an open chest, in window units.</summary>
    private const float HalfWheel = 125;
    private const float ChestEnd = -260;

    private readonly Node? m_GameObj;
    private readonly Label? m_Label;
    private uint m_Amount;
    private uint m_Counted;
    private float m_Time;

    public BossFishGoldResult(BossFishGoldResultType type, byte clientSeat, Node parent)
    {
        Type = type;
        ClientSeat = clientSeat;
        var name = type == BossFishGoldResultType.BOSS ? "BossFishResult" : "HongBaoFishResult";
        var template = ResManager.Instance.LoadObject<Node>(name, "SceneRes/UI/", ResType.SceneRes);
        m_GameObj = template?.CopyUnder(parent);
        m_Label = m_GameObj?[1].Need<Label>();
    }

    public BossFishGoldResultType Type { get; }

    public byte ClientSeat { get; }

    /// <summary>
    /// Moves the celebration of a catch to the right of an open chest. Returns <paramref name="position"/> unchanged
    /// if no chest is open.
    /// </summary>
    public static Vector2 BesideChest(Vector2 position, float halfWidth)
    {
        var isChestOpen = !Speakers.Instance.MaySpeak(Speaker.Catch);
        return isChestOpen ? position with { X = Math.Max(position.X, ChestEnd + halfWidth) } : position;
    }

    public void Refresh(uint amount, float delaySeconds)
    {
        m_Amount = amount;
        m_Time = -delaySeconds;
        Update(0);
    }

    /// <returns>False when the wheel's time is over.</returns>
    public bool Update(float delta)
    {
        m_Time += delta;
        if (m_GameObj is null)
            return false;
        m_GameObj.Shown = m_Time >= 0;
        if (m_Time < 0)
            return true;

        CountUp();
        var scale = ClientSeat == SceneRuntime.MyClientSeat ? OwnScale : OthersScale;
        var position = BesideChest(SeatPlaces.Banner(ClientSeat), HalfWheel * scale);
        m_GameObj.Place = new(position, 0);

        // The wheel pops up, and pulses once when it has counted to the end.
        var popUp = Pop(m_Time / PopSeconds);
        var pulse = 0.12f * Pulse((m_Time - CountSeconds) / PulseSeconds);
        m_GameObj.Scale = new(scale * (popUp + pulse));
        m_GameObj.Alpha = Math.Min(1, (ShownSeconds - m_Time) / FadeSeconds);
        return m_Time < ShownSeconds;
    }

    public void DsetorySelf() => m_GameObj?.Drop();

    /// <summary>Shows the number that the wheel has reached. It counts faster and faster.</summary>
    private void CountUp()
    {
        var progress = Math.Min(1, MathF.Pow(m_Time / CountSeconds, 2));
        var counted = (uint)(m_Amount * (double)progress);
        if (counted == m_Counted)
            return;

        m_Counted = counted;
        m_Label!.Text = TextOf(counted);
    }

    private string TextOf(uint amount) =>
        Type == BossFishGoldResultType.BOSS ? Utility.NumberToStr(amount) : Utility.GetMedalNumShow(amount);

    /// <summary>Scale of the appearing wheel: it grows slightly too large, then settles at 1.</summary>
    /// <param name="t">Progress of the appearance; from 1 on, the wheel has its final size.</param>
    private static float Pop(float t) => t >= 1 ? 1 : 1 + 2.7f * MathF.Pow(t - 1, 3) + 1.7f * MathF.Pow(t - 1, 2);

    /// <summary>Rises from 0 to 1 and falls back to 0 while <paramref name="t"/> goes from 0 to 1.</summary>
    private static float Pulse(float t) => t is > 0 and < 1 ? MathF.Sin(t * MathF.PI) : 0;
}
