using System.Numerics;
using Dorvane.Client.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Turns the positions of a fish at equal intervals into a path. The fish looks where it swims, and its belly stays
/// below.
/// </summary>
/// <param name="Length">Duration of the path, as the distance that a fish of speed 1 swims in it:
/// <see cref="PathTimeController.DIST_TIME_SCALING"/> units a second.</param>
public sealed record Swim(Vector3[] Points, float Length)
{
    /// <summary>
    /// How far a fish that rises or sinks steeply also turns to the viewer, so that it can reverse its direction
    /// without lying on its back.
    /// </summary>
    private const float Facing = 0.35f;

    /// <summary>
    /// Speed factor of a fish at a halt, and how long before and after it the fish is slower, as a fraction of the
    /// path.
    /// </summary>
    private const float Slowest = 0.25f;
    private const float Slowing = 0.05f;

    /// <summary>How many samples of the path an event covers: enough that the fastest fish can't skip it.</summary>
    private const int EventSamples = 3;

    /// <summary>How far a fish tilts at most when it rises or sinks, in degrees. 0 keeps it level.</summary>
    public float Lean { get; init; } = 90;

    /// <summary>How often the fish pushes and glides along the path. 0 for a steady speed.</summary>
    public int Pushes { get; init; }

    public IReadOnlyList<Halt> Halts { get; init; } = [];

    /// <summary>A point of the path, as a fraction of it, at which the fish stops or taunts.</summary>
    public readonly record struct Halt(float Fraction, LinearNodeData Event);

    public FishPathFile.PathPair ToPair()
    {
        Vector3[] inverted = [.. Points.Select(point => point with { Y = -point.Y })];
        return new(ToPath(Points), ToPath(inverted));
    }

    public PathLinearInterpolator ToPath() => ToPath(Points);

    private PathLinearInterpolator ToPath(Vector3[] points)
    {
        // Each sample belongs to a node: that of a halt, or an empty one before, between and after the halts.
        var nodes = new List<LinearNodeData> { default };
        var nodeOf = new short[points.Length];
        foreach (var halt in Halts)
        {
            var start = (int)(halt.Fraction * points.Length);

            var haltNode = (short)nodes.Count;
            nodes.Add(halt.Event);
            nodeOf.AsSpan(start, EventSamples).Fill(haltNode);

            var nodeAfter = (short)nodes.Count;
            nodes.Add(default);
            // Up to the next halt, which replaces it from there on.
            nodeOf.AsSpan(start + EventSamples).Fill(nodeAfter);
        }

        var samples = new SplineSampleData[points.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var pace = PaceAt((float)i / points.Length);
            samples[i] = new(points[i], TurnAt(points, i), pace, nodeOf[i]);
        }

        // A fish of speed 1 swims one unit of length in one unit of time, so the duration is about the length. It is one
        // sample longer, since the fish reaches the last point one sample before the path's time is over.
        var duration = Length * points.Length / (points.Length - 1);
        return new([.. nodes], samples, duration);
    }

    private Quaternion TurnAt(Vector3[] points, int index)
    {
        var before = points[Math.Max(index - 2, 0)];
        var after = points[Math.Min(index + 2, points.Length - 1)];
        var direction = Vector3.Normalize(after - before);

        // On a steep part of the path, the fish also turns to the viewer.
        var towardsViewer = Facing * direction.Y * direction.Y;
        var depth = direction.Z - towardsViewer;

        // A positive turn about the y axis leads from +x to -z, hence the minus.
        var heading = MathF.Atan2(-depth, direction.X);

        // The slope is measured in the direction in which the fish heads. If it is gentle, the fish tilts as much; if
        // it is steep, its tilt approaches the limit.
        var ahead = MathF.Sqrt(direction.X * direction.X + depth * depth);
        var slope = MathF.Atan2(direction.Y, ahead);
        var limit = Lean * (MathF.PI / 180);
        var tilt = 0f;
        if (limit > 0)
            tilt = limit * MathF.Tanh(slope / limit);

        var headingTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, heading);
        var tiltTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, tilt);
        return headingTurn * tiltTurn;
    }

    /// <summary>Speed factor at a point of the path, which is a fraction of it.</summary>
    private float PaceAt(float fraction)
    {
        var pace = 1 + 0.55f * MathF.Sin(MathF.Tau * Pushes * fraction);
        foreach (var halt in Halts)
        {
            var distance = (fraction - halt.Fraction) / Slowing;
            // 1 at the halt, about 0 far from it.
            var nearness = MathF.Exp(-MathF.Pow(distance, 2));
            pace *= 1 - (1 - Slowest) * nearness;
        }
        return pace;
    }
}
