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
        windows.Answers.On(BeneFit_Msg_6, static _ => new(0, IsSilent: true));
        windows.Answers.On(UnLocRoomToOthers, _ =>
            MessageRule.Always(() => RunningClient.Current.StartInnerCoroutine(GoToHigherRoom(windows)))
        );

        news.Hear<tagRoleProtectEvent>(static _ =>
        {
            Me.BenefitTime = SystemTime.Instance.GetSystemTimeTotalSecond();
            Me.BeneFitCount++;
            var left = Math.Max(0, (int)PlayerRole.Instance.RoleVip.AddAlmsSum() - Me.BeneFitCount);
            Ask(
                StringTable.Instance.GetString(
                    "BenefitFetch",
                    left,
                    Utility.NumberToStr(PlayerRole.Instance.RoleVip.AlmsGold())
                ),
                BeneFit_Msg_6
            );
        });
        news.Hear<tagRoleLevelChangeEvent>(e =>
            windows.ShowToUpgrade(e.NowLevel, 3, SceneNewGuide.LentBy(e.RewardID) is null ? (ushort)0 : e.RewardID)
        );
        news.Hear<tagRoleRateValueChangeEvent>(e => ShowNewRate(windows, e.RateIndex));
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

        // A player who has unlocked the highest rate of the first room is asked whether he wants to go to the next
        // room.
        var room = Me.GetTableTypeID();
        if (
            room != 0
            || !FishConfig.Instance.m_TableInfo.m_TableConfig.TryGetValue(room, out var table)
            || rateIndex < table.MaxRate
        )
            return;
        if (table.MaxRate < rates.BulletRate.Length)
            Ask(
                StringTable.Instance.GetString("UnLockMaxBulletRate2", rates.BulletRate[table.MaxRate]),
                UnLocRoomToOthers
            );
    }

    /// <summary>
    /// Leaves the room, and enters the next higher one as soon as the lobby is ready. The loading screen disappears
    /// even if that fails.
    /// </summary>
    private static IEnumerable<Wait> GoToHigherRoom(GlobalHallUIMgr windows)
    {
        windows.ShowLoadingUIWithBg();
        try
        {
            SceneRuntime.SceneLogic?.BackToHall(null);
            var since = Utility.GetTickCount();
            yield return Wait.Seconds(2);
            yield return Wait.Until(() =>
                HallRunTimeInfo.Instance.IsReady || Utility.TickSpan(since) > LongestWaitForLobby
            );
            if (HallRunTimeInfo.Instance.IsReady)
                HallRunTimeInfo.Instance.Login?.JoinRoom(1);
        }
        finally
        {
            windows.ShutDownLoadingUIWithBg();
        }
    }
}
