using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Features;

/// <summary>Who sits at a player's fish table sees when he changes.</summary>
internal sealed class Neighbours(Hall hall) : Feature(hall)
{
    /// <summary>Tells those who sit there beside him.</summary>
    public void Tell(Player about, NetCmdType id, TableRoleChange change)
    {
        change.dwDestUserID = about.ID;
        foreach (var other in Around(about).Where(other => other != about))
            other.Send(id, change);
    }

    /// <summary>The players at his table, himself among them; himself alone when he sits at none.</summary>
    public IEnumerable<Player> Around(Player player) => Hall.Rooms.SeatOf(player) is { } seat
        ? seat.Table.Players.Select(sitter => Hall.Accounts.Find(sitter.Role.dwUserID)).OfType<Player>()
        : [player];
}
