using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Fills a list with rows of a class of their own, and uses them again: ClearScrollView, one GetItem for each record, ShowScrollView.
/// </summary>
public sealed class UsedScrollView<T> where T : class, UsedScrollViewItem, new()
{
    private ScrollArea? m_ScrollView;
    private ScrollBar? m_ScrollBar;
    private Grid? m_Grid;

    /// <summary>Rows that wait to be shown again, first in, first out.</summary>
    public List<T> ItemPoolList { get; } = [];

    /// <summary>Rows that are shown, in their order.</summary>
    public List<T> ItemShowList { get; } = [];

    /// <summary>The row template.</summary>
    public Node? Item { get; private set; }

    /// <summary>Binds a list: its child 0 is the row template, its child 1 the grid. A list bound before is forgotten.</summary>
    public void Init(Node scrollView)
    {
        ScrollViewShutDown();
        m_ScrollView = scrollView.Need<ScrollArea>();
        Item = scrollView[0];
        m_Grid = scrollView[1].Need<Grid>();
    }

    public void SetScrollBar(Node bar) => m_ScrollBar = bar.Get<ScrollBar>();

    /// <summary>From 0, the list's start, to 1.</summary>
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

    /// <summary>Takes all rows out of the grid and keeps them, the last one first.</summary>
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

    /// <summary>Lays the rows out, from the list's start.</summary>
    public void ShowScrollView()
    {
        if (m_ScrollView is null)
            return;
        m_Grid!.Reposition();
        m_ScrollView.Position = 0;
    }

    /// <summary>Forgets all rows and ends those in the grid. Those that wait go with the window.</summary>
    public void ScrollViewShutDown()
    {
        ItemPoolList.Clear();
        ItemShowList.Clear();
        m_Grid?.Node.DropChildren();
    }

    /// <summary>A new row from the template, in the grid.</summary>
    public Node CreateItem()
    {
        var row = Item!.CopyUnder(m_Grid!.Node);
        row.Shown = true;
        return row;
    }
}
