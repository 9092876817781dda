/*
 * Keeps the displays of the player's own gold, VIP state, month card, cannons and bullet rate
 * current. OwnPlayer lists the handlers, and the longer ones are methods of their own. Much of the
 * work is fanning one change out to the lobby, shop, scene and windows, whichever exist at the
 * moment. MET_Role_Protect also changes state: it records the time and count of the benefit on Me.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Client.Shop;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

public static partial class MsgEventHandle
{
    private static Row[] OwnPlayer =>
    [
        On(MET_Role_Change, ShowOwnPlayer),
        On(MET_Role_Protect, static () =>
        {
            // Time and count are updated before the remainder is computed, so this benefit is
            // already included. With an allowance of 3 and a count going from 1 to 2, the player
            // is told that 1 is left; a count above the allowance gives 0.
            Me.BenefitTime = SystemTime.Instance.GetSystemTimeTotalSecond();
            Me.BeneFitCount++;
            var left = Math.Max(0, (int)Player.RoleVip.AddAlmsSum() - Me.BeneFitCount);
            Ask(GetString("BenefitFetch", left), MssageType.BeneFit_Msg_6);
        }),
        On(MET_Role_MonthCardChange, ShowMonthCard),
        On<tagRoleMonthCardRewardEvent>(MET_MonthCard_GetReward, static e =>
        {
            ShowMonthCard();
            // A failure is reported by its message. A success shows the card's daily reward, or
            // nothing if the card's ID is not in the configuration.
            if (!e.Result)
                Tell(UserOperateMessage.UOM_Role_MonthCardReward_Failed);
            else if (FishConfig.Instance.m_MonthCardConfig.MonthCardMap.TryGetValue(Me.GetMonthCardID(), out var card))
                ShowReward(card.OnceDayRewardID);
        }),
        On<tagRoleRateValueChangeEvent>(MET_Role_RateChange, static e => ShowNewRate(e.RateIndex)),
        On(MET_Role_VipChange, static () =>
        {
            SceneUI?.UpdateLockedSkillSate();
            SceneUI?.UpdateAutoSkillSate();
            SceneUI?.UpdateViolentSkillSate();
            SceneUI?.UpdateSkillState();
            Shop?.ShopUI.UpdateKnapsackLauncherDate();
            Windows.UpdateVipPayProgressInfo();
            Windows.UpdateExperienceDate();
        }),
        On(MET_BindPhone_Reset, static () => LogMgr.Log("接收到重新绑定手机的事件")),
        On<tagEntityBindPhoneEvent>(MET_Entity_BindPhone, static e => Bus.Call_onBindPhoneSucess(e.Result, e.IsFirst, e.EventType)),
        On(MET_Title_Change, static () => Lobby?.UpdateUserTitle()),
        On(MET_GameData_Change, static () =>
        {
            Lobby?.UpdatePlayerGameDate();
            Windows.ShareSetConsumeReward(false);
        }),
        On<tagGameRateChangeEvent>(MET_Game_RateChange, static e =>
        {
            // The skill bar shows only this player's data, so other players' rate changes are
            // ignored.
            if (e.UserID == Me.GetUserID())
                SceneUI?.GetSkillBar?.UpdateData();
        }),
        On(MET_Launcher_DataChange, static () =>
        {
            Shop?.DaPaoShop.UpdateDaPaoDate();
            Shop?.ShopUI.UpdateKnapsackLauncherDate();
            ScenePlayers?.UpdateMyLauncherChange();
        }),
    ];

    /// <summary>Runs for every shot and every catch.</summary>
    private static void ShowOwnPlayer()
    {
        var userID = Me.GetUserID();
        ScenePlayers?.UpdatePlayerGold(userID);
        SceneUI?.UpdateUnLockDataInfo();
        if (Lobby is { } lobby)
        {
            lobby.UpdateUserGold();
            lobby.UpdateFinishAchievementData();
            lobby.UpdateMyAchievemetnData();
            lobby.UpDateInfomationUserInfContent();
        }
        Shop?.ShopLogicMgr.UpdateUserGold();

        var windows = Windows;
        // The card table and the two games below are updated only while their own flags are set.
        // This method runs often, so work added here should stay cheap.
        if (windows.IsBrollaRunning)
        {
            windows.SetBrollaMyGold();
            windows.SetBrollaWeagerBtn();
        }
        if (windows.GetWendrelMgr)
            windows.WendrelSetPlayerGold();
        if (windows.GetCarLogicMgr)
        {
            windows.SetCarPlayerGold();
            windows.SetCarBetBtn();
        }
        windows.UpdateExperienceDate();
        windows.UpdateCardsInfoDate(userID);
        windows.UpdateVipPayProgressInfo();
        windows.UpdateUserGold();
        // Comes last, so that listeners run after the windows above have been updated.
        Bus.Call_RoleChangeHandle();
    }

    private static void ShowMonthCard()
    {
        Windows.UpdateMonthCardData();
        // The effect that a bought month card starts in the lobby ends with the next change of the
        // card or an answer to a reward request.
        Lobby?.HideMonthCardEft();
    }

    private static void ShowNewRate(byte rateIndex)
    {
        // Without a table scene there is no cannon to adjust, so a tip and the role change event
        // are enough.
        if (Scene is null)
        {
            Tip("join_room_unlock_sussess", 2.5f);
            Bus.Call_RoleChangeHandle();
            return;
        }
        SceneUI?.UpdateUnLockDataInfo();
        SceneLogic?.ChangeDestRate(rateIndex);
        var rates = BulletSetting.Instance;
        // The index comes with the event and may lie beyond the reward table; such a rate is
        // reported instead of read.
        if (rateIndex < rates.RateReward.Length)
            SceneUI?.UpdateUnLockRateReward(rates.RateReward[rateIndex]);
        else
            StrayIds.Instance.Tell("bullet rate", rateIndex);

        // Who outgrows the first room is shown the way to the next.
        var room = Me.GetTableTypeID();
        // MaxRate is an index like rateIndex, not a multiplier. If it is 10 in room 0, reaching
        // index 9 returns here and index 10 goes on to the question. Other rooms and a missing
        // table entry also return.
        if (room != 0 || !FishConfig.Instance.m_TableInfo.m_TableConfig.TryGetValue(room, out var table) || rateIndex < table.MaxRate)
            return;
        // The question names the multiplier at MaxRate, so it is left out if that index is past
        // the end of the rates.
        if (table.MaxRate < rates.BulletRate.Length)
            Ask(GetString("UnLockMaxBulletRate2", rates.BulletRate[table.MaxRate]), MssageType.UnLocRoomToOthers);
    }
}
