namespace Dorvane.Client.Config;

/// <summary>
/// How a fish in the fish pool looks while it weighs at least MiniWeight and less than MaxWeight grams.
/// </summary>
public sealed record tagTamsel_Weight(
    byte ID,
    uint MiniWeight,
    uint MaxWeight,
    string FishName,
    float FishScale,
    byte FishMesh,
    bool IsShowEffect,
    bool IsShowCrown
);
