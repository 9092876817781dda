using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The fill level of the room's red packet has changed.</summary>
/// <param name="IsReset">True if the player has just taken the packet, which starts empty again.</param>
public sealed record RoomLotteryChange(bool IsReset);

/// <summary>
/// The player has opened the room's red packet. The reward lists six amounts: one is his win, the others are only shown
/// to him.
/// </summary>
public sealed record RoomLotteryTaken(LC_Pkt_TakeRoomLotteryReward Reward);

/// <summary>
/// The draw of the red packet is over, usually because the packet has reached the player's cannon. His balance of red
/// packets, which didn't show the win before, can be updated now.
/// </summary>
public sealed record RoomLotteryDrawn;
