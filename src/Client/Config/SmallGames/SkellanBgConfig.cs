using System.Numerics;

namespace Dorvane.Client.Config;

/// <summary>A layer of pieces that run past in the runner game. Distances are window units.</summary>
public sealed class SkellanBgConfig(tagSkellanConfig run)
{
    public SkellanBgType m_BgType { get; init; }

    /// <summary>Units a second when a run begins.</summary>
    public float Speed { get; init; }

    /// <summary>"m_BgTop": the pieces hang from above; anything else: they stand below.</summary>
    public string m_Parents { get; init; } = "";

    /// <summary>Each piece hangs or stands as chance has it.</summary>
    public bool IsRandParents { get; init; }

    /// <summary>The gap before a piece.</summary>
    public int RandDis_x_Min { get; init; }
    public int RandDis_x_Max { get; init; }

    /// <summary>How far a piece is drawn back behind its edge.</summary>
    public int RandDix_Y_Min { get; init; }
    public int RandDix_Y_Max { get; init; }

    public int SpriteDepth { get; init; }
    public Vector3 FisrtInitPos { get; init; }

    /// <summary>Pictures of pieces that there are.</summary>
    public uint RandNum { get; init; }

    /// <summary>The speed after so many steps.</summary>
    public float GetSpeed(uint rate) => Speed + run.ChangeSpeedAdd * rate;
}
