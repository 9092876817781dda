namespace Dorvane.Client.Config;

/// <summary>A place of the track, and the car that wins there.</summary>
public readonly record struct tagCarValue(byte ID, byte TypeID);
