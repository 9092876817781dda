using System.Numerics;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Creates the fish's paths from a table, which calls the shape of a path a "way". Each way becomes two paths in every
/// one of its lanes: one to the right, and its mirror image to the left.
/// </summary>
public sealed class PathBook
{
    private const int Samples = 200;

    private readonly List<(string Way, string Lane, bool ToLeft, FishPathFile.PathPair Pair)> m_Paths = [];

    public PathBook(XElement table)
    {
        foreach (var way in table.Elements("way"))
        {
            var lanes = way.Words("lanes");
            foreach (var lane in Lane.All(table).Values)
            {
                if (!Includes(lanes, lane.Name))
                    continue;

                foreach (var toLeft in (bool[])[false, true])
                {
                    var path = SwimAlong(way, lane, toLeft).ToPair();
                    m_Paths.Add((way.Text("name"), lane.Name, toLeft, path));
                }
            }
        }
    }

    public IReadOnlyList<FishPathFile.PathPair> Paths => [.. m_Paths.Select(path => path.Pair)];

    /// <summary>
    /// Indices in <see cref="Paths"/> of all paths with one of these ways, in one of these lanes, in one direction. No
    /// lanes means all lanes.
    /// </summary>
    public ushort[] Find(string[] ways, string[] lanes, bool toLeft)
    {
        var found = new List<ushort>();
        for (var i = 0; i < m_Paths.Count; i++)
        {
            var path = m_Paths[i];
            if (path.ToLeft == toLeft && ways.Contains(path.Way) && Includes(lanes, path.Lane))
                found.Add((ushort)i);
        }
        if (found.Count == 0)
            throw new InvalidDataException(
                $"no path is called \"{string.Join(' ', ways)}\" in \"{string.Join(' ', lanes)}\""
            );
        return [.. found];
    }

    /// <summary>Whether a list of lanes includes this one. An empty list stands for all lanes.</summary>
    private static bool Includes(string[] lanes, string lane) => lanes.Length == 0 || lanes.Contains(lane);

    private static Swim SwimAlong(XElement way, Lane lane, bool toLeft)
    {
        // A point consists of numbers, and of what the fish does there, such as "stay=500".
        var tablePoints = way.Points();
        var points = new List<Vector3>();
        foreach (var words in tablePoints)
        {
            var numbers = words.TakeWhile(word => !word.Contains('=')).Select(TableReader.Number);
            points.Add(lane.Place([.. numbers]));
        }

        // The path begins and ends outside the view.
        points.Insert(0, lane.Outside(points[0]));
        points.Add(lane.Outside(points[^1]));
        if (toLeft)
            points = [.. points.Select(point => point with { X = -point.X })];

        var (even, fractions, length) = new Curve(points).Even(Samples);
        return new(even, length)
        {
            Lean = way.F32("lean", 30),
            Pushes = (int)way.F32("pushes", 0),
            Halts = ReadHalts(tablePoints, fractions),
        };
    }

    /// <param name="tablePoints">The words of each point in the table.</param>
    /// <param name="fractions">Where the points of the path are, as fractions of its length.</param>
    private static List<Swim.Halt> ReadHalts(string[][] tablePoints, float[] fractions)
    {
        var halts = new List<Swim.Halt>();
        for (var i = 0; i < tablePoints.Length; i++)
        {
            // The path has one more point before those of the table.
            var fraction = fractions[i + 1];
            foreach (var word in tablePoints[i])
                if (word.Contains('='))
                    halts.Add(new(fraction, ReadEvent(word)));
        }
        return halts;
    }

    private static LinearNodeData ReadEvent(string word) =>
        word.Split('=') switch
        {
            ["stay", var ms] => new(PathEventType.EVENT_STAY, ushort.Parse(ms)),
            ["laugh", var times] => new(PathEventType.EVENT_LAUGH, ushort.Parse(times)),
            _ => throw new InvalidDataException($"a fish cannot \"{word}\""),
        };
}
