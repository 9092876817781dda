using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;

namespace Dorvane.Engine.Scene;

/// <summary>
/// Draws all windows, and finds the touch area under a point. Both use the same order, so what is drawn on top is
/// touched first.
/// </summary>
internal sealed class WindowTree(Node root)
{
    private readonly List<Pane> m_Panes = [];

    /// <summary>The transformation from a node's own units to window units.</summary>
    public static Matrix3x2 Space(Node node)
    {
        ref readonly var world = ref node.World;
        const float units = Stage.UnitsOfWorld;
        return new(
            world.M11 * units,
            world.M12 * units,
            world.M21 * units,
            world.M22 * units,
            world.M41 * units,
            world.M42 * units
        );
    }

    public void Draw(ICanvas canvas)
    {
        SortPanes();
        foreach (var pane in m_Panes)
            Draw(pane, canvas);
    }

    /// <summary>
    /// The topmost touch area under a point, in window units, for which <paramref name="wanted"/> returns true; null if
    /// there is none.
    /// </summary>
    public TouchArea? Under(Vector2 point, Func<TouchArea, bool>? wanted = null)
    {
        SortPanes();
        for (var i = m_Panes.Count - 1; i >= 0; i--)
        {
            var pane = m_Panes[i];
            if (!IsInside(pane, point))
                continue;
            if (Under(pane.Node, point, wanted) is { } found)
                return found;
        }
        return null;
    }

    private static bool IsInside(Pane pane, Vector2 point)
    {
        for (var node = pane.Node; node is not null; node = node.Parent)
        {
            if (node.Pane?.Clip is not { } clip)
                continue;
            var clipOnStage = clip.Through(Space(node));
            if (!clipOnStage.Contains(point))
                return false;
        }
        return true;
    }

    /// <summary>Draws a pane with the clips and the opacity of all nodes above it.</summary>
    private static void Draw(Pane pane, ICanvas canvas)
    {
        var clipCount = 0;
        var alpha = 1f;
        for (var node = pane.Node; node is not null; node = node.Parent)
        {
            // The opacity of the pane's own node is added when that is drawn.
            if (node != pane.Node)
                alpha *= node.Alpha;
            if (node.Pane?.Clip is { } clip)
            {
                var clipOnStage = clip.Through(Space(node));
                canvas.PushClip(clipOnStage);
                clipCount++;
            }
        }
        canvas.PushAlpha(alpha);
        Draw(pane.Node, canvas);
        canvas.PopAlpha();
        for (var i = 0; i < clipCount; i++)
            canvas.PopClip();
    }

    private static TouchArea? Under(Node node, Vector2 point, Func<TouchArea, bool>? wanted)
    {
        if (!node.Shown)
            return null;

        // Children are on top of their parent. Those with a pane are searched with that.
        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            var child = node.Children[i];
            if (child.Pane is not null)
                continue;
            if (Under(child, point, wanted) is { } found)
                return found;
        }

        var area = node.Get<TouchArea>();
        if (area is null || !area.IsOn)
            return null;
        if (!area.Covers(point))
            return null;
        var isWanted = wanted is null || wanted(area);
        return isWanted ? area : null;
    }

    private static void Draw(Node node, ICanvas canvas)
    {
        if (!node.Shown || node.Alpha <= 0)
            return;
        if (node.Alpha < 1)
            canvas.PushAlpha(node.Alpha);

        var isPlaced = false;
        foreach (var component in node.Components)
        {
            if (component is not Visual visual)
                continue;
            if (!isPlaced)
                canvas.Place(Space(node));
            isPlaced = true;
            visual.Show(canvas);
        }
        // "for" instead of "foreach", here and in CollectPanes: the enumerator of a read-only list is an object, and
        // this runs for every node in every frame.
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (child.Pane is null)
                Draw(child, canvas);
        }

        if (node.Alpha < 1)
            canvas.PopAlpha();
    }

    /// <summary>
    /// Lists the shown panes by depth, and those of equal depth in tree order. Insertion sort keeps that order, and is
    /// fast because few panes have to move.
    /// </summary>
    private void SortPanes()
    {
        m_Panes.Clear();
        CollectPanes(root);
        for (var i = 1; i < m_Panes.Count; i++)
        {
            var pane = m_Panes[i];
            var index = i;
            while (index > 0 && m_Panes[index - 1].Depth > pane.Depth)
            {
                m_Panes[index] = m_Panes[index - 1];
                index--;
            }
            m_Panes[index] = pane;
        }
    }

    private void CollectPanes(Node node)
    {
        if (!node.Shown)
            return;
        if (node.Pane is not null)
            m_Panes.Add(node.Pane);
        for (var i = 0; i < node.Children.Count; i++)
            CollectPanes(node.Children[i]);
    }
}
