using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Two tabs with a highlight that slides to the chosen one.</summary>
public sealed class MyUIToggleButton(Node highlight, params PushButton[] buttons)
{
    private const float SlideSeconds = 0.2f;

    /// <summary>The first choice only moves the highlight; the caller has shown its page already.</summary>
    public void Init(Action<int> action, int startindex)
    {
        var tabs = new Tabs(buttons.Select(static button => button.Node)) { Chosen = startindex };
        tabs.Changed += action;
        tabs.Changed += Slide;
        Slide(startindex);
    }

    private void Slide(int index) => highlight.Stage?.Motions.Place(highlight, null, buttons[index].Node.Place, SlideSeconds, new(Ease.Smooth));
}
