using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.BossHunt;

/// <summary>
/// The boss hunt. While the player holds a finger on the boss, a needle swings; releasing it fires the harpoon. The
/// hall alone decides what a shot wins.
/// </summary>
[Layout("QuorvikRes/Prefab/", "QuorvikMainUI")]
public sealed partial class QuorvikMainUI : BaseWnd, ISubGame
{
    private const float TipSeconds = 2;
    private const float HoldSeconds = 0.3f;
    private const byte Kraken = 23;

    private readonly QuorvikActivity m_Activity = new();
    private readonly Random m_Chance = new((int)GlobalTimer.Instance.Ticks);
    private readonly Request m_Reply = new();

    [At("Center/FishTexture")] private readonly TouchArea m_FishTexture = null!;
    [At("Bottom/PointeBg")] private readonly Node m_PointerBG = null!;
    [At("Bottom/PointeBg/Pointer")] private readonly Node m_Pointer = null!;
    [At("Bottom/Gun")] private readonly Node m_Gun = null!;
    [At("Left/BulletNum")] private readonly Label m_Bullet = null!;
    [At("Left/Time")] private readonly Label m_Time = null!;
    [At("BottomLeft/CoinNum")] private readonly Label m_CoinNum = null!;
    [At("BottomLeft/Diamod")] private readonly Label m_Diamod = null!;

    private RenderTarget? m_Boss;
    private HuntNeedle m_Needle = null!;
    private Routine? m_HoldRoutine;

    /// <summary>Seconds until the boss taunts the player again.</summary>
    private float m_SecondsToTaunt = 5;

    /// <summary>The player is aiming: the needle swings.</summary>
    private bool m_IsPress;

    /// <summary>The player was aiming when he lifted his finger.</summary>
    private bool m_WasAiming;

    /// <summary>False during a shot, whose gold is shown only at its end.</summary>
    private bool m_IsCanUpdateGold;
    private bool m_IsEndTipsOpen;

    /// <summary>The shooting hasn't begun yet.</summary>
    private bool m_IsInConsumeTime;

    public QuorvikMainUI() => m_Activity.Entered += () => OpenUI(OpenUIStyle.None);

    public GameKind Kind => GameKind.End;

    public string NewsBar => "SystyemNoticeHunt";

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static RoleQuorvik Hunt => PlayerRole.Instance.RoleQuorvik;

    private static tagQuorvik Table => FishConfig.Instance.m_QuorvikConfig;

    private static Picture? Sea =>
        ResManager.Instance.LoadObject<Picture>("QuorvikBG", "QuorvikRes/Texture/", ResType.Quorvik);

    public Task Prepare() =>
        Task.WhenAll(
            ResManager.Instance.Prepare(GetType()),
            FishResManager.Instance.Prepare($"{Kraken}"),
            SceneObjMgr.Instance.PrepareBackGround(LogicType.LOGIC_MAX, Sea)
        );

    /// <summary>Always succeeds: a player without bullets may watch.</summary>
    public bool Join()
    {
        OpenUI(OpenUIStyle.None);
        return true;
    }

    /// <summary>Opens the announcement, and loads this window's resources while the player reads it.</summary>
    public void OpenQuorvikActivity()
    {
        m_Activity.OpenUI(OpenUIStyle.ScaleFade);
        Prepare();
    }

    public void CloseQuorvikActivity() => m_Activity.CloseUI(null, CloseUIStyle.None);

    public void Update(float delta)
    {
        // These are needed in the lobby, too.
        Hunt.Remind();
        Hunt.Renew();
        if (m_BaseWndObject is null)
            return;
        if (!Hunt.IsInHunterTime() && !m_IsEndTipsOpen)
            AnnounceEnd();
        // Stops aiming when the boss is no longer under the pointer, for example because a window has opened over it.
        if (m_IsPress && Stage.Under(Stage.Touches.Pointer) != m_FishTexture)
            StopAimingAndHideNeedle();
        if (m_IsPress)
        {
            m_Needle.Step(delta);
            ShowNeedle();
        }
        m_Coins.Update(delta);
        m_Boss?.Update(delta);
        m_SecondsToTaunt -= delta;
        if (m_SecondsToTaunt < 0)
            Taunt();
    }

    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
        {
            StopAiming();
            m_Reply.End();
            m_Boss = null;
            m_IsBulletAnim = false;
            SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_HALL, null);
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        }
        CloseQuorvikActivity();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_MAX, Sea);
        m_Needle = new(Table.PointerRotateMin, Table.PointerRotateMax, Table.PointerRotateSpeed);
        m_Coins = new(m_BaseWndObject!.At("Coins"));
        m_Gains = new(m_BaseWndObject!.At("Gain"), Money.Plain, rise: 40);
        m_Boss = new(m_FishTexture.Node.Need<Vista>());
        m_Boss.RenderSingleFish(Kraken);
        m_Boss.RotateObj(-24);

        ShowFace();
        m_FishTexture.Pressed += OnBackImagePress;
        m_FishTexture.Clicked += Throw;
        m_BaseWndObject!.OnClick("TopRight/Acivity", () =>
        {
            OpenQuorvikActivity();
            m_Activity.ShowGetConsumBtn(false);
        });

        m_IsCanUpdateGold = true;
        m_IsEndTipsOpen = false;
        m_IsBulletAnim = false;
        m_IsPress = false;
        m_IsInConsumeTime = Hunt.IsInConsumeTimeShowActiveTime();
        if (m_IsInConsumeTime)
            Tip("Quorvik_BulletEmpty2", TipSeconds);
        Follow<HuntChange>(ShowBullets);
        Follow<tagRoleChangeEvent>(UpdateUserGold);
        Hear<LC_Pkt_UseHuntingBullet>(OnUseHunterBullet);
        Hear<LinkBack>(_ =>
        {
            if (m_Reply.IsOpen)
                EndUnansweredShot();
        });
        RunningClient.Current.Stage.Schedule.Run(m_BaseWndObject!, ShowTimeLeft());
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBgQuorvik);
    }

    protected override void OnClose()
    {
        ShutDown();
        HallRunTimeInfo.Instance.Login_UI?.CheckNext();
    }

    private void AnnounceEnd()
    {
        m_IsEndTipsOpen = true;
        var text = StringTable.Instance.GetString("QuorvikEnd");
        GlobalEffectMgr.Instance.ShowMessageBox(text, MssageType.QuorvikEnd, roomId: 0, exData: 0);
    }

    /// <summary>Lets the boss taunt the player, and again after 20 to 60 seconds.</summary>
    private void Taunt()
    {
        m_Boss?.Play(ReliefClip.Taunt);
        m_SecondsToTaunt = 20 + 40 * m_Chance.NextSingle();
    }

    private void ShowBullets() => m_Bullet.Text = $"{Hunt.GetBulletNum()}";

    private void UpdateUserGold()
    {
        if (!m_IsCanUpdateGold)
            return;
        m_CoinNum.Text = Utility.NumberToStr(Me.GetGlobel());
        m_Diamod.Text = Utility.NumberToStr(Me.GetCurrency());
    }

    private void ShowFace()
    {
        var face = m_BaseWndObject!.At("BottomLeft/Face");
        Faces.Show(face.At("HeadTexture").Need<Photo>(), Me.GetFaceID(), Me.GetUserID());
        var vipLevel = Me.GetVipLevel();
        face.SetText("VipLevel", vipLevel > 0 ? $"v{vipLevel}" : "");
    }

    /// <summary>
    /// Shows every second how much time is left to shoot. When the shooting begins, it loads the bullets of a player
    /// who entered before.
    /// </summary>
    private IEnumerable<Wait> ShowTimeLeft()
    {
        while (true)
        {
            var isOpen = Hunt.IsInActiveTime();
            if (isOpen && m_IsInConsumeTime)
            {
                m_IsInConsumeTime = false;
                Hunt.OnLoadHuntingData(isopenactive: false, isrefreshui: true);
            }
            m_Time.Node.Shown = isOpen;
            m_Time.Text = Hunt.GetLastTime();
            yield return Wait.Seconds(1);
        }
    }

    private void OnBackImagePress(bool isDown)
    {
        if (!isDown)
        {
            m_WasAiming = m_IsPress;
            StopAimingAndHideNeedle();
            return;
        }
        // Only one harpoon flies at a time.
        if (m_IsBulletAnim)
            return;
        if (Hunt.IsInConsumeTimeShowActiveTime())
            Tip("Quorvik_BulletEmpty2", TipSeconds);
        else if (Hunt.GetBulletNum() <= 0)
            Tip("Quorvik_BulletEmpty", TipSeconds);
        else
            m_HoldRoutine = RunningClient.Current.Stage.Schedule.After(HoldSeconds, m_BaseWndObject!, BeginAiming);
    }

    private void BeginAiming()
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.QuorvikPointe, bLoop: true);
        m_IsPress = true;
        m_Needle.Begin();
        ShowNeedle();
        m_PointerBG.Shown = true;
        Stage.Motions.Alpha(m_PointerBG, 0.5f, 1, HoldSeconds);
        Stage.Motions.Place(m_Gun, new(-2, 0, 0), new(2, 0, 0), 0.06f, new(Repeat: Repeat.Swing));
    }

    /// <summary>Stops aiming and hides the needle, unless it belongs to a harpoon that has been fired.</summary>
    private void StopAimingAndHideNeedle()
    {
        if (m_IsPress)
            m_PointerBG.Shown = false;
        StopAiming();
    }

    private void StopAiming()
    {
        m_HoldRoutine?.Stop();
        if (!m_IsPress)
            return;
        m_IsPress = false;
        GlobalAudioMgr.Instance.StopLoopAudio();
        Stage.Motions.Stop(m_Gun, MotionKind.Place);
        m_Gun.Place = Vector3.Zero;
    }

    private void ShowNeedle() =>
        m_Pointer.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, m_Needle.Angle * MathF.PI / 180);
}
