using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Scene;

/// <summary>
/// Sends the player's requests to the hall. Shots and skills are not sent while the fish leave to make room for a
/// formation.
/// </summary>
public sealed partial class SceneLogic
{
    /// <summary>When the player's last shot was requested, by <see cref="Utility.GetTickCount"/>.</summary>
    private uint m_BulletTick;

    private byte MySeat => SceneRuntime.ClientToServerSeat(PlayerMgr.MyClientSeat);

    /// <param name="angle">The cannon's angle as the hall counts it: 32767 is 90 degrees. See
    /// <see cref="SceneRuntime.AngleInversion"/>.</param>
    public void LaunchBullet(short angle)
    {
        if (bClearScene || NetServices.Instance.IsBusy || PlayerMgr.MySelf is not { } me)
            return;
        Send(
            CMD_BULLET,
            new NetCmdBullet
            {
                Degree = angle,
                LockFishID = PlayerMgr.LockedFishID,
                LauncherType = me.Launcher.LauncherType,
            }
        );
        m_BulletTick = Utility.GetTickCount();
    }

    public void ChangeDestLauncher(byte launcherType) =>
        Send(CMD_CHANGE_LAUNCHER_TYPE, new NetCmdChangeLauncherType { Seat = MySeat, LauncherType = launcherType });

    /// <summary>Asks for the next higher rate (true) or the next lower one (false).</summary>
    public void ChangeRate(bool upOrDown) =>
        Send(CMD_CHANGE_CLIENT_RATE, new NetCmdClientChangeRate { UpRoDownRate = upOrDown });

    public void ChangeDestRate(byte rateIndex) =>
        Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { Seat = MySeat, RateIndex = rateIndex });

    public void UseSkill(SkillType skill) => UseSkillCrazy(skill, 0);

    /// <param name="crazyNum">The multiple of rapid fire that the player wants; 0 for any other skill.</param>
    public void UseSkillCrazy(SkillType skill, byte crazyNum)
    {
        if (!bClearScene)
            Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = (byte)skill, CrazyNum = crazyNum });
    }

    public void UseUnSkill(SkillUnlockType skill) => Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = (byte)skill });

    private static void Send<T>(NetCmdType id, T cmd)
        where T : NetCmdBase => NetServices.Instance.Send(id, cmd);
}
