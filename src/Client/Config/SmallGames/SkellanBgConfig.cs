using System.Numerics;

namespace Dorvane.Client.Config;

/// <summary>
/// A layer of the runner game: obstacles or scenery of one kind that scroll past. Distances are in window units.
/// </summary>
public sealed class SkellanBgConfig(tagSkellanConfig run)
{
    public SkellanBgType m_BgType { get; init; }

    /// <summary>Scrolling speed at the start of a run, in units a second.</summary>
    public float Speed { get; init; }

    /// <summary>
    /// "m_BgTop" if the pieces hang from the top edge; with any other value they stand on the bottom edge. Ignored if
    /// <see cref="IsRandParents"/> is true.
    /// </summary>
    public string m_Parents { get; init; } = "";

    /// <summary>True if each piece is placed at the top or bottom edge at random.</summary>
    public bool IsRandParents { get; init; }

    /// <summary>
    /// The gap before each piece is random, between RandDis_x_Min and RandDis_x_Max. If either is 0, there is no gap.
    /// </summary>
    public int RandDis_x_Min { get; init; }
    public int RandDis_x_Max { get; init; }

    /// <summary>
    /// How far each piece is moved beyond its edge, out of the window: random, between RandDix_Y_Min and RandDix_Y_Max.
    /// Negative values move it into the window.
    /// </summary>
    public int RandDix_Y_Min { get; init; }
    public int RandDix_Y_Max { get; init; }

    public int SpriteDepth { get; init; }
    public Vector3 FisrtInitPos { get; init; }

    /// <summary>The number of different pictures for the pieces.</summary>
    public uint RandNum { get; init; }

    /// <summary>The scrolling speed after the run has become faster <paramref name="rate"/> times.</summary>
    public float GetSpeed(uint rate) => Speed + (run.ChangeSpeedAdd * rate);
}
