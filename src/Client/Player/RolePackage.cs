using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Reports what was in a package that the player has opened.</summary>
public sealed class RolePackage : RoleManager
{
    public RolePackage() =>
        On<LC_Cmd_OpenPackage>(NetCmdType.CMD_LC_OpenPackage, static cmd =>
            Raise(new tagPackageResultEvent(cmd.Result, cmd.Result ? cmd.RewardID ?? [] : null))
        );
}
