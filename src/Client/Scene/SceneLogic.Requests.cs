using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Scene;

/// <summary>What the player asks of the hall. While the fish make way, shots and skills are not sent.</summary>
public sealed partial class SceneLogic
{
    private uint m_BulletTick;

    private byte MySeat => SceneRuntime.ClientToServerSeat(PlayerMgr.MyClientSeat);

    /// <param name="angle">As the hall counts it: the far seats' is turned over.</param>
    public void LaunchBullet(short angle)
    {
        if (bClearScene || NetServices.Instance.IsBusy || PlayerMgr.MySelf is not { } me)
            return;
        Send(CMD_BULLET, new NetCmdBullet { Degree = angle, LockFishID = PlayerMgr.LockedFishID, LauncherType = me.Launcher.LauncherType });
        m_BulletTick = Utility.GetTickCount();
    }

    public void ChangeDestLauncher(byte launcherType) => Send(CMD_CHANGE_LAUNCHER_TYPE, new NetCmdChangeLauncherType { Seat = MySeat, LauncherType = launcherType });

    /// <summary>One rate up or down.</summary>
    public void ChangeRate(bool upOrDown) => Send(CMD_CHANGE_CLIENT_RATE, new NetCmdClientChangeRate { UpRoDownRate = upOrDown });

    public void ChangeDestRate(byte rateIndex) => Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { Seat = MySeat, RateIndex = rateIndex });

    public void UseSkill(SkillType skill) => UseSkillCrazy(skill, 0);

    /// <param name="crazyNum">How fast the cannon shall fire.</param>
    public void UseSkillCrazy(SkillType skill, byte crazyNum)
    {
        if (!bClearScene)
            Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = (byte)skill, CrazyNum = crazyNum });
    }

    public void UseUnSkill(SkillUnlockType skill) => Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = (byte)skill });

    private static void Send<T>(NetCmdType id, T cmd) where T : NetCmdBase => NetServices.Instance.Send(id, cmd);
}
