using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Counts up the gold of a very good catch that the player has made with a skill or a laser. Begins when the skill's
/// own animation is over.
/// </summary>
[Layout("SceneRes/UI/", "Wonderful_UI")]
public sealed class SceneWonderful(Glitter glitter)
{
    private const float ShownSeconds = 3.8f;
    private const float ExactSeconds = 0.5f;
    private const float StepsEachSecond = 30;
    private const float FadeSeconds = 0.25f;

    private static readonly Colour m_Light = new(255, 190, 70);

    [At("Score")] private readonly Label m_SocreLabel = null!;
    private Node? m_Window;
    private int m_Scroe;
    private float m_Time;

    /// <summary>
    /// True if the player's own catch brought more than <see cref="ExtraSetting.WonderFulBase"/> times its
    /// <see cref="CatchedData.Multiple"/>. Catches by bullets never count.
    /// </summary>
    public static bool IsWonderful(CatchedData cd) =>
        cd.ClientSeat == SceneRuntime.MyClientSeat
        && cd.CatchType != CatchedType.CATCHED_BULLET
        && (long)cd.Multiple * ExtraSetting.Instance.WonderFulBase < cd.GoldNum;

    /// <summary>Seconds until the count may begin, so that the animation of the skill or laser can end first.</summary>
    public static float DelayOf(CatchedData cd)
    {
        if (cd.CatchType != CatchedType.CATCHED_SKILL)
            return 0.1f;

        return (SkillType)cd.SubType switch
        {
            SkillType.SKILL_LIGHTING => 2,
            SkillType.SKILL_FREEZE => 0.2f,
            SkillType.SKILL_TORNADO => 2.2f,
            _ => 0.1f,
        };
    }

    /// <summary>
    /// The number shown <paramref name="seconds"/> after the count has begun. It reaches the exact amount a moment
    /// before the end, so that the player can read it.
    /// </summary>
    public static int CountAt(float seconds, int gold)
    {
        if (seconds >= ShownSeconds - ExactSeconds)
            return gold;

        var step = gold switch
        {
            <= 1000 => 10,
            <= 2500 => 25,
            <= 5000 => 50,
            <= 10_000 => 250,
            <= 50_000 => 500,
            <= 100_000 => 2500,
            <= 500_000 => 5000,
            _ => 10_000,
        };

        var steps = (long)(seconds * StepsEachSecond);
        return (int)Math.Min(gold, steps * step);
    }

    public void ShowWonderfulUI(CatchedData cd)
    {
        if (!IsWonderful(cd))
            return;
        ShutDown();
        m_Window = SceneRuntime.AddPanel(GetType());
        if (m_Window is null)
            return;
        Lookup.Bind(this, m_Window);
        m_Scroe = cd.GoldNum;
        m_Time = -DelayOf(cd);
        m_Window.Shown = false;
    }

    public void Update(float delta)
    {
        if (m_Window is not { } window)
            return;
        m_Time += delta;
        if (m_Time < 0)
            return;

        if (!window.Shown)
        {
            // The count only begins when no more important message is shown.
            if (!Speakers.Instance.MaySpeak(Speaker.Wonderful))
            {
                m_Time = 0;
                return;
            }

            Begin(window);
        }

        if (m_Time >= ShownSeconds)
        {
            ShutDown();
            return;
        }
        m_SocreLabel.Write($"{CountAt(m_Time, m_Scroe):N0}");
        window.Alpha = Math.Min(1, (ShownSeconds - m_Time) / FadeSeconds);
    }

    public void ShutDown()
    {
        m_Window?.Drop();
        m_Window = null;
    }

    private void Begin(Node window)
    {
        window.Shown = true;
        Speakers.Instance.Join(Speaker.Wonderful, window);
        window.Stage!.Motions.Scale(window, new(0.3f), Vector3.One, 0.4f, new(Ease.Spring));
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.catch_bossfish);
        glitter.Burst(window.Place.AsVector2(), size: 240, m_Light, coins: 60);
    }
}
