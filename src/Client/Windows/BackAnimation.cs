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
            BackAnimType.BACK_ANIM_TZ => new(Seconds: 4, Shake: 16, Tint: new(190, 96, 80)),
            BackAnimType.BACK_ANIM_BD => new(Seconds: 5, Shake: 0, Tint: new(120, 175, 235)),
            BackAnimType.BACK_ANIM_SD => new(Seconds: 3, Shake: 8, Tint: new(88, 86, 165)),
            BackAnimType.BACK_ANIM_JG => new(Seconds: 0.6f, Shake: 4, Tint: new(255, 240, 190)),
            BackAnimType.BACK_ANIM_JF => new(Seconds: 5, Shake: 7, Tint: new(90, 150, 165)),
            BackAnimType.BACK_ANIM_BOMB => new(Seconds: 0.8f, Shake: 18, Tint: new(255, 200, 120)),
            BackAnimType.BACK_ANIM_BOSS => new(Seconds: 2.4f, Shake: 10, Tint: new(95, 105, 190)),
            _ => default,
        };

    /// <param name="Shake">Greatest movement of the background, in stage units.</param>
    private readonly record struct Reaction(float Seconds, float Shake, Colour Tint);
}
