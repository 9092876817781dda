/*
 * Finds its parts by their position under the node: text, close button, first answer and an
 * optional second one. Clicks are only passed on as events, so the subscriber decides what they do
 * and hides the node.
 */
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>One of the message box's five layouts: a text, a close button, and one or two answer buttons.</summary>
internal sealed class MessageLayout
{
    private readonly Label m_Text;
    private readonly PushButton m_Confirm;
    private readonly string m_Sound;

    public MessageLayout(Node node)
    {
        Node = node;
        m_Text = node[0].Need<Label>();
        node[1].Need<PushButton>().Clicked += () => Closed?.Invoke();
        m_Confirm = node[2].Need<PushButton>();
        // Remembered because Show clears the button's sound for a silent message and must restore
        // it for the next one.
        m_Sound = m_Confirm.Sound;
        m_Confirm.Clicked += () => Confirmed?.Invoke();
        if (node[3].Get<PushButton>() is { } other)
            other.Clicked += () => OtherChosen?.Invoke();
    }

    public event Action? Closed;

    public event Action? Confirmed;

    public event Action? OtherChosen;

    public Node Node { get; }

    public void Show(string text, bool isSilent)
    {
        m_Text.Text = text;
        m_Confirm.Sound = isSilent ? "" : m_Sound;
        Node.Shown = true;
    }
}
