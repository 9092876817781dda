/*
 * Defines the messages about players at a fish table, its chests and lottery, and contests. Many
 * carry a user ID, because a table event may concern somebody other than this client's player; a
 * subscriber that cares must compare the ID with its own. MsgEventHandle.Tables holds the rows
 * that pass the table, chest and lottery events on to the scene.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

// Events of the fish table, its chests and lottery, and of contests.

public sealed record tagTableAddEvent(uint dwUserID) : tagMsgEventBase(MET_Table_Add);

public sealed record tagTableDelEvent(uint dwUserID) : tagMsgEventBase(MET_Table_Del);

public sealed record tagTableChangeEvent(uint dwUserID) : tagMsgEventBase(MET_Table_Change);

/// <summary>
/// Adds both levels to the user's ID, which tagTableChangeEvent lacks: that one only says that
/// something about the player is different.
/// </summary>
public sealed record tagTableLevelChangeEvent(uint dwUserID, ushort OldLevel, ushort NewLevel)
    : tagMsgEventBase(MET_Table_LevelChange);

public sealed record tagMonthAddEvent(uint dwUserID) : tagMsgEventBase(MET_Month_Add);

public sealed record tagMonthChangeEvent(uint dwUserID) : tagMsgEventBase(MET_Month_Change);

public sealed record tagMatchScoreAddEvent(uint dwUserID) : tagMsgEventBase(MET_Match_ScoreAdd);

public sealed record tagMonthSignUpChangeEvent() : tagMsgEventBase(MET_Month_SignUpChange);

/// <summary>
/// Concerns the one contest in MonthID, while tagMonthSignUpChangeEvent names none.
/// </summary>
public sealed record tagMonthSignUpOnceChangeEvent(byte MonthID) : tagMsgEventBase(MET_Month_SignOnceUpChange);

public sealed record tagMonthSignUpSumChangeEvent() : tagMsgEventBase(MET_Month_SignUpSumChange);

public sealed record tagMonthRankXmlChangeEvent(byte MonthID) : tagMsgEventBase(MET_Month_RankXmlChange);

public sealed record tagMonthEndEvent(byte MonthID, uint MonthIndex, uint MonthScores, uint VipScores)
    : tagMsgEventBase(MET_Month_End);

public sealed record tagMatchContiueGoldEvent() : tagMsgEventBase(MET_Match_ContinueGold);

public sealed record tagMatchListChange() : tagMsgEventBase(MET_Match_ListChange);

public sealed record tagChestActionEvent(tagChestInfo ActionChest, byte ChestSum, bool IsReset)
    : tagMsgEventBase(MET_Chest_Action);

public sealed record tagChestEndEvent() : tagMsgEventBase(MET_Chest_End);

/// <summary>
/// The reward's row takes the chest's index and both reward IDs from this one value.
/// </summary>
public sealed record tagChestRewardEvent(ChestOnceStates ChestOnceStates) : tagMsgEventBase(MET_Chest_Reward);

public sealed record tagChestResetEvent() : tagMsgEventBase(MET_Chest_Reset);

/// <summary>
/// Both values are indexes, so their difference is a number of steps and not a difference in rate.
/// </summary>
public sealed record tagGameRateChangeEvent(uint UserID, byte OldRateIndex, byte NewRateIndex)
    : tagMsgEventBase(MET_Game_RateChange);

/// <summary>
/// Error decides which question ShowRefusal asks, and TableID is the room that the question refers
/// to.
/// </summary>
public sealed record tagJoinTableEvent(byte TableID, TableError Error) : tagMsgEventBase(MET_Table_Join);

public sealed record tagLotteryResultEvent(byte LotteryID, bool Result, ushort RewardID)
    : tagMsgEventBase(MET_Lottery_Result);

public sealed record tagLotteryScoreChangeEvent() : tagMsgEventBase(MET_Lottery_ScoreChange);

/// <summary>
/// Can be published for this client's own player too; the row in Tables ignores that case.
/// </summary>
public sealed record tagTableLotteryUIChangeEvent(uint UserID, bool IsOpen)
    : tagMsgEventBase(MET_Table_LotteryUIStates);
