using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

// Invitations: friends whom the player has invited, and the promoter whom he has named.

/// <summary>The rewards for inviting friends. Both lists are empty after the player has taken the rewards.</summary>
/// <param name="Waiting">For each invitation task, how many rewards the player can take.</param>
/// <param name="Invited">One entry for each task that an invited friend has completed.</param>
public sealed record InviteReward(byte[] Waiting, tagInviteeInfo[] Invited);

/// <summary>The hall has recorded the promoter whom the player has named.</summary>
public sealed record PromoterBound;
