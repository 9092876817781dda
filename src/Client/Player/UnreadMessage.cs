using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A chat message that hasn't been shown yet.</summary>
/// <param name="IsFetched">
/// True if the client has requested the message from the hall, which then deletes it. The hall may send other messages
/// again after the next log-on.
/// </param>
public readonly record struct UnreadMessage(tagRoleCharInfo Info, bool IsFetched);
