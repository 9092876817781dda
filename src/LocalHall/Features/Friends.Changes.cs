using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Tells players what changes about the users in their lists, such as who comes online.</summary>
internal sealed partial class Friends
{
    /// <summary>
    /// By user ID: the last known state of each user who is in somebody's list. When it changes, the players who have
    /// him in their lists are informed.
    /// </summary>
    private readonly Dictionary<uint, Sight> m_LastSeen = [];

    /// <summary>
    /// Informs players when somebody in their lists comes or goes, or changes his level, face, name or VIP level.
    /// </summary>
    private void SendChangesOfUsers()
    {
        var here = Hall.Entrance.Here.ToArray();
        // Friends will see how many days a player has been away.
        foreach (var player in here)
            player.State<Ties>().LastDay = Hall.Day;

        foreach (var (userID, players) in PlayersByListedUser(here))
        {
            if (m_People.Find(userID) is not { } role)
                continue;
            var now = SightOf(role);
            var wasSeen = m_LastSeen.TryGetValue(userID, out var before);
            if (wasSeen && before != now)
                foreach (var player in players)
                    SendChanges(player, userID, before, now);
            m_LastSeen[userID] = now;
        }
    }

    /// <summary>By user ID: those of these players who have that user in their lists.</summary>
    private Dictionary<uint, List<Player>> PlayersByListedUser(Player[] players)
    {
        var playersByUser = new Dictionary<uint, List<Player>>();
        foreach (var player in players)
            foreach (var userID in TiesOf(player).Known.Keys)
            {
                if (!playersByUser.ContainsKey(userID))
                    playersByUser[userID] = [];
                playersByUser[userID].Add(player);
            }
        return playersByUser;
    }

    /// <summary>Sends a player what has changed about a user in his list.</summary>
    private static void SendChanges(Player player, uint userID, Sight before, Sight now)
    {
        if (now.IsHere != before.IsHere)
            player.Send(
                CMD_LC_RoleChangeOnline,
                new LC_Cmd_ChangeUserOline { dwDestRoleID = userID, IsOnline = now.IsHere }
            );
        if (now.Level != before.Level)
            player.Send(
                CMD_LC_ChangeRelationLevel,
                new LC_Cmd_ChangeRelationLevel { dwDestUserID = userID, wLevel = now.Level }
            );
        if (now.Face != before.Face)
            player.Send(
                CMD_LC_ChangeRelationFaceID,
                new LC_Cmd_ChangeRelationFaceID { dwDestUserID = userID, dwFaceID = now.Face }
            );
        if (now.Name != before.Name)
            player.Send(
                CMD_LC_ChangeRelationNickName,
                new LC_Cmd_ChangeRelationNickName { dwDestUserID = userID, cNickName = now.Name }
            );
        if (now.Vip != before.Vip)
            player.Send(
                CMD_LC_ChangeRelationVipLevel,
                new LC_Cmd_ChangeRelationVipLevel { dwDestUserID = userID, VipLevel = now.Vip }
            );
    }

    private Sight SightOf(tagRoleInfo role) =>
        new(m_People.IsHere(role.dwUserID), role.wLevel, role.dwFaceID, role.NickName, role.VipLevel);

    /// <summary>What clients are told of a user when it changes.</summary>
    private readonly record struct Sight(bool IsHere, ushort Level, uint Face, string Name, byte Vip);
}
