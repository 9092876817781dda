using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The room's red packet has filled a little, or begins anew.</summary>
/// <param name="IsReset">The player has just taken it.</param>
public sealed record RoomLotteryChange(bool IsReset);

/// <summary>The player gets one of six packets.</summary>
public sealed record RoomLotteryTaken(LC_Pkt_TakeRoomLotteryReward Reward);

/// <summary>The packet has arrived at his cannon: what he has may be seen again.</summary>
public sealed record RoomLotteryDrawn;
