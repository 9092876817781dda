using Dorvane.Client.Player;
using Dorvane.Client.Shop;

namespace Dorvane.Client.Scene;

/// <summary>Updates the table's display when the state of the player, or of others at the table, changes.</summary>
public sealed partial class SceneLogic
{
    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private void ListenToState()
    {
        // Shows the player's current gold. Outside contests, this event follows each of his shots and catches, since
        // both change it.
        Hear<tagRoleChangeEvent>(_ =>
        {
            PlayerMgr.UpdatePlayerGold(Me.GetUserID());
            LogicUI.UpdateUnLockDataInfo();
        });
        Hear<GoldBought>(static _ => CoinFlight.To(SeatPlaces.GoldIcon(SceneRuntime.MyClientSeat)));
        Hear<DiamondsGained>(_ => LogicUI.ShowUnLockDataInfo());
        // A player's gold may arrive before or after the command that seats him, so it is shown here, too.
        Hear<tagTableAddEvent>(e => PlayerMgr.UpdatePlayerGold(e.dwUserID));
        Hear<tagTableChangeEvent>(e =>
        {
            PlayerMgr.UpdatePlayerGold(e.dwUserID);
            PlayerMgr.UpdateVipLevelData(e.dwUserID);
        });
        Hear<tagRoleVipChangeEvent>(_ =>
        {
            LogicUI.UpdateLockedSkillSate();
            LogicUI.UpdateAutoSkillSate();
            LogicUI.UpdateViolentSkillSate();
            LogicUI.UpdateSkillState();
        });
        Hear<tagGameRateChangeEvent>(e =>
        {
            if (e.UserID == Me.GetUserID())
                LogicUI.GetSkillBar.UpdateData();
        });
        Hear<tagItemChangeEvent>(_ => LogicUI.GetSkillBar.UpdateData());
        Hear<tagLauncherDataChangeEvent>(_ => PlayerMgr.UpdateMyLauncherChange());
        Hear<tagCharmRewardOnce>(ShowGift);

        Hear<tagMonthAddEvent>(e =>
        {
            if (e.dwUserID == Me.GetUserID())
            {
                GlobalHallUIMgr.Instance.ShowHead(HeadStatue.Head_Contest);
                LogicUI.HideLeftBtn();
            }
            LogicUI.DestroyLottertDraw();
            PlayerMgr.UpdatePlayerGold(e.dwUserID);
            PlayerMgr.SetMatchGoldBg(e.dwUserID);
        });
        Hear<tagMonthChangeEvent>(e =>
        {
            if (e.dwUserID == Me.GetUserID())
                GlobalHallUIMgr.Instance.ShowHead(HeadStatue.Head_Contest);
            PlayerMgr.UpdatePlayerGold(e.dwUserID);
        });

        Hear<tagChestActionEvent>(ChestMgr.ShowChestWindow);
        Hear<tagChestEndEvent>(_ => ChestMgr.HideChestWindow());
        Hear<tagChestRewardEvent>(e =>
        {
            var box = e.ChestOnceStates;
            ChestMgr.OnOpenBox(false, box.Index, box.RewardID, box.RewardOnlyID, true);
        });
        Hear<tagChestResetEvent>(_ => ChestMgr.OnReset());

        Hear<tagLotteryResultEvent>(e =>
        {
            LogicUI.Treasures.ShowLotteryResult(e);
            LogicUI.UpdateLotteryInfo();
        });
        Hear<RoomLotteryTaken>(e => LogicUI.Treasures.LotteryDrawAnim.ShowLottertDraw(e.Reward));
        Hear<RoomLotteryDrawn>(_ => PlayerMgr.MySelf?.Launcher.ShowMedals());
        Hear<tagLotteryScoreChangeEvent>(_ => LogicUI.UpdateLotteryInfo());
        Hear<tagTableLotteryUIChangeEvent>(e =>
        {
            if (e.UserID != Me.GetUserID())
                PlayerMgr.ShowLotteryState(e.UserID, e.IsOpen);
        });
    }

    private void Hear<T>(Action<T> listener)
        where T : class => News.Instance.Hear(m_Life, listener);

    /// <summary>
    /// Shows a gift that flies from the sender's seat to the receiver's. Ignored unless both are at this table.
    /// </summary>
    private void ShowGift(tagCharmRewardOnce e)
    {
        if (
            Me.RoleInfo is null
            || FindAtTable(e.SrcUserID) is not { } source
            || FindAtTable(e.DestUserID) is not { } target
        )
            return;
        if (source == Me)
            GlobalHallUIMgr.Instance.CloseNameCardUI();
        LogicUI.ShowGiftEff(ClientSeat(source), ClientSeat(target), e.CharmIndex);
    }

    private static RoleBase? FindAtTable(uint userID) =>
        userID == Me.GetUserID() ? Me : PlayerRole.Instance.TableManager.GetTableRole(userID);

    private static byte ClientSeat(RoleBase role) => SceneRuntime.ServerToClientSeat(role.GetSeat());
}
