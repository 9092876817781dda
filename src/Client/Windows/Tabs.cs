using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Tabs of which one is chosen, and the pages that belong to them. How a tab shows that it is chosen lies in its layout: a button's sprite changes to the "-on"
/// picture of its name, or from "1" to "0" where it ends so; children named "Choose" and "Normal" take turns; "Warning" is its red dot.
/// </summary>
public sealed class Tabs
{
    private readonly Node[] m_Tabs;
    private readonly Node[] m_Pages;

    /// <param name="tabs">The tabs. Each is touched by itself.</param>
    /// <param name="pages">One for each tab, or none.</param>
    public Tabs(IEnumerable<Node> tabs, params Node[] pages)
    {
        (m_Tabs, m_Pages) = ([.. tabs], pages);
        for (var i = 0; i < m_Tabs.Length; i++)
        {
            var tab = i;
            m_Tabs[i].OnClick(() => Choose(tab));
        }
        Chosen = 0;
    }

    /// <summary>The player chose another one.</summary>
    public event Action<int>? Changed;

    /// <summary>Some pictures are named the other way round: "1" is the chosen one's.</summary>
    public bool IsOneChosen
    {
        get;
        init
        {
            field = value;
            Chosen = Chosen;
        }
    }

    /// <summary>Counts from 0. Whoever sets it knows it already: nothing is raised.</summary>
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

    /// <summary>Something new waits behind a tab.</summary>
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
