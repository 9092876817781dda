namespace Dorvane.Engine.Widgets;

/// <summary>What a finger can pull along a line.</summary>
internal interface ISliding
{
    /// <summary>0 to 1.</summary>
    float Value { get; set; }

    /// <summary>The share of the line that a point marks.</summary>
    float ValueAt(System.Numerics.Vector2 point);
}
