using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// A part that the player can open over the table, such as the queue, the list of players or the help.
/// </summary>
public class BankerSheet : BankerPart
{
    [At("CloseBtn")] private readonly PushButton m_Close = null!;

    /// <param name="opener">The button that opens the sheet.</param>
    public BankerSheet(BankerWnd window, Node node, PushButton opener)
        : base(window, node)
    {
        node.Shown = false;
        opener.Clicked += Open;
        m_Close.Clicked += Close;
    }

    public virtual void Open()
    {
        WndManager.Instance.Push(Node);
        Node.Shown = true;
        TweenControl.TweenScaleEffect(Node, 0.2f, 0.8f, 1, isfrom: true, delaytime: 0);
    }

    public void Close()
    {
        WndManager.Instance.Pop(Node);
        Node.Shown = false;
    }
}
