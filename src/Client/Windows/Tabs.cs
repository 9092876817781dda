using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// A row of tabs, of which one is chosen, and the pages that belong to them. The layout defines how a chosen tab looks:
/// the sprite of a button changes to the one with "-on" after its name, or from "1" to "0" if its name ends with such a
/// digit. Of the children "Choose" and "Normal" only one is shown. "Warning" is the red dot.
/// </summary>
public sealed class Tabs
{
    private readonly Node[] m_Tabs;
    private readonly Node[] m_Pages;

    /// <param name="tabs">The tabs. Each must have its own touch area.</param>
    /// <param name="pages">One page for each tab, or none at all.</param>
    public Tabs(IEnumerable<Node> tabs, params Node[] pages)
    {
        m_Tabs = [.. tabs];
        m_Pages = pages;
        for (var i = 0; i < m_Tabs.Length; i++)
        {
            var tab = i;
            m_Tabs[i].OnClick(() => Choose(tab));
        }
        Chosen = 0;
    }

    /// <summary>The player has chosen another tab; the argument is its index.</summary>
    public event Action<int>? Changed;

    /// <summary>
    /// True if the sprite of the chosen tab ends with "1" and the others with "0", instead of the other way round.
    /// </summary>
    public bool IsOneChosen
    {
        get;
        init
        {
            field = value;
            Chosen = Chosen;
        }
    }

    /// <summary>Index of the chosen tab, from 0. Setting it doesn't raise <see cref="Changed"/>.</summary>
    public int Chosen
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < m_Tabs.Length; i++)
                Show(m_Tabs[i], i == value);
            for (var i = 0; i < m_Pages.Length; i++)
                m_Pages[i].Shown = i == value;
        }
    }

    /// <summary>Shows or hides the red dot of a tab, which marks something new on its page.</summary>
    public void Warn(int tab, bool isNew) => m_Tabs[tab].At("Warning").Shown = isNew;

    private void Choose(int tab)
    {
        var isNew = tab != Chosen;
        Chosen = tab;
        if (isNew)
            Changed?.Invoke(tab);
    }

    private void Show(Node tab, bool isChosen)
    {
        if (tab.Get<PushButton>() is { Look.Length: > 0 } button)
            button.Look = LookOf(button.Look, isChosen);
        if (tab.Find("Choose") is { } chosen)
            chosen.Shown = isChosen;
        if (tab.Find("Normal") is { } normal)
            normal.Shown = !isChosen;
    }

    private string LookOf(string look, bool isChosen)
    {
        const string on = "-on";
        if (look[^1] is '0' or '1')
            return look[..^1] + (isChosen == IsOneChosen ? '1' : '0');
        var plain = look.EndsWith(on, StringComparison.Ordinal) ? look[..^on.Length] : look;
        return isChosen ? plain + on : plain;
    }
}
