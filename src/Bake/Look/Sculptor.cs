using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Turns a painted creature into a relief with movable pieces: neighbouring layers that move alike become one piece.
/// </summary>
public sealed class Sculptor
{
    private const int FineColumns = 22;
    private const int CoarseColumns = 10;

    private readonly Painting m_Painting;
    private readonly Creature m_Kind;

    /// <summary>Positions of the joints, in pixels. The first one belongs to joint 1.</summary>
    private readonly Vector2[] m_Hinges;

    /// <summary>
    /// Surface height of the pieces without a joint, for each pixel of the painting. Only includes the pieces that have
    /// been carved so far.
    /// </summary>
    private readonly float[] m_Trunk;

    private Sculptor(Painting painting, Creature kind)
    {
        m_Painting = painting;
        m_Kind = kind;
        m_Hinges = [.. kind.Motion.Joints.Select(joint => painting.ToPixel(joint.At))];
        m_Trunk = new float[painting.Size.Width * painting.Size.Height];
    }

    public static Relief Carve(Painting painting, Creature kind)
    {
        var layers = painting.Parts.Select(part => part.Name);
        var missing = kind.JointParts.Except(layers).FirstOrDefault();
        if (missing is not null)
            throw new InvalidDataException($"no layer has the class {missing}");

        var sculptor = new Sculptor(painting, kind);
        var pieces = sculptor.CarvePieces();
        var atlas = new TextureAtlas(pieces.Select(piece => piece.Body));
        var (colours, normals) = atlas.Print();
        var joints = kind.Motion.Joints.Select(ToModel);
        return new Relief
        {
            Motion = kind.Motion with { Joints = [.. joints] },
            Fine = Weave(FineColumns),
            Coarse = Weave(CoarseColumns),
            Colours = colours,
            Normals = normals,
        };

        // Converts the position of a joint from the drawing's coordinates to the model's.
        ReliefJoint ToModel(ReliefJoint joint)
        {
            var pixel = painting.ToPixel(joint.At);
            return joint with { At = painting.ToModel(pixel) };
        }

        ReliefMesh Weave(int columns) => new Mesher(painting, pieces, atlas).Weave(columns);
    }

    private List<Piece> CarvePieces()
    {
        var pieces = new List<Piece>();
        foreach (var (joint, bodies) in JointRuns())
            foreach (var cluster in Clusters(bodies))
            {
                var body = Body.Join(cluster);
                var piece = joint == 0 ? CarveFixed(body) : CarveMoving(body, joint);
                pieces.Add(piece);
            }
        return pieces;
    }

    /// <summary>Groups layers with the same joint into runs, which are sorted from back to front.</summary>
    private List<(int Joint, List<Body> Bodies)> JointRuns()
    {
        var jointParts = m_Kind.JointParts.ToList();
        var runs = new List<(int Joint, List<Body> Bodies)>();
        foreach (var part in m_Painting.Parts)
        {
            // 0 if no joint moves the layer.
            var joint = 1 + jointParts.IndexOf(part.Name);

            // A layer joins a run of its joint if it still covers there what it must cover. Otherwise it begins a new one.
            var run = FindRun(runs, joint, part.Body);
            if (run is null)
                runs.Add((joint, [part.Body]));
            else
                run.Add(part.Body);
        }
        return runs;
    }

    /// <summary>
    /// Returns the rearmost run of a joint that a new layer can move back to without passing behind an overlapping
    /// layer; null if there is none.
    /// </summary>
    private static List<Body>? FindRun(List<(int Joint, List<Body> Bodies)> runs, int joint, Body layer)
    {
        // From front to back. The layer covers what it overlaps, so it may join an overlapping run, but not go behind
        // it.
        List<Body>? rearmost = null;
        for (var i = runs.Count - 1; i >= 0; i--)
        {
            if (runs[i].Joint == joint)
                rearmost = runs[i].Bodies;
            if (runs[i].Bodies.Any(layer.Touches))
                break;
        }
        return rearmost;
    }

    /// <summary>
    /// Groups bodies whose areas overlap. Each group gets its own mesh and its own place in the atlas, without the
    /// empty space between the groups.
    /// </summary>
    private static List<List<Body>> Clusters(List<Body> bodies)
    {
        var clusters = new List<List<Body>>();
        foreach (var body in bodies)
        {
            // The body may connect several groups, which then become one.
            var connected = clusters.Where(Overlaps).ToList();
            clusters.RemoveAll(connected.Contains);
            clusters.Add([.. connected.SelectMany(cluster => cluster), body]);

            bool Overlaps(List<Body> cluster) => cluster.Any(other => other.Area.IntersectsWith(body.Area));
        }
        return clusters;
    }

    private Piece CarveMoving(Body body, int joint)
    {
        var hinge = m_Hinges[joint - 1];

        // The drawing may have a second layer for the far flank: that of "fin" is called "finfar".
        var farName = m_Kind.JointParts[joint - 1] + "far";
        var hasFarTwin = m_Painting.Parts.Any(part => part.Name == farName);

        // Pieces that fold or roll are attached to the surface of the flank, jaws and arms to the middle of the body.
        var lift = 0f;
        var motion = m_Kind.Motion.Joints[joint - 1];
        if (motion.Fold != 0 || motion.Spin != 0)
            lift = TrunkHeightAt(hinge);

        var thickness = Swell(body);
        return new(joint, body, thickness, lift, hasFarTwin, hinge);
    }

    private float TrunkHeightAt(Vector2 pixel)
    {
        var x = Math.Clamp((int)pixel.X, 0, m_Painting.Size.Width - 1);
        var y = Math.Clamp((int)pixel.Y, 0, m_Painting.Size.Height - 1);
        return m_Trunk[y * m_Painting.Size.Width + x];
    }

    /// <summary>
    /// Carves a piece without a joint. Eyes and patches follow the surface below them; a piece that is mostly beside it
    /// gets a shape of its own.
    /// </summary>
    private Piece CarveFixed(Body body)
    {
        var thickness = Swell(body);
        if (IsMostlyOnTrunk(body, thickness))
            FollowTrunk(body, thickness);
        else
            AddToTrunk(body, thickness);
        return new(Joint: 0, body, thickness, Lift: 0, HasFarTwin: false, Hinge: default);
    }

    private bool IsMostlyOnTrunk(Body body, float[] thickness)
    {
        var filled = 0;
        var onTrunk = 0;
        for (var i = 0; i < thickness.Length; i++)
        {
            if (thickness[i] <= 0)
                continue;

            filled++;
            if (m_Trunk[TrunkIndex(body.Area, i)] > 0)
                onTrunk++;
        }

        return onTrunk * 2 > filled;
    }

    private void FollowTrunk(Body body, float[] thickness)
    {
        for (var i = 0; i < thickness.Length; i++)
            thickness[i] = m_Trunk[TrunkIndex(body.Area, i)];
    }

    /// <summary>Makes a piece part of the trunk, so that later pieces can follow its surface.</summary>
    private void AddToTrunk(Body body, float[] thickness)
    {
        for (var i = 0; i < thickness.Length; i++)
        {
            var pixel = TrunkIndex(body.Area, i);
            m_Trunk[pixel] = Math.Max(m_Trunk[pixel], thickness[i]);
        }
    }

    /// <summary>Returns half the thickness of a body at each pixel of its area, as if it were inflated.</summary>
    private float[] Swell(Body body)
    {
        bool[] inside = [.. body.Colours.Select(colour => colour.W >= 0.5f)];
        var heights = Balloon.Blow(inside, body.Area.Width, body.Area.Height);
        for (var i = 0; i < heights.Length; i++)
            heights[i] *= m_Kind.Thick;
        return heights;
    }

    /// <summary>Converts the index of a pixel in an area to its index in the whole painting.</summary>
    private int TrunkIndex(SKRectI area, int index)
    {
        var (x, y) = area.PixelAt(index);
        return y * m_Painting.Size.Width + x;
    }
}
