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
    private static readonly string[] m_Directions = ["right", "left"];

    private readonly List<(string[] Words, FishPathFile.PathPair Pair)> m_Paths = [];

    public PathBook(XElement table)
    {
        foreach (var way in table.Elements("way"))
            foreach (
                var lane in Lane.All(table)
                    .Values.Where(lane => way.Words("lanes") is var own && (own.Length == 0 || own.Contains(lane.Name)))
            )
                foreach (var direction in m_Directions)
                    m_Paths.Add(([way.Text("name"), lane.Name, direction], Swim(way, lane, direction == "left").ToPair()));
    }

    public IReadOnlyList<FishPathFile.PathPair> Paths => [.. m_Paths.Select(path => path.Pair)];

    /// <summary>
    /// Indices in <see cref="Paths"/> of all paths with one of these ways, in one of these lanes, in one direction. No
    /// lanes means all lanes.
    /// </summary>
    public ushort[] Find(string[] ways, string[] lanes, bool toLeft)
    {
        var direction = m_Directions[toLeft ? 1 : 0];
        ushort[] found =
        [
            .. Enumerable
                .Range(0, m_Paths.Count)
                .Where(i =>
                    m_Paths[i].Words is [var way, var lane, var own]
                    && own == direction
                    && ways.Contains(way)
                    && (lanes.Length == 0 || lanes.Contains(lane))
                )
                .Select(i => (ushort)i),
        ];
        return found.Length > 0
            ? found
            : throw new InvalidDataException(
                $"no path is called \"{string.Join(' ', ways)}\" in \"{string.Join(' ', lanes)}\""
            );
    }

    private static Swim Swim(XElement way, Lane lane, bool toLeft)
    {
        var words = way.Points();
        var points = words
            .Select(point => lane.Place([.. point.TakeWhile(word => !word.Contains('=')).Select(TableReader.Number)]))
            .ToList();
        points.Insert(0, lane.Outside(points[0]));
        points.Add(lane.Outside(points[^1]));
        if (toLeft)
            points = [.. points.Select(point => point with { X = -point.X })];

        var (even, shares, length) = new Curve(points).Even(Samples);
        return new(even, length)
        {
            Lean = way.F32("lean", 30),
            Pushes = (int)way.F32("pushes", 0),
            Halts =
            [
                .. words.SelectMany(
                    (point, i) =>
                        point.Where(word => word.Contains('=')).Select(word => new Swim.Halt(shares[i + 1], What(word)))
                ),
            ],
        };
    }

    private static LinearNodeData What(string word) =>
        word.Split('=') switch
        {
            ["stay", var ms] => new(PathEventType.EVENT_STAY, ushort.Parse(ms)),
            ["laugh", var times] => new(PathEventType.EVENT_LAUGH, ushort.Parse(times)),
            _ => throw new InvalidDataException($"a fish cannot \"{word}\""),
        };
}
