using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Where the player sits down: what the hall says of his seat, for the scene that opens then.</summary>
public sealed record JoinRoomData(byte RoomID, byte Seat, byte LauncherType, byte BackgroundImage, byte RateIndex, int Energy)
{
    public JoinRoomData(LC_Cmd_JoinTableResult seat)
        : this(seat.bTableTypeID, seat.SeatID, seat.LauncherType, seat.BackgroundImage, seat.RateIndex, seat.Energy)
    {
    }

    /// <summary>Whether our tables know all of it. Where not, the log says so.</summary>
    public bool IsSound()
    {
        var isSound = FishConfig.Instance.m_TableInfo.m_TableConfig.ContainsKey(RoomID)
            && TableNumbers.IsSeat(Seat) && TableNumbers.IsOwnedLauncher(LauncherType) && TableNumbers.IsRate(RateIndex);
        if (!isSound)
            LogMgr.Log($"There is no such seat: {this}");
        return isSound;
    }
}
