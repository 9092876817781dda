using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// The client's state while the player is at a fish table. The hall decides about every fish, bullet and coin; this
/// class passes its commands on to the managers below, and updates them each frame.
/// </summary>
public sealed partial class SceneLogic : ILogic, ICmdHandler
{
    /// <summary>
    /// The highest <see cref="GlobalHallUIMgr.payPositionId"/> of an ordinary fish room. Contest rooms, the other games
    /// and the lobby have higher ones.
    /// </summary>
    private const uint LastOrdinaryRoom = 3;

    private const float MostEmptySeconds = 3;

    private readonly Lifetime m_Life = new();
    private FishView? m_FishView;

    /// <summary>Seconds for which the fish still leave to make room for a formation; 0 or less if they don't.</summary>
    private float m_ClearSeconds;

    /// <summary>
    /// True from a refresh until the hall has sent the player's record again. Commands about the table are ignored in
    /// the meantime.
    /// </summary>
    private bool m_IsRefreshAwaited;

    public SceneLogic() => ListenToCommands();

    public SceneLogicUI LogicUI { get; private set; } = null!;

    public SceneFishMgr FishMgr { get; } = new(NewTank());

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

    /// <summary>Number of start-up steps that are still running. The room is ready at 0.</summary>
    public int m_InitStartCount { get; private set; }

    public bool InitCompletion => m_InitStartCount == 0;

    /// <summary>True while the fish leave to make room for a formation. Nobody can shoot during that time.</summary>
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

        // The handler accepts no commands until the room has loaded, but it has to know if the connection is lost.
        NetServices.Instance.CmdHandler = this;
        RunningClient.Current.Stage.Schedule.Run(m_Life, MainInitProcedure(jrd));
        return true;
    }

    public void Update(float delta)
    {
        m_ClearSeconds -= delta;
        if (!InitCompletion)
            return;

        // Effects don't skip ahead after a slow frame.
        var effectDelta = Utility.Seen(delta);
        FishMgr.Update(delta);
        m_FishView!.Update(delta);
        BulletMgr.Update(delta);
        PlayerMgr.Update(delta);
        SkillMgr.Update(delta);
        EffectMgr.Update(effectDelta);
        ChestMgr.Update(delta);
        ScenePriceGame.Update(delta);
        NewGide.Update(delta);
        GiftEff.Update(effectDelta);
    }

    public void LateUpdate(float delta) { }

    public void Shutdown()
    {
        m_Life.End();
        GlobalHallUIMgr.Instance.CloseHead();
        GlobalHallUIMgr.Instance.CloseToUpgrade();
        m_FishView?.Shutdown();

        // These two come first: they credit the gold that caught fish and flying coins still hold, and that needs a
        // seated player.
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
        // The lobby's music starts here, since the player may also have been removed from the table, or have logged
        // off.
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
    }

    public void Resume(object? obj)
    {
        var me = PlayerRole.Instance.RoleMe;
        if (obj is JoinRoomData seat && HasChanged(seat))
        {
            me.SetTableTypeID(seat.RoomID);
            ChangeTable(seat);
        }
        ResetScene(obj, bFirst: false);

        // The table has changed if the player was moving to a contest and the hall's reply was lost.
        bool HasChanged(JoinRoomData table) => table.IsSound() && table.RoomID != me.GetTableTypeID();
    }

    /// <summary>Sets up the table when the room opens, and again after a reconnect.</summary>
    public void ResetScene(object? obj, bool bFirst)
    {
        NetServices.Instance.CmdHandler = this;
        if (obj is not JoinRoomData jrd)
            return;
        ResetPlayerData(jrd, bFirst);
        if (!bFirst)
            RefreshScene(false);
    }

    /// <summary>Clears all seats and seats the player himself. The hall's commands seat the others.</summary>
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
        var isOnFarSide = jrd.Seat > 1;
        SceneRuntime.Inversion = isOnFarSide;
        SceneRuntime.BackgroundIndex = jrd.BackgroundImage;
        PlayerMgr.MyClientSeat = SceneRuntime.ServerToClientSeat(jrd.Seat);
        PlayerMgr.ClearAllPlayer();

        var me = PlayerRole.Instance.RoleMe;
        me.SetSeat(jrd.Seat);
        var player = new PlayerExtraData();
        var data = player.playerData;
        data.ID = me.GetUserID();
        data.Name = me.GetNickName();
        data.Level = (byte)Math.Min(me.GetLevel(), byte.MaxValue);
        data.ImgCrc = me.GetFaceID();
        data.GoldNum = (int)Math.Min(me.GetGlobel(), int.MaxValue);
        SceneRuntime.CheckLauncherValid(jrd.LauncherType, out var launcherType, out var valid);
        PlayerMgr.PlayerJoin(player, PlayerMgr.MyClientSeat, jrd.RateIndex, launcherType, valid);
        PlayerMgr.UpdateEnergy(jrd.Energy);
    }

    /// <summary>Clears everything on the table that the hall sends again.</summary>
    /// <param name="bSendResetCmd">True to ask the hall for it, as when the client has been suspended for a while;
    /// false after a reconnect, when the hall sends it by itself.</param>
    public void RefreshScene(bool bSendResetCmd)
    {
        PlayerMgr.ClearPlayer();
        FishMgr.ClearAllFish(FishEnd.Refresh);
        BulletMgr.ClearAllBullet();
        EffectMgr.Clear();
        LogicUI.Treasures.OnReset();

        var wasAwaited = m_IsRefreshAwaited;
        m_IsRefreshAwaited = true;
        if (!bSendResetCmd)
        {
            RunningClient.Current.Stage.Schedule.Run(m_Life, AskIfNothingComes());
            return;
        }

        // Asks only once: a reply that is still expected covers the whole table.
        if (!wasAwaited)
            PlayerRole.Instance.RoleInfo.ResetSceneInfo();
    }

    private static FishTank NewTank()
    {
        var chance = new Random((int)GlobalTimer.Instance.Ticks);
        return new(PathManager.Instance.File, FishSetting.Instance, chance, LogMgr.Log);
    }

    /// <summary>
    /// Asks the hall for the whole table if the player's record hasn't come a few seconds after a reconnect. The hall
    /// may have sent it before it told the client which table to restore. Without the record the client ignores all
    /// commands about the table, and the sea would stay empty.
    /// </summary>
    private IEnumerable<Wait> AskIfNothingComes()
    {
        yield return Wait.Seconds(MostEmptySeconds);
        if (m_IsRefreshAwaited)
            PlayerRole.Instance.RoleInfo.ResetSceneInfo();
    }

    /// <summary>
    /// Moves the player to another table, as the hall has decided. Clears the old one; the hall sends everything about
    /// the new one.
    /// </summary>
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

    /// <summary>
    /// Handles a catch whose gold has been computed: updates the player's state, plays the sound, and announces a great
    /// catch.
    /// </summary>
    public void CatchFish(CatchedData cd)
    {
        PlayerRole.Instance.HandeCatchFishData(cd);
        CatchSounds.Play(cd);
        LogicUI.ShowWonderfulUI(cd);
    }

    /// <summary>Leaves the table. In a contest the player is asked first.</summary>
    /// <param name="obj">Passed on to the lobby.</param>
    public void AskToLeave(object? obj)
    {
        var contest = PlayerRole.Instance.RoleMe.GetMonthID();
        if (contest == 0)
        {
            BackToHall(obj);
            return;
        }

        var warning = StringTable.Instance.GetString("Match_Leave_Warning");
        GlobalHallUIMgr.Instance.ShowMatchMsgBox(warning, contest, MatchMsgBoxType.Match_Leave);
    }

    /// <summary>Leaves the table and returns to the lobby.</summary>
    /// <param name="obj">Passed on to the lobby.</param>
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
        // In an ordinary fish room, the position that payments report is the room's number.
        var wasInOrdinaryRoom = GlobalHallUIMgr.Instance.payPositionId <= LastOrdinaryRoom;
        if (wasInOrdinaryRoom)
            GlobalHallUIMgr.Instance.payPositionId = GlobalHallUIMgr.LobbyPosition;
    }
}
