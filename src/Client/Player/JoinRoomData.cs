using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>
/// The seat that the hall has given the player at a fish table, with what the scene needs to open there.
/// </summary>
public sealed record JoinRoomData(
    byte RoomID,
    byte Seat,
    byte LauncherType,
    byte BackgroundImage,
    byte RateIndex,
    int Energy
)
{
    public JoinRoomData(LC_Cmd_JoinTableResult seat)
        : this(seat.bTableTypeID, seat.SeatID, seat.LauncherType, seat.BackgroundImage, seat.RateIndex, seat.Energy) { }

    /// <summary>
    /// Whether the room, seat, cannon and shot price exist in the configuration. If not, this is logged.
    /// </summary>
    public bool IsSound()
    {
        var isSound =
            FishConfig.Instance.m_TableInfo.m_TableConfig.ContainsKey(RoomID)
            && TableNumbers.IsSeat(Seat)
            && TableNumbers.IsOwnedLauncher(LauncherType)
            && TableNumbers.IsRate(RateIndex);
        if (!isSound)
            LogMgr.Log($"There is no such seat: {this}");
        return isSound;
    }
}
