using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Scene;

/// <summary>
/// Connects the fish rooms with the rest of the client: leaving a room, relief gold, and newly unlocked rates.
/// </summary>
internal sealed class RoomFeature : IFeature
{
    private const float LongestWaitForLobby = 20;

    private readonly HongBaoHelpWnd m_PacketHelp = new();

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.LeaveRoom = static () => IfInRoom(static scene => scene.BackToHall(null));
        windows.AskToLeaveRoom = static () => IfInRoom(static scene => scene.AskToLeave(null));
        windows.ShowMatchRankWnd = static () => IfInRoom(static scene => scene.LogicUI.ShowMatchRankWnd());
        windows.ShowHongBaoHelpWnd = () => m_PacketHelp.OpenUI(OpenUIStyle.ScaleFade);
        windows.Answers.On(BeneFit_Msg_6, static _ => new MessageRule(Layout: 0, IsSilent: true));
        windows.Answers.On(UnLocRoomToOthers, _ => MessageRule.Always(LeaveForHigherRoom));
        news.Hear<tagRoleProtectEvent>(OnBenefit);
        news.Hear<tagRoleLevelChangeEvent>(OnLevelChange);
        news.Hear<tagRoleRateValueChangeEvent>(e => ShowNewRate(windows, e.RateIndex));

        void LeaveForHigherRoom() => RunningClient.Current.StartInnerCoroutine(GoToHigherRoom(windows));

        void OnLevelChange(tagRoleLevelChangeEvent e)
        {
            // A reward that lends a cannon is shown in the window, too; 0 shows none.
            var lends = SceneNewGuide.LentBy(e.RewardID) is not null;
            windows.ShowToUpgrade(e.NowLevel, seconds: 3, rewardId: lends ? e.RewardID : (ushort)0);
        }
    }

    /// <summary>Tells the player that he has received relief gold, and how often he can still get it today.</summary>
    private static void OnBenefit(tagRoleProtectEvent e)
    {
        Me.BenefitTime = SystemTime.Instance.GetSystemTimeTotalSecond();
        Me.BeneFitCount++;

        var vip = PlayerRole.Instance.RoleVip;
        var left = Math.Max(0, (int)vip.AddAlmsSum() - Me.BeneFitCount);
        var gold = Utility.NumberToStr(vip.AlmsGold());
        var text = StringTable.Instance.GetString("BenefitFetch", left, gold);
        Ask(text, BeneFit_Msg_6);
    }

    private static bool IfInRoom(Action<SceneLogic> leave)
    {
        if (SceneRuntime.SceneLogic is not { } scene)
            return false;
        leave(scene);
        return true;
    }

    private static void Ask(string text, MssageType kind) => GlobalEffectMgr.Instance.ShowMessageBox(text, kind, 0, 0);

    private static void ShowNewRate(GlobalHallUIMgr windows, byte rateIndex)
    {
        if (SceneRuntime.SceneLogic is not { } scene)
        {
            windows.Tip("join_room_unlock_sussess", 2.5f);
            return;
        }
        scene.LogicUI.UpdateUnLockDataInfo();
        scene.ChangeDestRate(rateIndex);
        var rates = BulletSetting.Instance;
        if (rateIndex < rates.RateReward.Length)
            scene.LogicUI.UpdateUnLockRateReward(rates.RateReward[rateIndex]);
        else
            StrayIds.Instance.Tell("bullet rate", rateIndex);

        OfferHigherRoom(rateIndex);
    }

    /// <summary>
    /// Asks a player who has unlocked the highest rate of the first room whether he wants to go to the next room.
    /// </summary>
    private static void OfferHigherRoom(byte rateIndex)
    {
        const byte firstRoom = 0;
        if (Me.GetTableTypeID() != firstRoom)
            return;

        if (!FishConfig.Instance.m_TableInfo.m_TableConfig.TryGetValue(firstRoom, out var table))
            return;

        var highestIndex = table.MaxRate;
        if (rateIndex < highestIndex)
            return;

        var rates = BulletSetting.Instance.BulletRate;
        if (highestIndex >= rates.Length)
            return;

        var question = StringTable.Instance.GetString("UnLockMaxBulletRate2", rates[highestIndex]);
        Ask(question, UnLocRoomToOthers);
    }

    /// <summary>
    /// Leaves the room, and enters the next higher one as soon as the lobby is ready. The loading screen disappears
    /// even if that fails.
    /// </summary>
    private static IEnumerable<Wait> GoToHigherRoom(GlobalHallUIMgr windows)
    {
        const byte higherRoom = 1;
        windows.ShowLoadingUIWithBg();
        try
        {
            SceneRuntime.SceneLogic?.BackToHall(null);
            var since = Utility.GetTickCount();
            yield return Wait.Seconds(2);
            yield return Wait.Until(() => HallRunTimeInfo.Instance.IsReady || IsTooLate(since));
            if (HallRunTimeInfo.Instance.IsReady)
                HallRunTimeInfo.Instance.Login?.JoinRoom(higherRoom);
        }
        finally
        {
            windows.ShutDownLoadingUIWithBg();
        }

        static bool IsTooLate(uint since) => Utility.TickSpan(since) > LongestWaitForLobby;
    }
}
