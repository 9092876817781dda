using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Base class of animated pictures, made for the background: there, the position of their node is in window units, not
/// in world units.
/// </summary>
public abstract class Scenery(string picture) : Behaviour
{
    private Stamps? m_Sheet;
    private float m_Time;

    protected Picture Picture { get; private set; } = null!;

    protected override void Copied()
    {
        base.Copied();
        m_Sheet = null;
    }

    protected override void Start()
    {
        Picture = Node.Stage!.Gallery.Find(picture);
        m_Sheet = Node.Add(new Stamps());
    }

    protected override void Update(float seconds)
    {
        m_Time += seconds;
        m_Sheet!.Clear();
        Show(m_Time);
    }

    protected abstract void Show(float time);

    /// <summary>Draws the picture once, at a position relative to the node.</summary>
    protected void Stamp(Vector2 position, Vector2 size, float turn, float alpha, Ink ink = Ink.Plain)
    {
        position += new Vector2(Node.Place.X, Node.Place.Y);
        m_Sheet!.Add(new(Picture, position, size, turn, Colour.White.WithAlpha(alpha), ink));
    }

    /// <summary>
    /// Like <see cref="Stamp"/>, for a node in a window. Pictures are drawn relative to their node there, so the node's
    /// position, which <see cref="Stamp"/> adds for the background, is taken off again.
    /// </summary>
    protected void StampInWindow(Vector2 position, Vector2 size, float turn, float alpha)
    {
        var nodePosition = new Vector2(Node.Place.X, Node.Place.Y);
        Stamp(position - nodePosition, size, turn, alpha);
    }

    /// <summary>
    /// Returns a pseudo-random number from 0 to 1 that is always the same for a given object and property.
    /// </summary>
    protected static float RandomOf(int thing, int property) =>
        MathF.Abs(MathF.Sin(thing * 12.9898f + property * 78.233f) * 43758.547f) % 1;
}
