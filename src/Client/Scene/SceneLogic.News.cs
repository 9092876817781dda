using Dorvane.Client.Player;
using Dorvane.Client.Shop;

namespace Dorvane.Client.Scene;

/// <summary>Updates the table's display when the state of the player, or of others at the table, changes.</summary>
public sealed partial class SceneLogic
{
    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private void ListenToState()
    {
        // The player himself.
        Hear<tagRoleChangeEvent>(OnRoleChange);
        Hear<GoldBought>(static _ => CoinFlight.To(SeatPlaces.GoldIcon(SceneRuntime.MyClientSeat)));
        Hear<DiamondsGained>(_ => LogicUI.ShowUnLockDataInfo());
        Hear<tagRoleVipChangeEvent>(OnVipChange);
        Hear<tagItemChangeEvent>(_ => LogicUI.GetSkillBar.UpdateData());
        Hear<tagLauncherDataChangeEvent>(_ => PlayerMgr.UpdateMyLauncherChange());

        // All players at the table. A player's gold may arrive before or after the command that seats him, so it is
        // also shown when he is added.
        Hear<tagTableAddEvent>(e => PlayerMgr.UpdatePlayerGold(e.dwUserID));
        Hear<tagTableChangeEvent>(OnTableChange);
        Hear<tagGameRateChangeEvent>(OnRateChange);
        Hear<tagCharmRewardOnce>(ShowGift);
        Hear<tagMonthAddEvent>(OnContestJoined);
        Hear<tagMonthChangeEvent>(OnContestChange);

        // Chests.
        Hear<tagChestActionEvent>(ChestMgr.ShowChestWindow);
        Hear<tagChestEndEvent>(_ => ChestMgr.HideChestWindow());
        Hear<tagChestRewardEvent>(OnBoxOpened);
        Hear<tagChestResetEvent>(_ => ChestMgr.OnReset());

        // The lottery and the room's red packet.
        Hear<tagLotteryResultEvent>(OnLotteryResult);
        Hear<RoomLotteryTaken>(e => LogicUI.Treasures.LotteryDrawAnim.ShowLottertDraw(e.Reward));
        Hear<RoomLotteryDrawn>(_ => PlayerMgr.MySelf?.Launcher.ShowMedals());
        Hear<tagLotteryScoreChangeEvent>(_ => LogicUI.UpdateLotteryInfo());
        Hear<tagTableLotteryUIChangeEvent>(OnLotteryState);
    }

    private void Hear<T>(Action<T> listener)
        where T : class => News.Instance.Hear(m_Life, listener);

    /// <summary>
    /// Shows the player's current gold. Outside contests, this event follows each of his shots and catches, since both
    /// change it.
    /// </summary>
    private void OnRoleChange(tagRoleChangeEvent e)
    {
        PlayerMgr.UpdatePlayerGold(Me.GetUserID());
        LogicUI.UpdateUnLockDataInfo();
    }

    private void OnVipChange(tagRoleVipChangeEvent e)
    {
        LogicUI.UpdateLockedSkillSate();
        LogicUI.UpdateAutoSkillSate();
        LogicUI.UpdateViolentSkillSate();
        LogicUI.UpdateSkillState();
    }

    private void OnTableChange(tagTableChangeEvent e)
    {
        PlayerMgr.UpdatePlayerGold(e.dwUserID);
        PlayerMgr.UpdateVipLevelData(e.dwUserID);
    }

    private void OnRateChange(tagGameRateChangeEvent e)
    {
        if (e.UserID == Me.GetUserID())
            LogicUI.GetSkillBar.UpdateData();
    }

    private void OnContestJoined(tagMonthAddEvent e)
    {
        if (e.dwUserID == Me.GetUserID())
        {
            GlobalHallUIMgr.Instance.ShowHead(HeadStatue.Head_Contest);
            LogicUI.HideLeftBtn();
        }

        LogicUI.DestroyLottertDraw();
        PlayerMgr.UpdatePlayerGold(e.dwUserID);
        PlayerMgr.SetMatchGoldBg(e.dwUserID);
    }

    private void OnContestChange(tagMonthChangeEvent e)
    {
        if (e.dwUserID == Me.GetUserID())
            GlobalHallUIMgr.Instance.ShowHead(HeadStatue.Head_Contest);
        PlayerMgr.UpdatePlayerGold(e.dwUserID);
    }

    private void OnBoxOpened(tagChestRewardEvent e)
    {
        var box = e.ChestOnceStates;
        ChestMgr.OnOpenBox(isImmediate: false, box.Index, box.RewardID, box.RewardOnlyID, isChosen: true);
    }

    private void OnLotteryResult(tagLotteryResultEvent e)
    {
        LogicUI.Treasures.ShowLotteryResult(e);
        LogicUI.UpdateLotteryInfo();
    }

    private void OnLotteryState(tagTableLotteryUIChangeEvent e)
    {
        if (e.UserID != Me.GetUserID())
            PlayerMgr.ShowLotteryState(e.UserID, e.IsOpen);
    }

    /// <summary>
    /// Shows a gift that flies from the sender's seat to the receiver's. Ignored unless both are at this table.
    /// </summary>
    private void ShowGift(tagCharmRewardOnce e)
    {
        if (Me.RoleInfo is null)
            return;

        var source = FindAtTable(e.SrcUserID);
        var target = FindAtTable(e.DestUserID);
        if (source is null || target is null)
            return;

        if (source == Me)
            GlobalHallUIMgr.Instance.CloseNameCardUI();
        LogicUI.ShowGiftEff(ClientSeat(source), ClientSeat(target), e.CharmIndex);
    }

    private static RoleBase? FindAtTable(uint userID) =>
        userID == Me.GetUserID() ? Me : PlayerRole.Instance.TableManager.GetTableRole(userID);

    private static byte ClientSeat(RoleBase role) => SceneRuntime.ServerToClientSeat(role.GetSeat());
}
