using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// A part of a table's window, bound to a node and removed with it. It shows the state of <see cref="Table"/>.
/// </summary>
public abstract class BankerPart
{
    protected BankerPart(BankerWnd window, Node node)
    {
        Window = window;
        Node = node;
        Lookup.Bind(this, node);
        window.Parts.Add(this);
    }

    public Node Node { get; }

    protected BankerWnd Window { get; }

    protected RoleBanker Table => Window.Table;

    /// <summary>
    /// Updates everything that the part shows. Called when the window opens, when a round begins, and when a round's
    /// result has been shown: until then, the window keeps showing the old values.
    /// </summary>
    public virtual void Show() { }

    /// <summary>
    /// Disables the part's buttons for requests about the banker or the queue until the hall has answered the current
    /// one.
    /// </summary>
    public virtual void DisableButtonsUntil(Request answer) { }

    protected void Hear<T>(Action<T> listener)
        where T : tagBankerEvent => Window.Hear(Node, listener);
}
