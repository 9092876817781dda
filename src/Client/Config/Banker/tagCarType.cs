namespace Dorvane.Client.Config;

/// <summary>A car to bet on. RateValue: what it pays.</summary>
public readonly record struct tagCarType(byte TypeID, byte RateValue, uint RateF, string BetName);
