using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A message that no chat has shown yet.</summary>
/// <param name="IsFetched">The hall has forgotten it. Others may come again after the next log-on.</param>
public readonly record struct UnreadMessage(tagRoleCharInfo Info, bool IsFetched);
