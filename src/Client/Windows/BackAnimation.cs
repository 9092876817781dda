using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Shakes and tints the background for a moment.</summary>
public sealed class BackAnimation(params Backdrop[] backdrops) : Behaviour
{
    private Reaction m_Reaction;
    private float m_Passed = float.MaxValue;

    public void Play(BackAnimType kind)
    {
        m_Reaction = ReactionTo(kind);
        m_Passed = 0;
    }

    protected override void Update(float seconds)
    {
        if (m_Passed > m_Reaction.Seconds)
            return;
        m_Passed += seconds;
        // Falls from 1 to 0 while the reaction lasts. The shaking calms down sooner than the tint fades.
        var strength = Math.Max(0, 1 - m_Passed / m_Reaction.Seconds);
        var shake = m_Reaction.Shake * strength * strength;
        var x = shake * MathF.Sin(m_Passed * 71);
        var y = shake * MathF.Sin(m_Passed * 57 + 1);
        Node.Place = new(x, y, 0);
        // A little larger than the screen, so that no edge shows.
        Node.Scale = new(1 + shake * 2 / Stage.Height);
        foreach (var backdrop in backdrops)
            backdrop.Colour = Colour.Mix(Colour.White, m_Reaction.Tint, strength);
    }

    private static Reaction ReactionTo(BackAnimType kind) =>
        kind switch
        {
            // Duration in seconds, greatest movement in units, and tint.
            BackAnimType.BACK_ANIM_TZ => new(4, 16, new(190, 96, 80)),
            BackAnimType.BACK_ANIM_BD => new(5, 0, new(120, 175, 235)),
            BackAnimType.BACK_ANIM_SD => new(3, 8, new(88, 86, 165)),
            BackAnimType.BACK_ANIM_JG => new(0.6f, 4, new(255, 240, 190)),
            BackAnimType.BACK_ANIM_JF => new(5, 7, new(90, 150, 165)),
            BackAnimType.BACK_ANIM_BOMB => new(0.8f, 18, new(255, 200, 120)),
            BackAnimType.BACK_ANIM_BOSS => new(2.4f, 10, new(95, 105, 190)),
            _ => default,
        };

    private readonly record struct Reaction(float Seconds, float Shake, Colour Tint);
}
