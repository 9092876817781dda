using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>
/// Pages of which one is shown at a time. <see cref="Next"/> goes from the last page back to the first;
/// <see cref="Previous"/> stops at the first.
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

    /// <param name="number">Shows the page number, such as "1/4".</param>
    /// <param name="back">The button for the previous page. It is hidden on the first page.</param>
    public HelpPages(IEnumerable<Node> pages, Label? number = null, Node? back = null)
    {
        m_Pages = [.. pages];
        m_Number = number;
        m_Back = back;
        Page = 0;
    }

    /// <summary>Index of the shown page, from 0.</summary>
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
