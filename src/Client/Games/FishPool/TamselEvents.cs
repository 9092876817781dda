namespace Dorvane.Client.Games.FishPool;

/// <summary>Another pool is looked at than before.</summary>
public sealed record TamselEntered;

/// <summary>Something about the pool is new.</summary>
/// <param name="WeightDelay">Seconds until the new weight may show.</param>
public sealed record TamselChanged(float WeightDelay = 0);

/// <summary>Something was done, and is to be seen.</summary>
public sealed record TamselActed(ESafeBoxActionType Action, uint Gold = 0);
