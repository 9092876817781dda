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
        foreach (ref var one in CollectionsMarshal.AsSpan(m_All))
        {
            one.Age += delta;
            if (one.Age >= 0 && one.Age < one.Spark.Life)
                Draw(one.Spark, one.Picture, one.Age);
        }
        m_All.RemoveAll(static one => one.Age >= one.Spark.Life);
    }

    public void Shutdown() => m_Sheet.Node.Drop();

    private void Draw(in Spark spark, Picture picture, float age)
    {
        var share = age / spark.Life;
        var moved = Math.Min(age, spark.Moves);
        var at = spark.At + spark.Speed * moved - new Vector2(0, spark.Weight * moved * moved / 2);
        var size = Vector2.Lerp(spark.To, spark.From, MathF.Pow(1 - share, 4));
        var colour = spark.Colour.WithAlpha(spark.Colour.Alpha / 255f * Math.Min(1, 2 * (1 - share)));
        m_Sheet.Add(
            new(picture, at, size, spark.Turn + spark.Spin * age, colour, spark.IsLight ? Ink.Light : Ink.Plain)
        );
    }
}
