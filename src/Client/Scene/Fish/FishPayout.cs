using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>A caught fish pays. Each does so exactly once.</summary>
/// <param name="IsAtOnce">It went before it could show its death: the gold is due without coins.</param>
public readonly record struct FishPayout(Fish Fish, CatchedData Catch, bool IsAtOnce);
