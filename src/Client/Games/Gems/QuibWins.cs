using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// The list of wins beside the board, newest at the bottom. While it is empty, a hint is shown in its place.
/// </summary>
/// <param name="template">A hidden row, which is copied for each win.</param>
internal sealed class QuibWins(Node template, Node hint)
{
    private const int RowHeight = 88;
    private const int MostRows = 5;

    private readonly List<Node> m_Rows = [];

    public int Count => m_Rows.Count;

    /// <summary>Shows the kind and the size of a group of gems.</summary>
    public static void ShowGroup(Node node, LineDiamond group)
    {
        node.SetSprite("Gem", DiamondItem.PictureOf(group.m_BoxType));
        node.SetText("Size", $"x{group.m_Positionlist.Count}");
    }

    /// <summary>Number of old rows that must make room if so many new ones are added.</summary>
    public int SurplusWith(int newRows) => Math.Max(0, m_Rows.Count + newRows - MostRows);

    /// <summary>Adds a row for every line that the player has bet on; they slide in from below.</summary>
    /// <param name="win">Gold that the group pays on each line.</param>
    /// <param name="surplus">Number of rows that <see cref="MoveUp"/> has moved out of the list.</param>
    public void Add(LineDiamond group, int win, int lines, int surplus)
    {
        for (var line = 0; line < lines; line++)
        {
            var row = template.CopyUnder(template.Parent!);
            ShowGroup(row, group);
            row.SetText("Gold", Utility.NumberToStr(win));
            row.Shown = true;
            var y = -RowHeight * (m_Rows.Count - surplus);
            var delay = 0.2f * line;
            TweenControl.TweenPositionEffect(row, 0.5f, new(0, -500, 0), new(0, y, 0), isfrom: true, delay);
            m_Rows.Add(row);
        }
        hint.Shown = false;
    }

    /// <summary>Moves the list up by some rows, so that the oldest ones leave it.</summary>
    public void MoveUp(int rows)
    {
        for (var i = 0; i < m_Rows.Count; i++)
        {
            var y = RowHeight * (rows - i);
            TweenControl.TweenPositionEffect(m_Rows[i], 0.5f, default, new(0, y, 0), isfrom: false, delaytime: 0);
        }
    }

    /// <summary>Removes the oldest rows.</summary>
    public void Drop(int rows)
    {
        foreach (var row in m_Rows[..rows])
            row.Drop();
        m_Rows.RemoveRange(0, rows);
        hint.Shown = m_Rows.Count == 0;
    }
}
