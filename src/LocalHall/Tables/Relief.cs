using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Tables;

/// <summary>Gold for players who have shot away all of theirs: a few times a day, and not too soon after the last time.</summary>
internal static class Relief
{
    private const long Day = 24 * 60 * 60;

    /// <summary>Yesterday's gifts no longer count.</summary>
    public static void Renew(tagRoleInfo role, long now)
    {
        if (now / Day != role.benefitTime / Day)
            role.benefitCount = 0;
    }

    public static void Give(tagRoleInfo role, tagRoleProtect terms, long now, Action<NetCmdType, NetCmdBase> send)
    {
        if (role.benefitCount >= terms.ProtectSum || now < role.benefitTime + terms.ProtectCDMin * 60)
            return;
        role.benefitCount++;
        role.benefitTime = (uint)now;
        role.dwGlobeNum += terms.AddGlobel;
        send(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = (int)terms.AddGlobel });
        send(CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
    }
}
