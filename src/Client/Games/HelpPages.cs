using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>
/// Pages of which one shows. After the last comes the first again; before the first there is none.
/// <code>
/// var pages = new HelpPages(m_Pages.Children, m_Number, m_Left.Node);
/// m_Right.Clicked += pages.Next;
/// m_Left.Clicked += pages.Previous;
/// </code>
/// </summary>
public sealed class HelpPages
{
    private readonly Node[] m_Pages;
    private readonly Label? m_Number;
    private readonly Node? m_Back;

    /// <param name="number">Says "1/4".</param>
    /// <param name="back">The button to the page before: it is there when there is one.</param>
    public HelpPages(IEnumerable<Node> pages, Label? number = null, Node? back = null)
    {
        (m_Pages, m_Number, m_Back) = ([.. pages], number, back);
        Page = 0;
    }

    /// <summary>Counts from 0.</summary>
    public int Page
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < m_Pages.Length; i++)
                m_Pages[i].Shown = i == value;
            m_Number?.Text = $"{value + 1}/{m_Pages.Length}";
            m_Back?.Shown = value > 0;
        }
    }

    public void Next() => Page = (Page + 1) % m_Pages.Length;

    public void Previous() => Page = Math.Max(0, Page - 1);
}
