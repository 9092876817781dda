namespace Dorvane.Client.Scene;

/// <summary>Where the player sits down: what the hall says of his seat, for the scene that opens then.</summary>
public sealed record JoinRoomData(byte RoomID, byte Seat, byte LauncherType, byte BackgroundImage, byte RateIndex, int Energy);
