namespace Dorvane.Client.Config;

/// <summary>A position on the track, and the car that wins if the running light stops there.</summary>
public readonly record struct tagCarValue(byte ID, byte TypeID);
