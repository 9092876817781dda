namespace Dorvane.Client.Config;

/// <summary>How the pool's fish looks from MiniWeight grams on and below MaxWeight.</summary>
public sealed record tagTamsel_Weight(
    byte ID, uint MiniWeight, uint MaxWeight, string FishName, float FishScale, byte FishMesh, bool IsShowEffect, bool IsShowCrown);
