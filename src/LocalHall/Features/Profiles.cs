using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Who a player is, for himself and for others.</summary>
internal sealed class Profiles : Feature
{
    public Profiles(Hall hall) : base(hall)
    {
        OnPlayer<CL_Cmd_ChangeRoleNickName>(CMD_CL_ChangeRoleNickName, (player, cmd) =>
        {
            var isTaken = TryRename(player, cmd.NickName);
            player.Send(CMD_LC_ChangeRoleNickName, new LC_Cmd_ChangeRoleNickName { Result = isTaken, NickName = cmd.NickName });
            if (isTaken)
                hall.Get<Neighbours>().Tell(player, CMD_LC_TableChangeRoleNickName, new LC_Cmd_TableChangeRoleNickName { NickName = cmd.NickName });
        });
        // Players go by the same number everywhere here.
        OnPlayer<CL_Cmd_QueryUserByUserID>(CMD_CL_QueryUserByUserID, (player, cmd) => Describe(player, cmd.dwDestUserID));
        OnPlayer<CL_Cmd_QueryUserByGameID>(CMD_CL_QueryUserByGameID, (player, cmd) => Describe(player, cmd.GameID));
    }

    /// <summary>The first name of one's own is free.</summary>
    private bool TryRename(Player player, string name)
    {
        var prices = Hall.Config.m_SystemConfig;
        if (!Hall.Config.m_ErrorString.CheckStringIsError(FishDataInfo.NickNameMinLength, FishDataInfo.MAX_NICKNAME, name, StringCheckType.SCT_Normal)
            // Neither control characters nor half a pair: ranks and results are files, which can hold neither.
            || name.Any(char.IsControl) || ListFile.Clean(name) != name
            || Hall.Accounts.All.Any(other => other != player && other.Role.NickName == name)
            || !player.Role.NickName.StartsWith(NewPlayers.Nameless, StringComparison.Ordinal) && !Hall.Get<Looks>().Pay(player, prices.ChangeNickNameNeedItemID, prices.ChangeNickNameNeedItemSum))
            return false;
        player.Role.NickName = name;
        return true;
    }

    private void Describe(Player to, uint userID) =>
        to.Send(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce { RoleInfo = Hall.Get<People>().CardOf(userID) });
}
