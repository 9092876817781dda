using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>A component that draws something.</summary>
public abstract class Visual : Component
{
    private bool m_HasFailed;

    /// <summary>
    /// Draws the component. This must not change anything in the game, which also runs without being drawn. On a node
    /// in a window, the canvas is already set to the node's own units; in the 3D scene, it is set to window units.
    /// </summary>
    protected internal abstract void Draw(ICanvas canvas);

    /// <summary>
    /// Reads or paints on other threads what the first frame would otherwise wait for. The component may still be in a
    /// template that is shown later.
    /// </summary>
    protected internal virtual Task Prepare(Stage stage) => Task.CompletedTask;

    /// <summary>
    /// Draws the component. If that throws, only the first exception is reported, since each further frame would fail
    /// too. Everything else is still drawn.
    /// </summary>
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
