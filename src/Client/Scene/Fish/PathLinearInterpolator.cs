using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>A path that fish swim along, from path time 0 to 1. All fish on the path share this object.</summary>
public sealed class PathLinearInterpolator
{
    /// <summary>
    /// Sizes in the file: a sample has a position, a rotation, a speed factor and a node index, a node an event and its
    /// length.
    /// </summary>
    private const int SampleBytes = 3 * 4 + 4 * 4 + 4 + 2;
    private const int NodeBytes = 1 + 2;

    private readonly LinearNodeData[] m_Nodes;
    private readonly SplineSampleData[] m_Samples;

    public PathLinearInterpolator(LinearNodeData[] nodes, SplineSampleData[] samples, float sampleMaxDistance)
    {
        if (samples.Length == 0 || nodes.Length == 0)
            throw new InvalidDataException("A path needs a sample and a node.");
        if (Array.Exists(samples, sample => sample.nodeIdx < 0 || sample.nodeIdx >= nodes.Length))
            throw new InvalidDataException("A path names a node that it lacks.");

        m_Nodes = nodes;
        m_Samples = samples;
        SampleMaxDistance = sampleMaxDistance;
        MaxDistance = sampleMaxDistance;
        HasPathEvent = Array.Exists(nodes, node => node.EventType != PathEventType.EVENT_NONE);
    }

    public Matrix4x4 WorldMatrix { get; private set; } = Matrix4x4.Identity;

    public Quaternion WorldRotation { get; init; } = Quaternion.Identity;

    public float MaxDistance { get; private init; }

    /// <summary>Length of the path in units, by which a fish's speed is converted to path time.</summary>
    public float SampleMaxDistance { get; }

    /// <summary>Whether any node has an event. If false, the nodes' events are never checked.</summary>
    public bool HasPathEvent { get; private init; }

    public ReadOnlySpan<SplineSampleData> Samples => m_Samples;

    public static PathLinearInterpolator Read(BinaryReader file)
    {
        var matrix = Utility.ReadMatrix4x4(file);
        var rotation = Utility.ReadQuaternion(file);
        var length = file.ReadSingle();
        var sampleLength = file.ReadSingle();
        var hasEvent = file.ReadByte() != 0;

        var sampleCount = file.ReadInt32();
        var samples = new SplineSampleData[file.CheckedCount(sampleCount, SampleBytes)];
        var nodeCount = file.ReadInt32();
        var nodes = new LinearNodeData[file.CheckedCount(nodeCount, NodeBytes)];
        for (var i = 0; i < nodes.Length; i++)
            nodes[i] = new(EventType: (PathEventType)file.ReadByte(), Times: file.ReadUInt16());
        for (var i = 0; i < samples.Length; i++)
            samples[i] = new(
                pos: Utility.ReadVec3(file),
                rot: Utility.ReadQuaternion(file),
                timeScaling: file.ReadSingle(),
                nodeIdx: file.ReadInt16()
            );

        return new(nodes, samples, sampleLength)
        {
            WorldMatrix = matrix,
            WorldRotation = rotation,
            MaxDistance = length,
            HasPathEvent = hasEvent,
        };
    }

    public void Write(BinaryWriter file)
    {
        // The file's matrices are for column vectors, ours for row vectors.
        var matrix = Matrix4x4.Transpose(WorldMatrix);
        for (var i = 0; i < 16; i++)
            file.Write(matrix[i / 4, i % 4]);
        file.Write(WorldRotation);
        file.Write(MaxDistance);
        file.Write(SampleMaxDistance);
        file.Write(HasPathEvent);
        file.Write(m_Samples.Length);
        file.Write(m_Nodes.Length);
        foreach (var node in m_Nodes)
        {
            file.Write((byte)node.EventType);
            file.Write(node.Times);
        }
        foreach (var sample in m_Samples)
        {
            file.Write(sample.pos);
            file.Write(sample.rot);
            file.Write(sample.timeScaling);
            file.Write(sample.nodeIdx);
        }
    }

    public ref readonly LinearNodeData GetNode(int n) => ref m_Nodes[n];

    public Vector3 GetPos(float t)
    {
        ref readonly var from = ref At(t, out var next, out var progress);
        return Vector3.Lerp(from.pos, m_Samples[next].pos, progress);
    }

    /// <returns>The index of the node at this path time.</returns>
    public short GetPosRotTimeScaling(float t, out Vector3 pos, out Quaternion rot)
    {
        ref readonly var from = ref At(t, out var next, out var progress);
        ref readonly var to = ref m_Samples[next];
        pos = Vector3.Lerp(from.pos, to.pos, progress);
        rot = Quaternion.Slerp(from.rot, to.rot, progress);
        return from.nodeIdx;
    }

    public float GetTimeScaling(float t, out short nodeIdx)
    {
        ref readonly var from = ref At(t, out var next, out var progress);
        nodeIdx = from.nodeIdx;
        return from.timeScaling + (m_Samples[next].timeScaling - from.timeScaling) * progress;
    }

    /// <summary>
    /// Path time that a fish needs from <paramref name="startX"/> to <paramref name="curX"/>, at the speed with which
    /// the path begins. Negative if <paramref name="curX"/> lies behind <paramref name="startX"/>: the fish starts that
    /// much later.
    /// </summary>
    public float GetPathTimeByDist(float startX, float curX)
    {
        const float moment = 0.01666f;
        var moved = GetPos(0).X - GetPos(moment).X;
        if (moved == 0) // The path doesn't begin along x: all fish start at once.
            return 0;

        return (startX - curX) / moved * moment;
    }

    public void SetWorldMatrix(Matrix4x4 matrix) => WorldMatrix = matrix;

    public void SetWorldPosition(Vector3 position) => WorldMatrix = WorldMatrix with { Translation = position };

    /// <summary>Returns the sample before a path time.</summary>
    /// <param name="next">Index of the sample after it.</param>
    /// <param name="progress">How far the path time is from the first sample to the second, 0 to 1.</param>
    private ref readonly SplineSampleData At(float t, out int next, out float progress)
    {
        var position = t * m_Samples.Length;
        var index = (int)position;
        if (index >= m_Samples.Length - 1)
        {
            next = m_Samples.Length - 1;
            progress = 0;
            return ref m_Samples[next];
        }

        next = index + 1;
        progress = position - index;
        return ref m_Samples[index];
    }
}
