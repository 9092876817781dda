using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Draws and moves many short-lived pictures on one node.</summary>
public sealed class Sparks
{
    private readonly List<(Spark Spark, Picture Picture, float Age)> m_All = [];
    private readonly Stamps m_Sheet;

    /// <param name="depth">Drawing depth among the windows. Not needed if <paramref name="parent"/> belongs to the game
    /// world.</param>
    public Sparks(Node parent, int depth = 0)
    {
        var node = new Node("Sparks", parent);
        node.Add(new Pane { Depth = depth });
        m_Sheet = node.Add(new Stamps());
    }

    public void Add(in Spark spark) =>
        m_All.Add((spark, m_Sheet.Node.Stage!.Gallery.Find(spark.Picture), -spark.Delay));

    public void Update(float delta)
    {
        m_Sheet.Clear();
        foreach (ref var entry in CollectionsMarshal.AsSpan(m_All))
        {
            entry.Age += delta;
            if (entry.Age >= 0 && entry.Age < entry.Spark.Life)
                Draw(entry.Spark, entry.Picture, entry.Age);
        }

        m_All.RemoveAll(static entry => entry.Age >= entry.Spark.Life);
    }

    public void Shutdown() => m_Sheet.Node.Drop();

    private void Draw(in Spark spark, Picture picture, float age)
    {
        // Where the picture is, and how it is turned.
        var movingSeconds = Math.Min(age, spark.Moves);
        var fallen = spark.Weight * movingSeconds * movingSeconds / 2;
        var position = spark.At + spark.Speed * movingSeconds - new Vector2(0, fallen);
        var angle = spark.Turn + spark.Spin * age;

        // Its size changes from From to To: fast at first, then more slowly.
        var remaining = 1 - age / spark.Life;
        var partOfFrom = MathF.Pow(remaining, 4); // from 1 to 0
        var size = Vector2.Lerp(spark.To, spark.From, partOfFrom);

        // It fades during the second half of its life.
        var fadeOut = Math.Min(1, 2 * remaining);
        var fullAlpha = spark.Colour.Alpha / 255f; // from 0 to 1, as WithAlpha takes it
        var colour = spark.Colour.WithAlpha(fullAlpha * fadeOut);
        var ink = spark.IsLight ? Ink.Light : Ink.Plain;
        m_Sheet.Add(new(picture, position, size, angle, colour, ink));
    }
}
