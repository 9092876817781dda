using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Gifts that players throw at each other. So far he sees them fly; his own are not built yet.</summary>
public sealed class RoleCharm : RoleManager
{
    public RoleCharm() => On<LC_Cmd_TableRoleCharmInfo>(NetCmdType.CMD_LC_TableRoleCharmInfo, static cmd =>
        Raise(new tagCharmRewardOnce(cmd.SrcUserID, cmd.DestUserID, cmd.CharmIndex, cmd.ItemSum)));
}
