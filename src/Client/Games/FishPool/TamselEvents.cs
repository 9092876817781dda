namespace Dorvane.Client.Games.FishPool;

/// <summary>The player has come to another pool.</summary>
public sealed record TamselEntered;

/// <summary>
/// The data of the current pool, or the number of thefts and cleanings that the player has left, have changed.
/// </summary>
/// <param name="WeightDelay">Seconds until the new weight may be shown.</param>
public sealed record TamselChanged(float WeightDelay = 0);

/// <summary>An action has succeeded and is to be shown, or loading the logs has ended.</summary>
/// <param name="Gold">What a sale brought; 0 for other actions.</param>
public sealed record TamselActed(ESafeBoxActionType Action, uint Gold = 0);
