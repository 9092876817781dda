namespace Dorvane.Client.Player;

/// <summary>A fish that a catch names. It may have left already; then only its kind is known.</summary>
/// <param name="FishObj">The scene's fish itself.</param>
public readonly record struct CatchFishData(byte FishType, object? FishObj = null)
{
    public bool IsValidFishType => FishType != ConstValue.INVALID_FISH_TYPE;
}
