using Dorvane.Engine.Drawing;

namespace Dorvane.Bake.Look;

/// <summary>What the table says of one kind.</summary>
public sealed record Creature
{
    public required string Id { get; init; }

    public required string Name { get; init; }

    public required string File { get; init; }

    /// <summary>The kind's lines of the table, as text.</summary>
    public required string Description { get; init; }

    /// <summary>Pixels of the longer side, for the sea and for windows.</summary>
    public required int Texture { get; init; }

    public required int Picture { get; init; }

    /// <summary>How round the body is; 1 is as thick as high.</summary>
    public required float Thick { get; init; }

    /// <summary>The layers that the joints move, one for each joint.</summary>
    public required IReadOnlyList<string> JointParts { get; init; }

    /// <summary>Joints still lie where the drawing has them.</summary>
    public required ReliefMotion Motion { get; init; }
}
