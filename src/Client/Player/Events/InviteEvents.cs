using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

// Friends whom the player has brought, and who brought him.

/// <summary>What friends have brought the player.</summary>
/// <param name="Waiting">How many rewards of each invitation task he can take.</param>
/// <param name="Invited">Each step that a friend has reached.</param>
public sealed record InviteReward(byte[] Waiting, tagInviteeInfo[] Invited);

/// <summary>The player has a promoter now.</summary>
public sealed record PromoterBound;
