using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// The player is at a fish table. The hall decides about every fish, bullet and coin; this takes its words to whoever carries them out, and drives them all.
/// </summary>
public sealed partial class SceneLogic : ILogic, ICmdHandler
{
    /// <summary>As payments number the places, the fish rooms come first: up to this one.</summary>
    private const uint LastRoom = 3;

    private const float MostEmptySeconds = 3;

    private readonly Lifetime m_Life = new();
    private FishView? m_FishView;
    private float m_ClearSeconds;
    private bool m_RefreshScene;

    public SceneLogic() => Listen();

    public SceneLogicUI LogicUI { get; private set; } = null!;

    public SceneFishMgr FishMgr { get; } = new(new(PathManager.Instance.File, FishSetting.Instance, new Random((int)GlobalTimer.Instance.Ticks), LogMgr.Log));

    public SceneBulletMgr BulletMgr { get; } = new();

    public ScenePlayerMgr PlayerMgr { get; } = new();

    public SceneSkillMgr SkillMgr { get; } = new();

    public SceneEffectMgr EffectMgr { get; } = new();

    public LauncherEffectMgr LauncherEftMgr { get; } = new();

    public SceneChestMgr ChestMgr { get; } = new();

    public SceneBtnsMrg BtnsMgr { get; } = new();

    public ScenePriceGame ScenePriceGame { get; } = new();

    public SceneNewGuide NewGide { get; } = new();

    public SendGiftEff GiftEff { get; } = new();

    /// <summary>Steps of the start that still run.</summary>
    public int m_InitStartCount { get; private set; }

    public bool InitCompletion => m_InitStartCount == 0;

    /// <summary>A great school comes: the fish make way, and nobody shoots.</summary>
    public bool bClearScene => m_ClearSeconds > 0;

    public bool Init(ILogicUI logicUI, object? obj)
    {
        if (obj is not JoinRoomData jrd)
            return false;
        SceneObjMgr.Instance.SetShowType(ShowFlagType.SHOW_PING);
        LogicUI = (SceneLogicUI)logicUI;
        m_InitStartCount++;
        SceneRuntime.Init(this);
        m_FishView = new(FishMgr, RunningClient.Current.Stage.World, FishResManager.Instance.GetFishObj);

        ListenToState();

        // It takes no command yet, but hears of a lost link.
        NetServices.Instance.CmdHandler = this;
        RunningClient.Current.Stage.Schedule.Run(m_Life, MainInitProcedure(jrd));
        return true;
    }

    public void Update(float delta)
    {
        m_ClearSeconds -= delta;
        if (!InitCompletion)
            return;
        FishMgr.Update(delta);
        m_FishView!.Update(delta);
        BulletMgr.Update(delta);
        PlayerMgr.Update(delta);
        SkillMgr.Update(delta);
        EffectMgr.Update(Utility.Seen(delta));
        ChestMgr.Update(delta);
        ScenePriceGame.Update(delta);
        NewGide.Update(delta);
        GiftEff.Update(Utility.Seen(delta));
    }

    public void LateUpdate(float delta)
    {
    }

    public void Shutdown()
    {
        m_Life.End();
        GlobalHallUIMgr.Instance.CloseHead();
        GlobalHallUIMgr.Instance.CloseToUpgrade();
        m_FishView?.Shutdown();

        // What caught fish still owe and coins still carry is credited: that takes a seated player.
        FishMgr.Shutdown();
        EffectMgr.Shutdown();
        BulletMgr.Shutdown();
        PlayerMgr.Shutdown();
        SkillMgr.Shutdown();
        ChestMgr.Shutdown();
        BtnsMgr.Shutdown();
        ScenePriceGame.ShutDown();
        NewGide.ShutDown();
        GiftEff.ShutDown();
        GlobalEffectMgr.Instance.Clear();
        SceneRuntime.Shutdown();
        PlayerRole.Instance.OnUserLeaveTable();
        // He may have been taken out of it, or logged off.
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
    }

    public void Resume(object? obj)
    {
        var me = PlayerRole.Instance.RoleMe;
        // He was on his way into a contest, and the answer was lost.
        if (obj is JoinRoomData seat && seat.IsSound() && seat.RoomID != me.GetTableTypeID())
        {
            me.SetTableTypeID(seat.RoomID);
            ChangeTable(seat);
        }
        ResetScene(obj, bFirst: false);
    }

    /// <summary>Builds the table anew around the player: at the start, and when he is back after a lost link.</summary>
    public void ResetScene(object? obj, bool bFirst)
    {
        NetServices.Instance.CmdHandler = this;
        if (obj is not JoinRoomData jrd)
            return;
        ResetPlayerData(jrd, bFirst);
        if (!bFirst)
            RefreshScene(false);
    }

    /// <summary>Seats the player, and nobody else yet.</summary>
    public void ResetPlayerData(JoinRoomData jrd, bool bFirst)
    {
        if (!jrd.IsSound())
            return;

        SceneObjMgr.Instance.SwapBackgroundImage(jrd.BackgroundImage);
        if (bFirst || SceneRuntime.BackgroundIndex != jrd.BackgroundImage)
        {
            EffectMgr.ClearBackEffect();
            EffectMgr.LoadBackEffect(jrd.BackgroundImage);
        }
        SceneRuntime.Inversion = jrd.Seat > 1;
        SceneRuntime.BackgroundIndex = jrd.BackgroundImage;
        PlayerMgr.MyClientSeat = SceneRuntime.ServerToClientSeat(jrd.Seat);
        PlayerMgr.ClearAllPlayer();

        var me = PlayerRole.Instance.RoleMe;
        me.SetSeat(jrd.Seat);
        var player = new PlayerExtraData();
        var data = player.playerData;
        (data.ID, data.Name, data.Level) = (me.GetUserID(), me.GetNickName(), (byte)Math.Min(me.GetLevel(), byte.MaxValue));
        (data.ImgCrc, data.GoldNum) = (me.GetFaceID(), (int)Math.Min(me.GetGlobel(), int.MaxValue));
        SceneRuntime.CheckLauncherValid(jrd.LauncherType, out var launcherType, out var valid);
        PlayerMgr.PlayerJoin(player, PlayerMgr.MyClientSeat, jrd.RateIndex, launcherType, valid);
        PlayerMgr.UpdateEnergy(jrd.Energy);
    }

    /// <summary>Drops all that the server will tell anew: after a stall it is asked to, after a lost link it does so by itself.</summary>
    public void RefreshScene(bool bSendResetCmd)
    {
        PlayerMgr.ClearPlayer();
        FishMgr.ClearAllFish(FishEnd.Refresh);
        BulletMgr.ClearAllBullet();
        EffectMgr.Clear();
        LogicUI.Treasures.OnReset();

        // One answer is enough: it tells the whole table.
        var isAwaited = m_RefreshScene;
        m_RefreshScene = true;
        if (bSendResetCmd && !isAwaited)
            PlayerRole.Instance.RoleInfo.ResetSceneInfo();
        else if (!bSendResetCmd)
            RunningClient.Current.Stage.Schedule.Run(m_Life, AskWhereItIsEmpty());
    }

    /// <summary>A hall may have told the player's state before it told of his table: the sea would stay empty.</summary>
    private IEnumerable<Wait> AskWhereItIsEmpty()
    {
        yield return Wait.Seconds(MostEmptySeconds);
        if (m_RefreshScene)
            PlayerRole.Instance.RoleInfo.ResetSceneInfo();
    }

    /// <summary>The hall seats the player at another table. What he saw of the old one is gone, and the new one tells all of itself.</summary>
    public void ChangeTable(JoinRoomData jrd)
    {
        FishMgr.ClearAllFish(FishEnd.Refresh);
        BulletMgr.ClearAllBullet();
        EffectMgr.Clear();
        PlayerRole.Instance.TableManager.ClearTableInfo();
        ResetPlayerData(jrd, bFirst: false);
        ScenePriceGame.SetRoomID(jrd);
    }

    public void SetClearScene()
    {
        LogicUI.ShowClearSceneMsg();
        m_ClearSeconds = ConstValue.CLEAR_TIME;
    }

    /// <summary>A catch is decided, and its gold reckoned.</summary>
    public void CatchFish(CatchedData cd)
    {
        PlayerRole.Instance.HandeCatchFishData(cd);
        CatchSounds.Play(cd);
        LogicUI.ShowWonderfulUI(cd);
    }

    /// <summary>The player wants to go: out of a contest only after a question.</summary>
    /// <param name="obj">For the lobby.</param>
    public void AskToLeave(object? obj)
    {
        if (PlayerRole.Instance.RoleMe.GetMonthID() is not 0 and var contest)
            GlobalHallUIMgr.Instance.ShowMatchMsgBox(StringTable.Instance.GetString("Match_Leave_Warning"), contest, MatchMsgBoxType.Match_Leave);
        else
            BackToHall(obj);
    }

    /// <summary>Leaves the table.</summary>
    /// <param name="obj">For the lobby.</param>
    public void BackToHall(object? obj)
    {
        LogMgr.Log("BackToHall:  ");
        if (ServerSetting.Instance.IsUserOldServer)
        {
            LogicManager.Instance.LogOff();
            return;
        }
        Destination.Instance.GiveUp();
        Send(NetCmdType.CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        PlayerRole.Instance.RoleGameData.OnHandleRoleLeaveTable();
        LogicManager.Instance.Back(obj);
        if (GlobalHallUIMgr.Instance.payPositionId <= LastRoom)
            GlobalHallUIMgr.Instance.payPositionId = GlobalHallUIMgr.LobbyPosition;
    }

    public void SubStartCount()
    {
        if (--m_InitStartCount != 0)
            return;
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        LogicManager.Instance.InitCompletion();
        TutorialManager.Instance.curScene = ETutorialScene.Game;
    }
}
