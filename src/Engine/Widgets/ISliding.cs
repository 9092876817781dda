namespace Dorvane.Engine.Widgets;

/// <summary>A widget whose value the player can drag with a <see cref="Slider"/>.</summary>
internal interface ISliding
{
    /// <summary>0 to 1.</summary>
    float Value { get; set; }

    /// <summary>The value, 0 to 1, that belongs to a point in the node's own units.</summary>
    float ValueAt(System.Numerics.Vector2 point);
}
