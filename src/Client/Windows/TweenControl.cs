using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>The windows' motions. isfrom tells whether the given start counts or the present state. Missing and hidden nodes stay as they are.</summary>
public static class TweenControl
{
    public static void TweenScaleEffect(Node? go, float duration, float from_rate, float to_rate, bool isfrom, float delaytime) =>
        go?.Stage?.Motions.Scale(go, isfrom ? new Vector3(from_rate) : null, new(to_rate), duration, Style(delaytime));

    public static void TweenAlphaEffect(Node? go, float duration, float from_rate, float to_rate, bool isfrom, float delaytime) =>
        go?.Stage?.Motions.Alpha(go, isfrom ? from_rate : null, to_rate, duration, Style(delaytime));

    public static void TweenPositionEffect(Node? go, float duration, Vector3 from_pos, Vector3 to_pos, bool isfrom, float delaytime) =>
        go?.Stage?.Motions.Place(go, isfrom ? from_pos : null, to_pos, duration, Style(delaytime));

    /// <summary>What stands on a tile comes nearer while the pointer is there.</summary>
    public static void Enliven(PushButton tile, params Node?[] things) => tile.Hovered += isOver =>
    {
        foreach (var thing in things)
            thing?.Stage?.Motions.Scale(thing, null, new(isOver ? 1.08f : 1), 0.18f, new(Ease.Out));
    };

    private static MotionStyle Style(float delay) => new(Ease.Smooth, delay);
}
