using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Scene;

/// <summary>One seat's cannon.</summary>
public sealed class Launcher(byte launcherType, bool valid, byte clientSeat, byte rateIndx)
{
    public byte LauncherType { get; private set; } = launcherType;

    public bool Myself => clientSeat == SceneRuntime.MyClientSeat;

    public Vector2 Direction { get; set; }

    /// <summary>Where its panel stands, in window units.</summary>
    public Vector2 LauncherPos => SeatPlaces.GoldIcon(clientSeat);

    public LauncherData Setting => LauncherSetting.Instance.LauncherDataList[LauncherType];

    public bool IsBankruptcy() => !valid && rateIndx == 255;

    public void Init() { }
    public void Update(float delta) { }
    public void GetBulletPosAndDir(short angle, out Vector3 dir, out Vector3 pos) => SeatPlaces.GetBulletPosAndDir(clientSeat, angle, out dir, out pos);
    public void LauncherBullet(uint energy) { }
    public void ChangeLauncher(byte type, bool valid) => LauncherType = type;
    public void ChangeRate(byte rateIndx, bool valid) { }
    public void UpdateLauncherChange() { }
    public void UpdateUserGold(byte clientSeat) { }
    public void UpdateEnergy(int energy) { }
    public void UpdatOtherAngle() { }
    public void LaunchLaser(byte clientSeat, short degree) { }
    public void LaunchLaserFailed(NetCmdLaunchFailed cmd) { }
    public void SetCrazyPriticleShow(bool show, byte multiple) { }
    public void SetMatchGoldBg() { }
    public void ShowLotteryState(bool show) { }
    public void PlaySkillAvatarEft() { }
    public void SetMyHeader(Picture? img, uint crc) { }
    public void SetPlayerImg(Picture? img, uint crc) { }
    public void UpdateVipLevelData(uint userId) { }
    public void PlayCD(float seconds) { }
    public void Shutdown() { }
}
