using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Fills a list with rows of the class <typeparamref name="T"/> and reuses them: call ClearScrollView, then GetItem for
/// each record, then ShowScrollView.
/// </summary>
public sealed class UsedScrollView<T>
    where T : class, UsedScrollViewItem, new()
{
    private ScrollArea? m_ScrollView;
    private ScrollBar? m_ScrollBar;
    private Grid? m_Grid;

    /// <summary>Hidden rows that GetItem reuses, the first one first.</summary>
    public List<T> ItemPoolList { get; } = [];

    /// <summary>The shown rows, in their order.</summary>
    public List<T> ItemShowList { get; } = [];

    /// <summary>The row template.</summary>
    public Node? Item { get; private set; }

    /// <summary>
    /// Binds a list, whose child 0 is the row template and whose child 1 is the grid. The rows of a list that was bound
    /// before are dropped.
    /// </summary>
    public void Init(Node scrollView)
    {
        ScrollViewShutDown();
        m_ScrollView = scrollView.Need<ScrollArea>();
        Item = scrollView[0];
        m_Grid = scrollView[1].Need<Grid>();
    }

    public void SetScrollBar(Node bar) => m_ScrollBar = bar.Get<ScrollBar>();

    /// <summary>
    /// Scrolls the list: 0 is its start, 1 its end. Does nothing before <see cref="SetScrollBar"/> was called.
    /// </summary>
    public void SetScollBarValue(float value)
    {
        if (m_ScrollBar is not null)
            m_ScrollBar.Value = value;
    }

    public T GetItem()
    {
        T item;
        if (ItemPoolList.Count > 0)
        {
            item = ItemPoolList[0];
            ItemPoolList.RemoveAt(0);
        }
        else
        {
            item = new();
            item.InitItem(CreateItem());
        }
        ItemShowList.Add(item);
        if (item.BaseTrans is { } row)
        {
            row.Shown = true;
            row.MoveUnder(m_Grid!.Node);
        }
        return item;
    }

    public void PutBack(T item)
    {
        ItemShowList.Remove(item);
        if (!ItemPoolList.Contains(item))
            ItemPoolList.Add(item);
    }

    /// <summary>Hides all rows and moves them from the grid to the pool, the last one first.</summary>
    public void ClearScrollView()
    {
        if (m_ScrollView is null)
            return;
        for (var i = ItemShowList.Count - 1; i >= 0; i--)
        {
            var item = ItemShowList[i];
            if (item.BaseTrans is { } row)
            {
                row.Shown = false;
                row.MoveUnder(m_ScrollView.Node);
                item.PutBack();
            }
            PutBack(item);
        }
    }

    /// <summary>Arranges the rows and scrolls to the list's start.</summary>
    public void ShowScrollView()
    {
        if (m_ScrollView is null)
            return;
        m_Grid!.Reposition();
        m_ScrollView.Position = 0;
    }

    /// <summary>
    /// Clears both lists of rows and drops the nodes in the grid. The nodes of hidden rows are dropped with the window.
    /// </summary>
    public void ScrollViewShutDown()
    {
        ItemPoolList.Clear();
        ItemShowList.Clear();
        m_Grid?.Node.DropChildren();
    }

    /// <summary>Adds a copy of the row template to the grid.</summary>
    public Node CreateItem()
    {
        var row = Item!.CopyUnder(m_Grid!.Node);
        row.Shown = true;
        return row;
    }
}
