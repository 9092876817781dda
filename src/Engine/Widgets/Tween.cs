using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>A motion of its node that a layout describes and code plays, there and back. On a hidden node nothing happens.</summary>
public sealed class Tween(MotionKind kind, Vector3 from, Vector3 to) : Component
{
    /// <summary>The whole way has been gone, in either direction.</summary>
    public event Action? Finished;

    public float Seconds { get; set; } = 0.3f;

    public Ease Ease { get; set; }

    /// <summary>From where the node is now.</summary>
    public void Play(bool forward = true) => Go(null, forward ? to : from);

    /// <summary>From the beginning.</summary>
    public void Restart() => Go(from, to);

    protected override void Copied() => Finished = null;

    private void Go(Vector3? start, Vector3 end)
    {
        if (Node.Stage is not { } stage)
            return;
        var style = new MotionStyle(Ease, Done: Finished);
        if (kind == MotionKind.Alpha)
            stage.Motions.Alpha(Node, start?.X, end.X, Seconds, style);
        else if (kind == MotionKind.Scale)
            stage.Motions.Scale(Node, start, end, Seconds, style);
        else
            stage.Motions.Place(Node, start, end, Seconds, style);
    }
}
