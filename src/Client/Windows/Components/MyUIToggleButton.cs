using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Two tabs with a highlight that slides to the chosen one.</summary>
public sealed class MyUIToggleButton(Node highlight, params PushButton[] buttons)
{
    private const float SlideSeconds = 0.2f;

    private Action<int>? m_DoBtnAction;

    /// <summary>The first choice only moves the highlight; the caller has shown its page already.</summary>
    public void Init(Action<int> action, int startindex)
    {
        for (var i = 0; i < buttons.Length; i++)
        {
            var index = i;
            buttons[i].Clicked += () => Choose(index);
        }
        Choose(startindex);
        m_DoBtnAction = action;
    }

    private void Choose(int index)
    {
        m_DoBtnAction?.Invoke(index);
        highlight.Stage?.Motions.Place(highlight, null, buttons[index].Node.Place, SlideSeconds, new(Ease.Smooth));
    }
}
