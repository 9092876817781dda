using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Light effects at a seat, apart from those of shots.</summary>
public sealed class LauncherEffectMgr
{
    private const float ChangeSeconds = 0.5f;
    private const float AvatarSeconds = 1.5f;

    private static readonly Colour m_ChangeLight = new(255, 226, 140);
    private static readonly Colour m_AvatarLight = new(150, 225, 255);

    /// <summary>Shown when a seat's cannon or rate changes.</summary>
    /// <param name="position">Position in window units.</param>
    public void PlayChangeLauncherEft(Vector2 position)
    {
        var parent = SceneObjMgr.Instance.m_UIPanelTransform;
        Flare(parent, position, "Glow/ring", size: 260, m_ChangeLight, ChangeSeconds);
        Flare(parent, position, "Glow/rays", size: 320, m_ChangeLight, ChangeSeconds);
    }

    /// <summary>Lights up the picture of a player who uses a skill.</summary>
    public void PlayAvatarEft(Node head) =>
        Flare(head, position: default, "Glow/ring", size: 150, m_AvatarLight, AvatarSeconds);

    /// <summary>Shows a light that grows and fades.</summary>
    private static void Flare(Node parent, Vector2 position, string picture, float size, Colour colour, float seconds)
    {
        var light = new Node("Flare", parent) { Place = new(position, 0) };
        light.Add(new Pane { Depth = (int)PanleLayer.Normal });
        light.Add(
            new Sprite
            {
                Name = picture,
                Size = new(size),
                Colour = colour,
                IsLight = true,
            }
        );
        light.Stage!.Motions.Scale(light, new(0.3f), Vector3.One, seconds, new(Ease.Out));
        light.Stage.Motions.Alpha(light, 1, 0, seconds, new(Ease.In));
        GlobalEffectMgr.Instance.AddEffect(new(light, delay: 0, life: seconds, scaling: 1));
    }
}
