using Dorvane.Client.App;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Who a player is, for himself and for others.</summary>
internal sealed class Profiles : Feature
{
    public Profiles(Hall hall) : base(hall)
    {
        OnPlayer<CL_Cmd_ChangeRoleNickName>(CMD_CL_ChangeRoleNickName, static (player, cmd) =>
        {
            player.Role.NickName = cmd.NickName;
            player.Send(CMD_LC_ChangeRoleNickName, new LC_Cmd_ChangeRoleNickName { Result = true, NickName = cmd.NickName });
        });
        // Players go by the same number everywhere here.
        OnPlayer<CL_Cmd_QueryUserByUserID>(CMD_CL_QueryUserByUserID, (player, cmd) => Describe(player, cmd.dwDestUserID));
        OnPlayer<CL_Cmd_QueryUserByGameID>(CMD_CL_QueryUserByGameID, (player, cmd) => Describe(player, cmd.GameID));
    }

    private void Describe(Player to, uint userID) =>
        to.Send(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce { RoleInfo = Hall.Get<People>().CardOf(userID) });
}
