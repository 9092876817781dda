/*
 * Connects events of the fish table, its chests and its lottery to the scene, and explains a
 * refused entry to a room. The rows pass the event's data on to the scene's managers, which may be
 * null outside a scene; such calls are skipped. Only a refused entry needs more: its row calls
 * ShowRefusal, which turns the error into a question to the player.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

/// <summary>The fish table: who sits there, its chests and its lottery.</summary>
public static partial class MsgEventHandle
{
    private static Row[] Tables =>
    [
        On<tagTableDelEvent>(MET_Table_Del, static e => Windows.UpdateCardsInfoDel(e.dwUserID)),
        On<tagTableChangeEvent>(MET_Table_Change, static e =>
        {
            // The event tells whose data changed but not which, so the card, the gold and the VIP
            // level are all refreshed.
            Windows.UpdateCardsInfoDate(e.dwUserID);
            ScenePlayers?.UpdatePlayerGold(e.dwUserID);
            ScenePlayers?.UpdateVipLevelData(e.dwUserID);
        }),
        On<tagJoinTableEvent>(MET_Table_Join, static e => ShowRefusal(e.TableID, e.Error)),

        On<tagChestActionEvent>(MET_Chest_Action, static e => SceneLogic?.ChestMgr?.ShowChestWindow(e)),
        On(MET_Chest_End, static () => SceneLogic?.ChestMgr?.HideChestWindow(false)),
        On<tagChestRewardEvent>(MET_Chest_Reward, static e =>
        {
            var box = e.ChestOnceStates;
            SceneLogic?.ChestMgr?.OnOpenBox(false, box.Index, box.RewardID, box.RewardOnlyID, true);
        }),
        On(MET_Chest_Reset, static () => SceneLogic?.ChestMgr?.OnReset()),

        On<tagLotteryResultEvent>(MET_Lottery_Result, static e =>
        {
            // The card and the lottery info come first because they don't need the effects: the
            // return below skips only the red packet's number and the report of an unknown reward.
            SceneUI?.ShowCardChoose(e.RewardID);
            SceneUI?.UpdateLotteryInfo();
            if (SceneEffects is not { } effects)
                return;
            // The pattern matches only a list with at least one item, and only the first item's
            // amount is shown. An unknown reward, a missing list and an empty list all end in the
            // else branch, which reports the ID. Without ScenePlayers, the effect uses seat 0.
            if (FishConfig.Instance.GetRewardOnceByID(e.RewardID)?.RewardItemVec is [var first, ..])
                effects.ShowGetHongBaoNum(Utility.GetMedalNumShow(first.ItemSum), ScenePlayers?.MyClientSeat ?? 0);
            else
                StrayIds.Instance.Tell("reward", e.RewardID);
        }),
        On(MET_Lottery_ScoreChange, static () => SceneUI?.UpdateLotteryInfo()),
        On<tagTableLotteryUIChangeEvent>(MET_Table_LotteryUIStates, static e =>
        {
            // Shows the state for other players only; an event with this player's own ID changes
            // nothing.
            if (e.UserID != Me.GetUserID())
                ScenePlayers?.ShowLotteryState(e.UserID, e.IsOpen);
        }),
    ];

    /// <summary>Why the player can't enter a room, with a way to get in or into another.</summary>
    private static void ShowRefusal(byte room, TableError error)
    {
        // Read before the switch because each case below puts this limit into its text. An error
        // without a case asks nothing.
        var limit = Player.TableManager.GetTableErrorParam(room, error);
        switch (error)
        {
            // Too much currency or gold gets a message type of its own, while too little shares
            // one with the level errors.
            case TableError.TE_MaxCurrcey or TableError.TE_MaxGlobel:
                Ask(GetString("join_room_failed2", limit), MssageType.GameRoom_Msg_1, room);
                break;
            case TableError.TE_MinCurrcey or TableError.TE_MinGlobel:
                Ask(GetString("join_room_failed1", limit), MssageType.GameRoom_Msg_2, room);
                break;
            // Both level errors use the same text, so the limit in it may be a minimum or a
            // maximum.
            case TableError.TE_MinLevel or TableError.TE_MaxLevel:
                Ask(GetString("join_room_failed4", limit), MssageType.GameRoom_Msg_2, room);
                break;
            case TableError.TE_RateError:
                // The number alone is the text here. The invariant culture keeps its format the
                // same whatever the system's language is.
                Ask(limit.ToString(System.Globalization.CultureInfo.InvariantCulture), MssageType.GameRoom_Msg_3, room);
                break;
        }
    }
}
