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
        var places = Positions.Of(table.Text("form"), (int)table.F32("count", 12));
        var swims = places.Select(Path);
        var pairs = swims.Select(swim => swim.ToPair()).ToList();
        return new([.. pairs.Select(pair => pair.Normal)], [.. pairs.Select(pair => pair.Inverted)]);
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
        float[] sizes = [.. table.Words("size").Select(TableReader.Number)];
        Vector3[] sizePoints = [.. sizes.Select(size => new Vector3(size * lane.Depth * Lens.Slope, 0, 0))];
        var sizeCurve = new Curve(sizePoints);

        var count = table.F32("count", 12);
        var turns = table.F32("turns", 0);
        var start = table.F32("start", 0);
        var lag = table.F32("follow", 0);
        var points = new Vector3[Samples];
        for (var i = 0; i < Samples; i++)
        {
            var progress = i / (Samples - 1f);

            // Each fish follows the one before it with the same lag. The line continues straight at both ends, for the
            // fish that haven't reached it yet or have already passed it.
            var lagOfLast = lag * (count - 1);
            var onLine = progress * (1 + lagOfLast) - lag * number;
            var middle = line.At(onLine * (linePoints.Length - 1));

            var angle = MathF.Tau * (start + turns * progress);
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
            var figure = Vector3.Transform(place, turn);
            var size = sizeCurve.At(progress * (sizes.Length - 1)).X;
            points[i] = middle + figure * size;
        }

        var seconds = table.F32("seconds", 18);
        return new(points, seconds * PathTimeController.DIST_TIME_SCALING);

        Vector3 ReadPoint(string[] point) => lane.Place([.. point.Select(TableReader.Number)]);
    }
}
