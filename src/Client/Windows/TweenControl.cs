using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Animations of windows. With isfrom, they begin at the given start value, otherwise at the node's current one.
/// Missing and hidden nodes aren't changed.
/// </summary>
public static class TweenControl
{
    public static void TweenScaleEffect(
        Node? go,
        float duration,
        float from_rate,
        float to_rate,
        bool isfrom,
        float delaytime
    ) => go?.Stage?.Motions.Scale(go, isfrom ? new Vector3(from_rate) : null, new(to_rate), duration, Style(delaytime));

    public static void TweenAlphaEffect(
        Node? go,
        float duration,
        float from_rate,
        float to_rate,
        bool isfrom,
        float delaytime
    ) => go?.Stage?.Motions.Alpha(go, isfrom ? from_rate : null, to_rate, duration, Style(delaytime));

    public static void TweenPositionEffect(
        Node? go,
        float duration,
        Vector3 from_pos,
        Vector3 to_pos,
        bool isfrom,
        float delaytime
    ) => go?.Stage?.Motions.Place(go, isfrom ? from_pos : null, to_pos, duration, Style(delaytime));

    /// <summary>Enlarges some nodes of a tile a little while the pointer is over it.</summary>
    public static void Enliven(PushButton tile, params Node?[] things) =>
        tile.Hovered += isOver =>
        {
            foreach (var thing in things)
                thing?.Stage?.Motions.Scale(thing, from: null, new(isOver ? 1.08f : 1), 0.18f, new(Ease.Out));
        };

    private static MotionStyle Style(float delay) => new(Ease.Smooth, delay);
}
