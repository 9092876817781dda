using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// One seat's cannon. The own one follows the player's finger and asks the hall for shots; the others show what the hall tells. No cannon makes a bullet:
/// those come with the hall's answer.
/// </summary>
public sealed partial class Launcher
{
    /// <summary>Medals show when they have flown over.</summary>
    private const float MedalSeconds = 3;

    private readonly byte m_Seat;
    private readonly bool m_IsAtBottom;
    private readonly EnergyPool[] m_EnergyPoolLogic;
    private readonly FireControl m_Fire = new();
    private SeatPanel m_Panel = null!;
    private MySeatPanel? m_Mine;
    private Trigger? m_Trigger;
    private Routine? m_MedalWait;
    private uint m_MedalNum;
    private byte m_RateIndx;
    private bool m_LaunchValid;
    private bool m_RateValid = true;
    private float m_LauncherInterval;
    private float m_Angle;

    public Launcher(byte launcherType, bool valid, byte clientSeat, byte rateIndx)
    {
        (LauncherType, m_LaunchValid, m_Seat, m_RateIndx) = (launcherType, valid, clientSeat, rateIndx);
        m_IsAtBottom = SeatPlaces.IsAtBottom(clientSeat);
        m_EnergyPoolLogic = [.. LauncherSetting.Instance.LauncherDataList.Select(static kind => new EnergyPool(kind))];
        m_LauncherInterval = Setting.Interval;
    }

    public byte LauncherType { get; private set; }

    public bool Myself => m_Seat == SceneRuntime.MyClientSeat;

    /// <summary>Where it points, of unit length.</summary>
    public Vector2 Direction { get; set; }

    /// <summary>Where it stands, in window units.</summary>
    public Vector2 LauncherPos => m_Panel.Root.Place.AsVector2();

    public LauncherData Setting => LauncherSetting.Instance.LauncherDataList[LauncherType];

    public BulletPosInfo BulletPosInfo { get; } = new();

    /// <summary>Of another player; the own one has its place on the head bar.</summary>
    public byte VipLevel
    {
        set => m_Panel.VipLevel = value;
    }

    private static PlayerRole Role => PlayerRole.Instance;

    private static ScenePlayerMgr Players => SceneRuntime.PlayerMgr!;

    private static bool IsInContest => Role.RoleMe.GetMonthID() != 0;

    private EnergyPool Pool => m_EnergyPoolLogic[LauncherType];

    private bool IsUsable => m_LaunchValid && m_RateValid;

    private ShotPrice Price => new(
        BulletSetting.Instance.BulletRate, Setting, SceneRuntime.LauncherCrazyRate[m_Seat],
        FishConfig.Instance.m_TableInfo.m_TableConfig.GetValueOrDefault(Role.RoleMe.GetTableTypeID())?.MinRate ?? 0);

    /// <summary>The player can't pay the cheapest shot, and nothing of his is under way.</summary>
    public bool IsBankruptcy() => m_Panel.IsBankrupt;

    public void Init()
    {
        if (Myself)
        {
            m_Panel = m_Mine = new(m_Seat);
            m_Mine.RateWished += WishRate;
            m_Trigger = new(m_Panel.Root.Stage!.Touches);
            m_Mine.VipLevel = Role.RoleMe.GetVipLevel();
            ShowMedals();
        }
        else
        {
            // The two lower seats share a template.
            m_Panel = new(Math.Max(m_Seat, (byte)1), m_Seat);
            if (Players.GetPlayer(m_Seat)?.Player.playerData is { } player)
                (m_Panel.NickName, m_Panel.Diamonds, m_Panel.VipLevel) = (player.Name, player.DiamondNum, player.VipLevle);
        }
        m_Panel.Barrel.Reset(LauncherType);
        BulletPosInfo.Init(m_Panel.Barrel.Muzzle, m_Panel.Barrel.GunPivot);
        m_Panel.BulletValue = BulletSetting.Instance.BulletRate[m_RateIndx];
        m_Panel.IsLocked = !IsUsable;
        m_Panel.IsCrazy = SceneRuntime.LauncherCrazyRate[m_Seat] != 1;
        if (IsInContest)
            SetMatchGoldBg();
    }

    /// <summary>The hall has confirmed a shot of this seat.</summary>
    public void LauncherBullet(uint energy)
    {
        m_Panel.Barrel.PlayAnimation();
        m_Fire.Fired();
    }

    public void ChangeLauncher(byte type, bool valid)
    {
        (LauncherType, m_LaunchValid, m_LauncherInterval) = (type, valid, LauncherSetting.Instance.LauncherDataList[type].Interval);
        m_Panel.Barrel.Reset(type);
        m_Panel.IsLocked = !IsUsable;
        m_Mine?.Energy = Pool.FillAmount;
        SceneRuntime.LauncherEftMgr?.PlayChangeLauncherEft(LauncherPos);
    }

    public void ChangeRate(byte rateIndx, bool valid)
    {
        (m_RateIndx, m_RateValid) = (rateIndx, valid);
        m_Panel.BulletValue = BulletSetting.Instance.BulletRate[rateIndx];
        m_Panel.IsLocked = !IsUsable;
        SceneRuntime.LauncherEftMgr?.PlayChangeLauncherEft(LauncherPos);
    }

    /// <summary>The player has got cannons, or lost some.</summary>
    public void UpdateLauncherChange()
    {
        m_LaunchValid = Role.RoleLauncher.IsCanUseLauncher(LauncherType);
        m_Panel.IsLocked = !IsUsable;
        if (!m_LaunchValid)
            Turn(0);
    }

    public void UpdateUserGold(byte clientSeat)
    {
        if (m_Mine is not null && SceneRuntime.SceneLogic?.ChestMgr.IsSecret == true)
            return;
        m_Panel.Gold = Role.GetPlayerGlobelBySeat(clientSeat);
        if (m_Mine is null)
            return;
        m_Mine.Diamonds = Role.RoleMe.GetCurrency();
        if (m_MedalNum != Role.RoleMe.GetMedal())
            m_MedalWait ??= m_Mine.Root.Stage!.Schedule.After(MedalSeconds, m_Mine.Root, ShowMedals);
    }

    public void UpdateEnergy(int energy)
    {
        Pool.UpdateEnergyPool(energy, BulletSetting.Instance.BulletRate[m_RateIndx]);
        m_Mine?.Energy = Pool.FillAmount;
    }

    /// <summary>Turns to where another player has fired. The own cannon has turned on long since, and the next shot goes where it points now.</summary>
    public void UpdatOtherAngle()
    {
        if (!Myself)
            Turn(Aim.Angle(Direction, m_IsAtBottom));
    }

    public void LaunchLaser(byte clientSeat, short degree)
    {
        BulletPosInfo.GetBulletPosAndDir(SceneRuntime.AngleInversion(degree), out var dir, out _);
        if (!Myself)
        {
            Direction = dir.AsVector2();
            UpdatOtherAngle();
            return;
        }
        Pool.UseLaser();
        m_Mine?.Energy = 0;
    }

    /// <summary>Rapid fire, with its multiple; 1 ends it.</summary>
    public void SetCrazyPriticleShow(bool show, byte multiple)
    {
        m_Panel.IsCrazy = show;
        m_LauncherInterval = multiple switch
        {
            1 => Setting.Interval,
            3 => Setting.Interval_2,
            5 => Setting.Interval_5,
            _ => m_LauncherInterval,
        };
    }

    public void SetMatchGoldBg() => m_Panel.SetMatchGoldBg();

    /// <summary>Another player draws a card of his lottery.</summary>
    public void ShowLotteryState(bool show) => m_Panel.IsDrawing = show;

    public void PlaySkillAvatarEft()
    {
        if (!Myself)
            SceneRuntime.LauncherEftMgr?.PlayAvatarEft(m_Panel.Head);
    }

    public void SetPlayerImg(uint face, uint user) => m_Panel.SetHead(face, user);

    public void Shutdown()
    {
        m_Trigger?.Dispose();
        m_Panel.Root.Drop();
    }

    /// <summary>What a red packet holds is a surprise until it has arrived.</summary>
    public void ShowMedals()
    {
        m_MedalWait = null;
        if (Role.RoleLottery.IsInLotteryDrawAnim)
            return;
        m_Mine!.Medals = m_MedalNum = Role.RoleMe.GetMedal();
    }

    private void WishRate(bool up)
    {
        if (Pool.LaserCDState)
            return;
        SceneRuntime.SceneLogic?.ChangeRate(up);
        TellWhyNot(m_RateIndx + (up ? 1 : -1));
    }

    /// <summary>The hall leaves the rate as it is where the room has no other, or the player has not unlocked it.</summary>
    private static void TellWhyNot(int rate)
    {
        var windows = GlobalHallUIMgr.Instance;
        if (FishConfig.Instance.m_TableInfo.m_TableConfig.GetValueOrDefault(Role.RoleMe.GetTableTypeID()) is not { } room)
            return;
        if (rate < room.MinRate)
            windows.TipInPlay("Rate_Begin", 1.5f);
        else if (rate > room.MaxRate)
            windows.TipInPlay("Rate_End", 1.5f);
        else if (!Role.RoleInfo.IsCanUseRateIndex((byte)rate))
        {
            windows.TipInPlay("Rate_Locked", 2, BulletSetting.Instance.BulletRate[rate], Role.RoleInfo.GetUnLockRateNeedCurrcey((byte)rate));
            SceneRuntime.LogicUI?.GetSkillBar.OfferRate();
        }
    }
}
