namespace Dorvane.Client.Player;

/// <summary>A fish that a catch refers to. If the fish has already left the scene, only its kind is known.</summary>
/// <param name="FishObj">The fish in the scene; null if it has left.</param>
public readonly record struct CatchFishData(byte FishType, object? FishObj = null)
{
    public bool IsValidFishType => FishType != ConstValue.INVALID_FISH_TYPE;
}
