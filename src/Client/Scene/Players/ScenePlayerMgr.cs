using System.Numerics;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

/// <summary>The four seats.</summary>
public sealed class ScenePlayerMgr
{
    public byte MyClientSeat { get; set; }

    public ushort LockedFishID { get; set; }

    public ScenePlayer? MySelf => GetPlayer(MyClientSeat);

    public bool AutoShot { get; private set; }

    public bool AutoLocked { get; private set; }

    public bool Violent { get; private set; }

    public void Init() { }
    public void Update(float delta) { }
    public void Shutdown() { }

    public ScenePlayer? GetPlayer(byte clientSeat) => null;
    public bool PlayerJoin(PlayerExtraData player, byte clientSeat, byte rateIdx, byte launcherType, bool valid) => false;
    public void PlayerLeave(byte clientSeat) { }
    public void ClearPlayer() { }
    public void ClearAllPlayer() { }

    public void SetAutoShot(bool isOn) => AutoShot = isOn;
    public void SetLocked(bool isOn) => AutoLocked = isOn;
    public void SetViolent(bool isOn) => Violent = isOn;
    public void StopAutoShotAndLocked() { }
    public void SetOthersbLock(byte clientSeat, bool isLock) { }
    public void SetOthersLockFishID(byte clientSeat, ushort fishID) { }
    public ushort GetOtherLockFishID(byte clientSeat) => 0;
    public bool GetOtherIsLock(byte clientSeat) => false;
    public void ChangeLauncherAngle(Vector3 dir, byte seat) { }

    public void ConsumeGold(byte clientSeat, int gold) { }
    public void UpdatePlayerGold(byte clientSeat, int gold) { }
    public void UpdatePlayerGold(uint userID) { }
    public void UpdateEnergy(int energy) { }
    public void UpdateVipLevelData(uint userID) { }
    public void UpdateMyLauncherChange() { }
    public void SetMatchGoldBg(uint userID) { }
    public void ShowLotteryState(uint userID, bool isOpen) { }

    public void ChangeLauncher(NetCmdPack pack) { }
    public void ChangeRate(NetCmdPack pack) { }
    public void LaunchBullet(NetCmdPack pack) { }
    public void LaunchSyncBullet(NetCmdPack pack) { }
    public void LaunchLaserFailed(NetCmdLaunchFailed cmd) { }
    public void PlaySkillAvatarEft(byte clientSeat) { }
}
