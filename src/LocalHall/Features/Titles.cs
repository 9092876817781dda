/*
 * Keeps a set of earned title IDs in each player's state and checks requests against it. Title
 * gifts fill the set, a load request sends it in pages, and a request to wear a title succeeds
 * only for an ID in the set. The worn title itself is stored in the player's role record.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The titles that players have earned, and which one they wear.</summary>
internal sealed class Titles : Feature
{
    public Titles(Hall hall)
        : base(hall)
    {
        OnGift(EItemType.IT_Title, static (player, item, _, _) =>
        {
            var titleID = (byte)item.ItemParam;
            // Add returns false for a title that the player already has, so a repeated gift
            // changes nothing and sends no message.
            var isNew = player.State<Earned>().All.Add(titleID);
            if (isNew)
                player.Send(CMD_LC_AddRoleTitle, new LC_Cmd_AddRoleTitle { AddTitleID = titleID });
        });
        OnPlayer<CL_Cmd_LoadRoleTitle>(CMD_CL_LoadRoleTitle, SendAll);
        OnPlayer<CL_Cmd_ChangeRoleCurrTitle>(CMD_CL_ChangeRoleCurrTitle, WearTitle);
    }

    private void WearTitle(Player player, CL_Cmd_ChangeRoleCurrTitle cmd)
    {
        // A title that the player hasn't earned is ignored without a reply, and the worn one
        // stays.
        if (!player.State<Earned>().All.Contains(cmd.TitleID))
            return;
        player.Role.TitleID = cmd.TitleID;
        player.Send(CMD_LC_ChangeRoleTitle, new LC_Cmd_ChangeRoleTitle { TitleID = cmd.TitleID });
        Hall.Get<Neighbours>().Tell(
            player, CMD_LC_TableChangeRoleTitle, new LC_Cmd_TableChangeRoleTitle { TitleID = cmd.TitleID }
        );
    }

    private static void SendAll(Player player, CL_Cmd_LoadRoleTitle _)
    {
        var titles = player.State<Earned>().All;
        player.SendList(CMD_LC_LoadRoleTitle, titles, static (states, page) => new LC_Cmd_LoadRoleTitle
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    private sealed class Earned
    {
        public HashSet<byte> All { get; } = [];
    }
}
