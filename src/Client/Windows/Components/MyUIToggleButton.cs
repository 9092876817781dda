using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Tabs with a highlight that slides to the chosen one.</summary>
public sealed class MyUIToggleButton(Node highlight, params PushButton[] buttons)
{
    private const float SlideSeconds = 0.2f;

    /// <summary>
    /// Chooses the tab <paramref name="startindex"/> and moves the highlight there, without calling
    /// <paramref name="action"/>: the caller already shows its page.
    /// </summary>
    public void Init(Action<int> action, int startindex)
    {
        var tabs = new Tabs(buttons.Select(static button => button.Node)) { Chosen = startindex };
        tabs.Changed += action;
        tabs.Changed += Slide;
        Slide(startindex);
    }

    private void Slide(int index)
    {
        var position = buttons[index].Node.Place;
        highlight.Stage?.Motions.Place(highlight, from: null, position, SlideSeconds, new(Ease.Smooth));
    }
}
