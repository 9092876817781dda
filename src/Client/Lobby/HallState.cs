namespace Dorvane.Client.Lobby;

/// <summary>How the last wish for a seat went.</summary>
public enum HallState : byte
{
    HALL_WAIT,
    HALL_JOIN_ROOM,
    HALL_JOIN_FAILED,
}
