/*
 * Each draw sorts the swimmers of the shown children anew by insertion, so the order follows their
 * current depths.
 */
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>Draws the creatures on its node's children, the most distant first.</summary>
public sealed class Shoal : Visual
{
    private readonly List<Swimmer> m_Order = [];

    protected internal override void Draw(ICanvas canvas)
    {
        m_Order.Clear();
        for (var i = 0; i < Node.Children.Count; i++)
            if (Node.Children[i] is { Shown: true } child && child.Get<Swimmer>() is { } swimmer)
                Insert(swimmer);
        foreach (var swimmer in m_Order)
            swimmer.Draw(canvas);
    }

    private void Insert(Swimmer swimmer)
    {
        var depth = DepthOf(swimmer);
        var index = m_Order.Count;
        // With 900 and 500 listed, 700 passes only the 500. Equal depths keep the children's
        // order.
        while (index > 0 && DepthOf(m_Order[index - 1]) < depth)
            index--;
        m_Order.Insert(index, swimmer);
    }

    /// <summary>
    /// The z translation, parents included; it grows away from the viewer.
    /// </summary>
    private static float DepthOf(Swimmer swimmer) => swimmer.Node.World.M43;
}
