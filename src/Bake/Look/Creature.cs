using Dorvane.Engine.Drawing;

namespace Dorvane.Bake.Look;

/// <summary>One kind of creature, as described in the table of creatures.</summary>
public sealed record Creature
{
    public required string Id { get; init; }

    public required string Name { get; init; }

    public required string File { get; init; }

    /// <summary>
    /// The creature's XML element, and that of its "manner", a way of moving that several kinds share. If either
    /// changes, the creature is baked again.
    /// </summary>
    public required string Description { get; init; }

    /// <summary>Resolution of the creature's texture in the sea: pixels along the creature's longer side.</summary>
    public required int Texture { get; init; }

    /// <summary>Pixels along the longer side of the creature's picture in windows.</summary>
    public required int Picture { get; init; }

    /// <summary>Thickness of the body, relative to its height: 1 is as thick as high.</summary>
    public required float Thick { get; init; }

    /// <summary>The names of the layers that the joints move, one for each joint.</summary>
    public required IReadOnlyList<string> JointParts { get; init; }

    /// <summary>
    /// Joint positions are still in the drawing's coordinates; <see cref="Sculptor"/> converts them to the model's.
    /// </summary>
    public required ReliefMotion Motion { get; init; }
}
