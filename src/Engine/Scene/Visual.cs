using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>A component that can be seen.</summary>
public abstract class Visual : Component
{
    private bool m_HasFailed;

    /// <summary>Only draws: the canvas already places things in the node's own units.</summary>
    protected internal abstract void Draw(ICanvas canvas);

    /// <summary>Has other threads read or paint what its first frame would wait for. It may sit in a template that is shown later.</summary>
    protected internal virtual Task Prepare(Stage stage) => Task.CompletedTask;

    /// <summary>What can't be drawn now can't be drawn in the next frame either: the stage hears of it once, and shows the rest.</summary>
    internal void Show(ICanvas canvas)
    {
        try
        {
            Draw(canvas);
        }
        catch (Exception fault) when (Node.Stage is not null)
        {
            if (!m_HasFailed)
                Node.Stage.Report(fault);
            m_HasFailed = true;
        }
    }
}
