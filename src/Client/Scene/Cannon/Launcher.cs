using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// The cannon of one seat. The player's own cannon follows his finger and asks the hall for shots; the others show what
/// the hall sends. No cannon creates a bullet: the hall's reply does.
/// </summary>
public sealed partial class Launcher
{
    /// <summary>
    /// Seconds before a new number of red packets is shown, so that they have time to fly to the seat.
    /// </summary>
    private const float MedalSeconds = 3;

    private readonly byte m_Seat;
    private readonly bool m_IsAtBottom;
    private readonly EnergyPool[] m_EnergyPoolLogic;
    private readonly FireControl m_Fire = new();
    private SeatPanel m_Panel = null!;

    /// <summary>The same panel as m_Panel at the player's own seat. Like the trigger, null at other seats.</summary>
    private MySeatPanel? m_Mine;
    private Trigger? m_Trigger;

    /// <summary>Waits to show a new number of red packets; null if none is waiting.</summary>
    private Routine? m_MedalWait;
    private uint m_MedalNum;
    private byte m_RateIndx;

    /// <summary>Whether the player at this seat may use his cannon, and his bullet rate.</summary>
    private bool m_LaunchValid;
    private bool m_RateValid = true;
    private float m_LauncherInterval;
    private float m_Angle;

    public Launcher(byte launcherType, bool valid, byte clientSeat, byte rateIndx)
    {
        LauncherType = launcherType;
        m_LaunchValid = valid;
        m_Seat = clientSeat;
        m_RateIndx = rateIndx;
        m_IsAtBottom = SeatPlaces.IsAtBottom(clientSeat);
        m_EnergyPoolLogic = [.. LauncherSetting.Instance.LauncherDataList.Select(static kind => new EnergyPool(kind))];
        m_LauncherInterval = Setting.Interval;
    }

    public byte LauncherType { get; private set; }

    public bool Myself => m_Seat == SceneRuntime.MyClientSeat;

    /// <summary>The direction in which the cannon points, with unit length.</summary>
    public Vector2 Direction { get; set; }

    /// <summary>Position of the cannon, in window units.</summary>
    public Vector2 LauncherPos => m_Panel.Root.Place.AsVector2();

    public LauncherData Setting => LauncherSetting.Instance.LauncherDataList[LauncherType];

    public BulletPosInfo BulletPosInfo { get; } = new();

    /// <summary>
    /// VIP level that is shown at another player's seat. <see cref="Init"/> sets that of the player's own seat.
    /// </summary>
    public byte VipLevel
    {
        set => m_Panel.VipLevel = value;
    }

    private static PlayerRole Role => PlayerRole.Instance;

    private static ScenePlayerMgr Players => SceneRuntime.PlayerMgr!;

    private static bool IsInContest => Role.RoleMe.GetMonthID() != 0;

    private EnergyPool Pool => m_EnergyPoolLogic[LauncherType];

    private bool IsUsable => m_LaunchValid && m_RateValid;

    /// <summary>The entry of the player's room in the configuration; null if there is none.</summary>
    private static TableInfo? Room =>
        FishConfig.Instance.m_TableInfo.m_TableConfig.GetValueOrDefault(Role.RoleMe.GetTableTypeID());

    private ShotPrice Price =>
        new(
            Rates: BulletSetting.Instance.BulletRate,
            Cannon: Setting,
            Crazy: SceneRuntime.LauncherCrazyRate[m_Seat],
            MinRate: Room?.MinRate ?? 0
        );

    /// <summary>
    /// True if the player can't pay the cheapest shot, has no bullet in flight, and no gold is flying to him.
    /// </summary>
    public bool IsBankruptcy() => m_Panel.IsBankrupt;

    public void Init()
    {
        if (Myself)
        {
            m_Mine = new(m_Seat);
            m_Panel = m_Mine;
            m_Mine.RateWished += WishRate;
            m_Trigger = new(m_Panel.Root.Stage!.Touches);
            m_Mine.VipLevel = Role.RoleMe.GetVipLevel();
            ShowMedals();
        }
        else
        {
            // Seats 0 and 1 share a template; template 0 is the player's own seat.
            var template = Math.Max(m_Seat, (byte)1);
            m_Panel = new(template, m_Seat);
            var player = Players.GetPlayer(m_Seat)?.Player.playerData;
            if (player is not null)
            {
                m_Panel.NickName = player.Name;
                m_Panel.Diamonds = player.DiamondNum;
                m_Panel.VipLevel = player.VipLevle;
            }
        }
        m_Panel.Barrel.Reset(LauncherType);
        BulletPosInfo.Init(m_Panel.Barrel.Muzzle, m_Panel.Barrel.GunPivot);
        m_Panel.BulletValue = BulletSetting.Instance.BulletRate[m_RateIndx];
        m_Panel.IsLocked = !IsUsable;
        m_Panel.IsCrazy = SceneRuntime.LauncherCrazyRate[m_Seat] != 1;
        if (IsInContest)
            SetMatchGoldBg();
    }

    /// <summary>Shows a shot of this seat that the hall has confirmed.</summary>
    /// <param name="energy">Not used.</param>
    public void LauncherBullet(uint energy)
    {
        m_Panel.Barrel.PlayAnimation();
        m_Fire.Fired();
    }

    public void ChangeLauncher(byte type, bool valid)
    {
        LauncherType = type;
        m_LaunchValid = valid;
        m_LauncherInterval = LauncherSetting.Instance.LauncherDataList[type].Interval;
        m_Panel.Barrel.Reset(type);
        m_Panel.IsLocked = !IsUsable;
        m_Mine?.Energy = Pool.FillAmount;
        SceneRuntime.LauncherEftMgr?.PlayChangeLauncherEft(LauncherPos);
    }

    public void ChangeRate(byte rateIndx, bool valid)
    {
        m_RateIndx = rateIndx;
        m_RateValid = valid;
        m_Panel.BulletValue = BulletSetting.Instance.BulletRate[rateIndx];
        m_Panel.IsLocked = !IsUsable;
        SceneRuntime.LauncherEftMgr?.PlayChangeLauncherEft(LauncherPos);
    }

    /// <summary>Checks whether the player may still use this cannon, after he has gained or lost cannons.</summary>
    public void UpdateLauncherChange()
    {
        m_LaunchValid = Role.RoleLauncher.IsCanUseLauncher(LauncherType);
        m_Panel.IsLocked = !IsUsable;
        if (!m_LaunchValid)
            Turn(0);
    }

    public void UpdateUserGold(byte clientSeat)
    {
        // While the box that the player has chosen in a chest is closed, his gold must not give the prize away.
        if (m_Mine is not null && SceneRuntime.SceneLogic?.ChestMgr.IsSecret == true)
            return;
        m_Panel.Gold = Role.GetPlayerGlobelBySeat(clientSeat);
        if (m_Mine is null)
            return;
        m_Mine.Diamonds = Role.RoleMe.GetCurrency();

        var hasNewMedals = m_MedalNum != Role.RoleMe.GetMedal();
        if (hasNewMedals && m_MedalWait is null)
            m_MedalWait = m_Mine.Root.Stage!.Schedule.After(MedalSeconds, m_Mine.Root, ShowMedals);
    }

    public void UpdateEnergy(int energy)
    {
        Pool.UpdateEnergyPool(energy, BulletSetting.Instance.BulletRate[m_RateIndx]);
        m_Mine?.Energy = Pool.FillAmount;
    }

    /// <summary>
    /// Turns another player's cannon to <see cref="Direction"/>, in which he has fired. The player's own cannon isn't
    /// changed: it may have turned since the shot.
    /// </summary>
    public void UpdatOtherAngle()
    {
        if (!Myself)
            Turn(Aim.Angle(Direction, m_IsAtBottom));
    }

    /// <summary>
    /// Handles a laser shot of this seat: empties the energy pool of the player's own cannon, or turns another player's
    /// cannon.
    /// </summary>
    /// <param name="clientSeat">Not used.</param>
    /// <param name="degree">The cannon's angle as the hall counts it.</param>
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

    /// <summary>Shows or hides rapid fire, and sets the time between shots.</summary>
    /// <param name="multiple">The rapid-fire multiple, 3 or 5; 1 without rapid fire.</param>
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

    /// <summary>Shows whether another player is drawing a card in his lottery.</summary>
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

    /// <summary>
    /// Updates the number of the player's red packets. During a lottery draw it stays, so that it doesn't give the
    /// prize away.
    /// </summary>
    public void ShowMedals()
    {
        m_MedalWait = null;
        if (Role.RoleLottery.IsInLotteryDrawAnim)
            return;

        m_MedalNum = Role.RoleMe.GetMedal();
        m_Mine!.Medals = m_MedalNum;
    }

    private void WishRate(bool up)
    {
        if (Pool.LaserCDState)
            return;
        SceneRuntime.SceneLogic?.ChangeRate(up);
        TellWhyNot(rateIndex: m_RateIndx + (up ? 1 : -1));
    }

    /// <summary>
    /// If the hall won't change the rate, tells the player why: the room has no such rate, or the player hasn't
    /// unlocked it.
    /// </summary>
    private static void TellWhyNot(int rateIndex)
    {
        var windows = GlobalHallUIMgr.Instance;
        if (Room is not { } room)
            return;

        if (rateIndex < room.MinRate)
            windows.TipInPlay("Rate_Begin", 1.5f);
        else if (rateIndex > room.MaxRate)
            windows.TipInPlay("Rate_End", 1.5f);
        else if (!Role.RoleInfo.IsCanUseRateIndex((byte)rateIndex))
        {
            var price = Role.RoleInfo.GetUnLockRateNeedCurrcey((byte)rateIndex);
            windows.TipInPlay("Rate_Locked", 2, BulletSetting.Instance.BulletRate[rateIndex], price);
            SceneRuntime.LogicUI?.GetSkillBar.OfferRate();
        }
    }
}
