using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Features;

/// <summary>The players at the same fish table, who are informed when one of them changes.</summary>
internal sealed class Neighbours(Hall hall) : Feature(hall)
{
    /// <summary>Sends a change of a player to the others at his fish table.</summary>
    public void Tell(Player about, NetCmdType id, TableRoleChange change)
    {
        change.dwDestUserID = about.ID;
        foreach (var other in Around(about).Where(other => other != about))
            other.Send(id, change);
    }

    /// <summary>All players at the player's fish table, including him; only him if he sits at none.</summary>
    public IEnumerable<Player> Around(Player player)
    {
        if (Hall.Rooms.SeatOf(player) is not { } seat)
            return [player];
        // Bots have no account, so Find returns null for them.
        var players = seat.Table.Players.Select(sitter => Hall.Accounts.Find(sitter.Role.dwUserID));
        return players.OfType<Player>();
    }
}
