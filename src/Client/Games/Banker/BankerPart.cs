using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Banker;

/// <summary>A part of a table's window, bound to its node and gone with it. It shows what stands in the table.</summary>
public abstract class BankerPart
{
    protected BankerPart(BankerWnd window, Node node)
    {
        (Window, Node) = (window, node);
        Lookup.Bind(this, node);
        window.Parts.Add(this);
    }

    public Node Node { get; }

    protected BankerWnd Window { get; }

    protected RoleBanker Table => Window.Table;

    /// <summary>Shows all anew: at the window's opening, and when a show has ended that hid what was new.</summary>
    public virtual void Show()
    {
    }

    /// <summary>The hall has been asked for something about the bank: until it answers, all buttons that ask for such things are off.</summary>
    public virtual void Await(Request answer)
    {
    }

    protected void Hear<T>(Action<T> listener) where T : tagBankerEvent => Window.Hear(Node, listener);
}
