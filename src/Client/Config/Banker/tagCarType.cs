namespace Dorvane.Client.Config;

/// <summary>A car on which players can bet.</summary>
/// <param name="RateValue">Gold paid out for each gold on the car if it wins, the bet included.</param>
public readonly record struct tagCarType(byte TypeID, byte RateValue, uint RateF, string BetName);
