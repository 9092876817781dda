/*
 * Defines the messages that tell the rest of the client about changes to this player, his tasks
 * and his log-on. Each record hands a fixed MsgEventType to its base, so whoever creates one can't
 * give it the wrong number. The creator passes it to MsgEventHandle.HandleMsg, which publishes it
 * through News. Records without parameters only say that something changed, so the state has to be
 * updated before they are published, or subscribers will read old values.
 */
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

// Events about this client's player, his tasks and his log-on.

public sealed record tagUserOperationEvent(UserOperateMessage pCode, string[]? StringParam)
    : tagMsgEventBase(MET_UserOperation);

public sealed record tagRoleChangeEvent() : tagMsgEventBase(MET_Role_Change);

/// <summary>
/// Carries both levels, so a subscriber can recognise a jump, such as from 4 to 6, without having
/// remembered the old level.
/// </summary>
public sealed record tagRoleLevelChangeEvent(ushort OldLevel, ushort NowLevel, ushort RewardID)
    : tagMsgEventBase(MET_Role_LevelChange);

public sealed record tagRoleProtectEvent() : tagMsgEventBase(MET_Role_Protect);

public sealed record tagRoleMonthCardChangeEvent() : tagMsgEventBase(MET_Role_MonthCardChange);

/// <summary>
/// Holds an index and not the rate itself, which a subscriber has to look up.
/// </summary>
public sealed record tagRoleRateValueChangeEvent(byte RateIndex) : tagMsgEventBase(MET_Role_RateChange);

/// <summary>
/// Success and failure share this event, so a subscriber must test Result before it announces a
/// reward.
/// </summary>
public sealed record tagRoleMonthCardRewardEvent(bool Result) : tagMsgEventBase(MET_MonthCard_GetReward);

/// <summary>
/// Only the old level is included. A subscriber that compares the two must read the new one from
/// the player's state.
/// </summary>
public sealed record tagRoleVipChangeEvent(byte OldLevel) : tagMsgEventBase(MET_Role_VipChange);

public sealed record tagRoleResetBindPhoneEvent() : tagMsgEventBase(MET_BindPhone_Reset);

public sealed record tagRoleChangeSecPwdEvent(bool Result) : tagMsgEventBase(MET_Role_ChangeSecPwd);

public sealed record tagRoleOpenShareUIEvent() : tagMsgEventBase(MET_Role_OpenShareUI);

public sealed record tagCheckChangeEvent() : tagMsgEventBase(MET_Check_Change);

public sealed record tagCheckCheckNowDayEvent(ushort DayReawrdID, ushort MonthRewardID, byte bMultiple)
    : tagMsgEventBase(MET_Check_CheckNowDay);

/// <summary>
/// Has the same rewards as tagCheckCheckNowDayEvent, but must also name the day, because it isn't
/// today.
/// </summary>
public sealed record tagCheckCheckOtherDayEvent(byte Day, ushort DayReawrdID, ushort MonthRewardID, byte bMultiple)
    : tagMsgEventBase(MET_Check_CheckOtherDay);

public sealed record tagTaskChangeEvent() : tagMsgEventBase(MET_Task_Change);

/// <summary>
/// Names one task, so a subscriber can refresh a single entry; tagTaskChangeEvent names none and
/// concerns the tasks as a whole.
/// </summary>
public sealed record tagOnceTaskChangeEvent(byte pTaskID) : tagMsgEventBase(MET_Task_OnceChange);

public sealed record tagOnceTaskEventFinishEvent(byte TaskID) : tagMsgEventBase(MET_Task_EventFinish);

public sealed record tagOnceAchievementChangeEvent(byte pAchievement) : tagMsgEventBase(MET_Achievement_OnceChange);

public sealed record tagAchievementChangeEvent() : tagMsgEventBase(MET_Achievement_Change);

public sealed record tagAchievementEventFinishEvent(byte pAchievement) : tagMsgEventBase(MET_Achievement_EventFinish);

public sealed record tagOnceActionChangeEvent(byte pAction) : tagMsgEventBase(MET_Action_OnceChange);

public sealed record tagActionChangeEvent() : tagMsgEventBase(MET_Action_Change);

public sealed record tagActionOnceRewardEvent(byte ActionID, uint EventID, ushort RewardID)
    : tagMsgEventBase(MET_Action_OnceReward);

public sealed record tagEntityChangeEvent() : tagMsgEventBase(MET_Entity_Change);

/// <summary>
/// EventType is a value of its own and independent of the inherited Type, which is
/// MET_Entity_BindPhone for each of these events.
/// </summary>
public sealed record tagEntityBindPhoneEvent(bool Result, bool IsFirst, byte EventType)
    : tagMsgEventBase(MET_Entity_BindPhone);

public sealed record tagTitleChangeEvent() : tagMsgEventBase(MET_Title_Change);

public sealed record tagRankChangeEvent() : tagMsgEventBase(MET_Rank_Change);

public sealed record tagRankGetRewardEvent(byte RankID) : tagMsgEventBase(MET_Rank_GetReward);

public sealed record tagOnlineRewardChangeEvent() : tagMsgEventBase(MET_OnlineReward_Change);

public sealed record tagOnlineRewardOnceChangeEvent(byte RewardID) : tagMsgEventBase(MET_OnlineReward_Once);

public sealed record tagGameDataChangeEvent() : tagMsgEventBase(MET_GameData_Change);

public sealed record tagRoleStatesChangeEvent(uint StatesData) : tagMsgEventBase(MET_RoleStates_Change);

public sealed record tagReturnLogonEvent() : tagMsgEventBase(MET_Logon_ReturnLogon);

public sealed record tagLogonAccountFreezeEvent(DateTime EndTime) : tagMsgEventBase(MET_Logon_Freeze);

/// <summary>
/// The number is MET_Queue_Logon even when IsLogon is false, so a subscriber has to check the flag.
/// </summary>
public sealed record tagQueueWriteEvent(uint WriteIndex, uint WriteSec, bool IsLogon)
    : tagMsgEventBase(MET_Queue_Logon);

public sealed record tagNoticeOnceEvent(
    MessageType MessageType,
    uint MessageColor,
    string Message,
    byte StepNum,
    byte StepSec
) : tagMsgEventBase(MET_Notice_Once);

/// <summary>
/// Has the same data as tagUserOperationEvent under another number. MsgEventHandle.Tell doesn't
/// create this one, so it has to be built and passed to HandleMsg. StringParam may be null as well
/// as empty.
/// </summary>
public sealed record tagBrollaOperationEvent(UserOperateMessage pCode, string[]? StringParam)
    : tagMsgEventBase(MET_BrollaOperation);
