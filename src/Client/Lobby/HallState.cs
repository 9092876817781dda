namespace Dorvane.Client.Lobby;

/// <summary>Progress of the last request for a seat.</summary>
public enum HallState : byte
{
    HALL_WAIT,
    HALL_JOIN_ROOM,
    HALL_JOIN_FAILED,
}
