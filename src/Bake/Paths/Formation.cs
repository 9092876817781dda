using System.Numerics;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Many fish that form a figure together, which follows a line, turns, opens and closes. Each fish gets its own path.
/// </summary>
public sealed class Formation(XElement table, Lane lane)
{
    private const int Samples = 160;

    public string Name { get; } = table.Text("name");

    /// <summary>Kinds of fish that can swim in this formation. Each launch of it has only one kind.</summary>
    public string[] Kinds { get; } = table.Words("of");

    public float Scale { get; } = table.F32("scale", 1);

    public FishPathFile.PathGroup ToGroup()
    {
        var form = table.Text("form");
        var count = (int)table.F32("count", 12);
        var places = Positions.Of(form, count);
        var swims = places.Select(Path);
        var pairs = swims.Select(swim => swim.ToPair()).ToList();
        var normal = pairs.Select(pair => pair.Normal);
        var inverted = pairs.Select(pair => pair.Inverted);
        return new FishPathFile.PathGroup([.. normal], [.. inverted]);
    }

    /// <summary>
    /// Path of one fish. The figure takes the same time from each point of its line to the next, and from each of its
    /// sizes to the next. So it waits where the table repeats a point.
    /// </summary>
    /// <param name="place">The fish's position in the figure.</param>
    /// <param name="number">The fish's number in the figure, from 0.</param>
    private Swim Path(Vector3 place, int number)
    {
        Vector3[] linePoints = [.. table.Points().Select(ReadPoint)];
        var line = new Curve(linePoints);

        // A curve through the sizes, which only uses x.
        float[] sizes = [.. table.Words("size").Select(ReadSize)];
        Vector3[] sizePoints = [.. sizes.Select(size => new Vector3(size, 0, 0))];
        var sizeCurve = new Curve(sizePoints);

        // Each fish follows the one before it with the same lag, which is a fraction of the line.
        var count = table.F32("count", 12);
        var lag = table.F32("follow", 0);

        var turns = table.F32("turns", 0);
        var start = table.F32("start", 0);
        var points = new Vector3[Samples];
        for (var i = 0; i < Samples; i++)
        {
            var progress = i / (Samples - 1f);
            var angle = MathF.Tau * (start + turns * progress);
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
            var figure = Vector3.Transform(place, turn);
            points[i] = MiddleAt(progress) + figure * SizeAt(progress);
        }

        var seconds = table.F32("seconds", 18);
        return new Swim(points, seconds * PathTimeController.DIST_TIME_SCALING);

        // Returns the middle of the figure, as this fish follows it.
        Vector3 MiddleAt(float progress)
        {
            // Fractions of the line. The first fish swims beyond its end, until the last one arrives there. The line
            // continues straight at both ends, for the fish that haven't reached it yet or have already passed it.
            var lagOfLast = lag * (count - 1);
            var positionOfFirst = progress * (1 + lagOfLast);
            var position = positionOfFirst - lag * number;
            return line.At(position * (linePoints.Length - 1));
        }

        float SizeAt(float progress) => sizeCurve.At(progress * (sizes.Length - 1)).X;

        // Returns the figure's radius. The table has it as a fraction of half the view's height, which is Depth * Slope
        // in this lane.
        float ReadSize(string word)
        {
            var fraction = TableReader.Number(word);
            return fraction * lane.Depth * Lens.Slope;
        }

        Vector3 ReadPoint(string[] point) => lane.Place([.. point.Select(TableReader.Number)]);
    }
}
