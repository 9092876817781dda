using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The record of this client's player: stores the changes that the server sends, and requests those that the player
/// wants.
/// </summary>
public sealed partial class RoleInfo : RoleManager
{
    /// <summary>The first ID of pictures that players have uploaded. Built-in faces have smaller IDs.</summary>
    private const uint FirstCustomFace = 101;

    public RoleInfo()
    {
        HandleProfile();
        HandleMoney();
        HandlePurchases();
        HandleProgress();
        HandleAccount();
        On<LC_Cmd_DayChange>(CMD_LC_DayChange, HandleDayChange);
        Change<LC_Cmd_ResetRoleInfo>(CMD_LC_ResetRoleInfo, HandleResetUserInfo);
        On<LC_Cmd_NewDay>(CMD_LC_NewDay, HandleNewDay);
        On<LC_Cmd_RoleProtect>(CMD_LC_RoleProtect, static _ => Raise(new tagRoleProtectEvent()));
    }

    /// <summary>
    /// This client's player. The object exists as long as the client runs; the record in it is replaced at each log-on
    /// and removed at the log-off.
    /// </summary>
    public RoleMe RoleMe { get; } = new();

    public override void OnClear()
    {
        RoleMe.SetRoleInfo(null);
        RoleMe.SetMonthInfo(null);
        RoleMe.SetSeat(RoleMe.NoSeat);
    }

    /// <summary>Resets today's counters at the daily update.</summary>
    public void UpdateDayByServer()
    {
        RoleMe.SetGameTime(0);
        RoleMe.SetProduction(0);
        RoleMe.SetSendGiffSum(0);
        RoleMe.SetAcceptGiffSum(0);
        RoleMe.BeneFitCount = 0;
        RoleMe.BenefitTime = 0;
        int256Function.Clear(RoleMe.GetTaskStates());
        RoleMe.SetOnlineMin(0);
        RoleMe.SetOnlineRewardStates(0);
        SystemTime.Instance.ClearLogTimeByDay();
        Raise(new tagRoleChangeEvent());
        Raise(new tagOnlineRewardChangeEvent());
    }

    /// <summary>Level, name, picture and other values that the player shows to others.</summary>
    private void HandleProfile()
    {
        Change<LC_Cmd_ChangRoleExp>(CMD_LC_ChangeRoleExp, cmd => RoleMe.SetExp(cmd.dwExp));
        On<LC_Cmd_ChangeRoleLevel>(CMD_LC_ChangeRoleLevel, HandleLevel);
        On<LC_Cmd_ChangeRoleGender>(CMD_LC_ChangeRoleGender, cmd =>
        {
            RoleMe.SetGender(cmd.bGender);
            Raise(new tagRoleChangeEvent());
            Tell(UOM_Role_Gender_Sucess);
        });
        On<LC_Cmd_ChangeRoleNickName>(CMD_LC_ChangeRoleNickName, HandleNickName);
        Change<LC_Cmd_ChangeRoleFaceID>(CMD_LC_ChangeRoleFaceID, cmd =>
        {
            RoleMe.SetFaceID(cmd.dwFaceID);
            Tell(cmd.dwFaceID < FirstCustomFace ? UOM_Role_ChangeFace_Sucess : UOM_Role_CustFace_Sucess);
            News.Instance.Tell(new ChangeHeadIconEvent());
        });
        Change<LC_Cmd_ChangeRoleTitle>(CMD_LC_ChangeRoleTitle, cmd =>
        {
            RoleMe.SetTitleID(cmd.TitleID);
            Tell(UOM_Title_Sucess);
        });
        Change<LC_Cmd_ChangeRoleCharmValue>(CMD_LC_ChangeRoleCharmValue, cmd => RoleMe.SetCharmInfo(cmd.CharmArray));
        Change<LC_Cmd_ChangeRoleIsShowIpAddress>(CMD_LC_ChangeRoleIsShowIpAddress, cmd =>
        {
            RoleMe.SetIsShowIpAddress(cmd.IsShowIpAddress);
            Tell(UOM_Role_IsShowIpAddress_Sucess);
        });
        On<LC_Cmd_ChangeRoleVipLevel>(CMD_LC_ChangeRoleVipLevel, cmd =>
        {
            var oldLevel = RoleMe.GetVipLevel();
            RoleMe.SetVipLevel(cmd.VipLevel);
            SDKFirebase.Instance.EventVipLevel(cmd.VipLevel);
            Raise(new tagRoleVipChangeEvent(oldLevel));
        });
        Change<LC_Cmd_ChangeRoleShareStates>(CMD_LC_ChangeRoleShareStates, cmd =>
            RoleMe.SetShareStates(cmd.ShareStates)
        );
        On<LC_Cmd_OpenShareUI>(CMD_LC_OpenShareUI, static _ => Raise(new tagRoleOpenShareUIEvent()));
    }

    /// <summary>Gold, red packets and diamonds, and what they unlock.</summary>
    private void HandleMoney()
    {
        // The command contains a change, not a total. It may take more gold than the player is shown: the server
        // already counts coins that are still flying here.
        Change<LC_Cmd_ChangeRoleGlobe>(CMD_LC_ChangeRoleGlobe, cmd => RoleMe.ChangeGlobel(cmd.dwGlobeNum));
        Change<LC_Cmd_ChangeRoleMedal>(CMD_LC_ChangeRoleMedal, cmd =>
        {
            RoleMe.SetMedal(cmd.dwMedalNum);
            RoleMe.SetTotalUseMedal(cmd.TotalUseMedal);
        });
        Change<LC_Cmd_ChangeRoleCurrency>(CMD_LC_ChangeRoleCurrency, cmd => RoleMe.SetCurrency(cmd.dwCurrencyNum));
        Change<LC_Cmd_ResetRoleGlobel>(CMD_LC_ResetRoleGlobel, cmd =>
        {
            RoleMe.SettleGlobel();
            RoleMe.SetGlobel(cmd.TotalGlobelSum);
            RoleMe.SetLotteryScore(cmd.LotteryScore);
        });
        Change<LC_Cmd_ChangeRoleExChangeStates>(CMD_LC_ChangeRoleExChangeStates, cmd =>
            RoleMe.SetExChangeStates(cmd.States)
        );
        On<LC_Cmd_ChangeRoleRateValue>(CMD_LC_ChangeRoleRateValue, cmd =>
        {
            RoleMe.SetRateValue(cmd.RateValue);
            Raise(new tagRoleRateValueChangeEvent(cmd.OpenRateIndex));
        });
        Change<LC_Cmd_ChangeRoleCashSum>(CMD_LC_ChangeRoleCashSum, cmd =>
        {
            RoleMe.SetCashSum(cmd.CashSum);
            RoleMe.SetTotalCashSum(cmd.TotalCashSum);
        });
        Change<LC_Pkt_ChangeRoleLotteryScore>(CMD_LC_ChangeRoleLotteryScore, cmd =>
            RoleMe.SetLotteryScore(cmd.dwLotteryScore)
        );
    }

    /// <summary>What the player has bought for money, and his month card.</summary>
    private void HandlePurchases()
    {
        Change<LC_Cmd_ChangeRoleTotalRecharge>(CMD_LC_ChangeRoleTotalRecharge, cmd =>
            RoleMe.SetTotalRechargeSum(cmd.Sum)
        );
        Change<LC_Cmd_ChangeRoleIsFirstPayGlobel>(CMD_LC_ChangeRoleIsFirstPayGlobel, cmd =>
            RoleMe.SetIsFirstPayGlobel(cmd.bIsFirstPayGlobel)
        );
        Change<LC_Cmd_ChangeRoleIsFirstPayCurrcey>(CMD_LC_ChangeRoleIsFirstPayCurrcey, cmd =>
            RoleMe.SetIsFirstPayCurrcey(cmd.bIsFirstPayCurrcey)
        );
        On<LC_Cmd_ChangeRoleMonthCardInfo>(CMD_LC_ChangeRoleMonthCardInfo, cmd =>
        {
            // The reward of a better card can be taken on its first day, even if the old card has already given one.
            if (RoleMe.GetMonthCardID() < cmd.MonthCardID)
                RoleMe.SetMonthCardRewardTime(0);
            RoleMe.SetMonthCardID(cmd.MonthCardID);
            RoleMe.SetMonthCardEndTime(cmd.MonthCardEndTime);
            Raise(new tagRoleMonthCardChangeEvent());
        });
        On<LC_Cmd_GetMonthCardReward>(CMD_LC_GetMonthCardReward, cmd =>
        {
            if (cmd.Result)
                RoleMe.SetMonthCardRewardTime(SystemTime.Instance.GetSystemTimeTotalSecond());
            Raise(new tagRoleMonthCardRewardEvent(cmd.Result));
        });
    }

    /// <summary>Tasks, achievements, activities, gifts and sign-ins.</summary>
    private void HandleProgress()
    {
        Change<LC_Cmd_ChangeRoleAchievementPoint>(CMD_LC_ChangeRoleAchievementPoint, cmd =>
            RoleMe.SetAchievementPoint(cmd.dwAchievementPoint)
        );
        Change<LC_Cmd_ChangeRoleSendGiffSum>(CMD_LC_ChangeRoleSendGiffSum, cmd =>
            RoleMe.SetSendGiffSum(cmd.SendGiffSum)
        );
        Change<LC_Cmd_ChangeRoleAcceptGiffSum>(CMD_LC_ChangeRoleAcceptGiffSum, cmd =>
            RoleMe.SetAcceptGiffSum(cmd.AcceptGiffSum)
        );
        Change<LC_Cmd_ChangeRoleTaskStates>(CMD_LC_ChangeRoleTaskStates, cmd =>
            int256Function.SetBitStates(RoleMe.GetTaskStates(), cmd.Index, cmd.States)
        );
        Change<LC_Cmd_ChangeRoleAchievementStates>(CMD_LC_ChangeRoleAchievementStates, cmd =>
            int256Function.SetBitStates(RoleMe.GetAchievementStates(), cmd.Index, cmd.States)
        );
        Change<LC_Cmd_ChangeRoleActionStates>(CMD_LC_ChangeRoleActionStates, cmd =>
            int256Function.SetBitStates(RoleMe.GetActionStates(), cmd.Index, cmd.States)
        );
        Change<LC_Cmd_ChangeRoleAchievementIndex>(CMD_LC_ChangeRoleAchievementIndex, cmd =>
            RoleMe.SetAchievementIndex(cmd.AchievementIndex)
        );
        On<LC_Cmd_ChangeRoleCheckData>(CMD_LC_ChangeRoleCheckData, cmd =>
        {
            RoleMe.SetCheckData(cmd.CheckData);
            Raise(new tagCheckChangeEvent());
        });
        Change<LC_Cmd_ChangeRoleParticularStates>(CMD_LC_ChangeRoleParticularStates, cmd =>
            RoleMe.SetParticularStates(cmd.ParticularStates)
        );
    }

    /// <summary>Handles a change in the player's record, and announces it.</summary>
    private void Change<T>(NetCmdType id, Action<T> store)
        where T : NetCmdBase
    {
        On<T>(id, cmd =>
        {
            store(cmd);
            Raise(new tagRoleChangeEvent());
        });
    }

    private void HandleLevel(LC_Cmd_ChangeRoleLevel cmd)
    {
        var old = RoleMe.GetLevel();
        RoleMe.SetLevel(cmd.wLevel);
        Raise(new tagRoleChangeEvent());
        var rewardID = FishConfig.Instance.m_LevelRewardMap.m_LevelRewardMap.GetValueOrDefault(cmd.wLevel);
        Raise(new tagRoleLevelChangeEvent(old, cmd.wLevel, rewardID));
    }

    private void HandleNickName(LC_Cmd_ChangeRoleNickName cmd)
    {
        if (!cmd.Result)
        {
            Tell(UOM_Role_NickName_Failed_3);
            return;
        }
        RoleMe.SetNickName(cmd.NickName);
        Raise(new tagRoleChangeEvent());
        GlobalHallUIMgr.Instance.ShutDownChangeNickname();
        Tell(UOM_Role_NickName_Sucess);
    }

    private void HandleResetUserInfo(LC_Cmd_ResetRoleInfo cmd)
    {
        RoleMe.SetRoleInfo(cmd.RoleInfo);
        ServerSetting.Instance.SetCallbckUrl(Utility.IPToString(cmd.OperateIP));
        Player.RoleExChange.SetPlayerRoleIsShowExChange();
        Player.TableManager.ClearTableInfo();
        Player.OnRoleResetOtherInfo();
    }

    /// <summary>Sets the clock, or carries out the daily update if the command announces it.</summary>
    private static void HandleDayChange(LC_Cmd_DayChange cmd)
    {
        if (!cmd.IsDayUpdate)
        {
            SystemTime.Instance.SetSystemTime(cmd.Year, cmd.Month, cmd.Day, cmd.Hour, cmd.Min, cmd.Sec);
            return;
        }
        var now = SystemTime.Read(cmd.Year, cmd.Month, cmd.Day, cmd.Hour, cmd.Min, cmd.Sec);
        Player.UpdateDayByServer(now ?? SystemTime.Instance.GetSystemDateTime);
    }

    /// <summary>Called when a new calendar day begins.</summary>
    private static void HandleNewDay(LC_Cmd_NewDay _)
    {
        Player.MailManager.UpdateByNewDay();
        Player.RelationManager.UpdateByDay();
        Player.GiffManager.OnNewDay();
    }
}
