namespace Dorvane.Client.Net.Commands;

// The player's own data. "Globe" and "Globel" are gold.

public sealed class LC_Cmd_ChangRoleExp : NetCmdBase
{
    [TypeInfo(0)] public uint dwExp;
}

public sealed class LC_Cmd_ChangeRoleLevel : NetCmdBase
{
    [TypeInfo(0)] public ushort wLevel;
}

public sealed class LC_Cmd_ChangeRoleGender : NetCmdBase
{
    [TypeInfo(0)] public bool bGender;
}

public sealed class LC_Cmd_ChangeRoleNickName : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 17)] public string NickName = "";
}

public sealed class LC_Cmd_ChangeRoleFaceID : NetCmdBase
{
    [TypeInfo(0)] public uint dwFaceID;
}

public sealed class LC_Cmd_ChangeRoleGlobe : NetCmdBase
{
    [TypeInfo(0)]
    public int dwGlobeNum; // change of the player's gold, not the new total
}

public sealed class LC_Cmd_ChangeRoleMedal : NetCmdBase
{
    [TypeInfo(0)] public uint dwMedalNum;
    [TypeInfo(1)] public uint TotalUseMedal;
}

public sealed class LC_Cmd_ChangeRoleCurrency : NetCmdBase
{
    [TypeInfo(0)] public uint dwCurrencyNum;
}

public sealed class LC_Cmd_ChangeRoleTitle : NetCmdBase
{
    [TypeInfo(0)] public byte TitleID;
}

public sealed class LC_Cmd_ChangeRoleAchievementPoint : NetCmdBase
{
    [TypeInfo(0)] public uint dwAchievementPoint;
}

public sealed class LC_Cmd_ChangeRoleCharmValue : NetCmdBase
{
    [TypeInfo(0, 8)] public uint[] CharmArray = [];
}

public sealed class LC_Cmd_ChangeRoleSendGiffSum : NetCmdBase
{
    [TypeInfo(0)] public byte SendGiffSum;
}

public sealed class LC_Cmd_ChangeRoleAcceptGiffSum : NetCmdBase
{
    [TypeInfo(0)] public byte AcceptGiffSum;
}

public sealed class LC_Cmd_ChangeRoleTaskStates : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public bool States;
}

public sealed class LC_Cmd_ChangeRoleAchievementStates : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public bool States;
}

public sealed class LC_Cmd_ChangeRoleActionStates : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public bool States;
}

public sealed class CL_Cmd_ChangeRoleGender : NetCmdBase
{
    [TypeInfo(0)] public bool bGender;
}

public sealed class CL_Cmd_ChangeRoleNickName : NetCmdBase
{
    [TypeInfo(0, 17)] public string NickName = "";
}

public sealed class CL_Cmd_ChangeRoleNormalFaceID : NetCmdBase
{
    [TypeInfo(0)] public uint dwFaceID;
}

public sealed class LC_Cmd_DayChange : NetCmdBase
{
    [TypeInfo(0)] public byte Year;
    [TypeInfo(1)] public byte Month;
    [TypeInfo(2)] public byte Day;
    [TypeInfo(3)] public byte Hour;
    [TypeInfo(4)] public byte Min;
    [TypeInfo(5)] public byte Sec;
    [TypeInfo(6)] public bool IsDayUpdate;
}

public sealed class LC_Cmd_ChangeRoleAchievementIndex : NetCmdBase
{
    [TypeInfo(0)] public uint AchievementIndex;
}

public sealed class LC_Cmd_ResetRoleGlobel : NetCmdBase
{
    [TypeInfo(0)] public uint TotalGlobelSum;
    [TypeInfo(1)] public uint LotteryScore;
}

public sealed class CL_Cmd_ResetRoleInfo : NetCmdBase;

/// <summary>The player's own data, as the hall sends it to his client.</summary>
public sealed class tagRoleInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 17)] public string NickName = "";
    [TypeInfo(2)] public ushort wLevel;
    [TypeInfo(3)] public uint dwExp;

    [TypeInfo(4)]
    public uint dwFaceID; // number of a built-in picture, or the CRC of an uploaded one
    [TypeInfo(5)] public bool bGender;
    [TypeInfo(6)] public uint dwGlobeNum;
    [TypeInfo(7)] public uint dwMedalNum;
    [TypeInfo(8)] public uint dwCurrencyNum;
    [TypeInfo(9)] public uint dwAchievementPoint;
    [TypeInfo(10)] public byte TitleID;

    [TypeInfo(11)]
    public uint dwProduction; // daily counter that the client only resets

    [TypeInfo(12)]
    public uint dwGameTime; // daily counter that the client only resets

    [TypeInfo(13)]
    public byte SendGiffSum; // gifts sent today

    [TypeInfo(14)]
    public byte AcceptGiffSum; // gifts accepted today
    [TypeInfo(15)] public int256 TaskStates = new();
    [TypeInfo(16)] public int256 AchievementStates = new();
    [TypeInfo(17)] public int256 ActionStates = new();

    [TypeInfo(18)]
    public ushort OnlineMin; // minutes online today

    [TypeInfo(19)]
    public uint OnlineRewardStates; // one bit for each reward that was taken today

    [TypeInfo(20, 8)]
    public uint[] CharmArray = []; // number of charm gifts received, for each kind
    [TypeInfo(21)] public bool IsCanResetAccount;
    [TypeInfo(22)] public uint AchievementPointIndex;
    [TypeInfo(23)] public uint ClientIP;
    [TypeInfo(24, 17)] public string IPAddress = "";

    [TypeInfo(25)]
    public uint CheckData; // one bit for each day of the month on which the player signed in
    [TypeInfo(26)] public bool IsShowIPAddress;
    [TypeInfo(27)] public uint ExChangeStates;

    [TypeInfo(28)]
    public uint TotalRechargeSum; // total payments in hundredths of the currency unit, which determine the VIP level
    [TypeInfo(29)] public byte bIsFirstPayGlobel;
    [TypeInfo(30)] public byte bIsFirstPayCurrcey;
    [TypeInfo(31)] public uint LotteryScore;
    [TypeInfo(32)] public byte LotteryFishSum;
    [TypeInfo(33)] public byte VipLevel;

    [TypeInfo(34)]
    public byte MonthCardID; // the player's latest month card, even if it has expired; 0 if he never had one

    [TypeInfo(35)]
    public long MonthCardEndTime; // seconds since 1970
    [TypeInfo(36)] public long GetMonthCardRewardTime;

    [TypeInfo(37)]
    public int256 RateValue = new(); // one bit for each unlocked cannon rate

    [TypeInfo(38)]
    public byte CashSum; // prizes exchanged today

    [TypeInfo(39)]
    public byte benefitCount; // how often the player has taken free gold today
    [TypeInfo(40)] public uint benefitTime;
    [TypeInfo(41)] public uint TotalUseMedal;
    [TypeInfo(42)] public uint ParticularStates;

    [TypeInfo(43)]
    public uint GameID; // ID that other players see
    [TypeInfo(44)] public bool bShareStates;
    [TypeInfo(45)] public uint TotalCashSum;

    [TypeInfo(46)]
    public uint dwFirstCharge; // one bit for each of the offers 1 to 32, set if it was bought at least once
}

public sealed class LC_Cmd_ResetRoleInfo : NetCmdBase
{
    [TypeInfo(0)]
    public uint OperateIP; // payment server, first octet in the lowest byte
    [TypeInfo(1)] public tagRoleInfo RoleInfo = new();
}

public sealed class LC_Cmd_ChangeRoleCheckData : NetCmdBase
{
    [TypeInfo(0)] public uint CheckData;
}

public sealed class CL_Cmd_ChangeRoleIsShowIpAddress : NetCmdBase
{
    [TypeInfo(0)] public bool IsShowIpAddress;
}

public sealed class LC_Cmd_ChangeRoleIsShowIpAddress : NetCmdBase
{
    [TypeInfo(0)] public bool IsShowIpAddress;
}

public sealed class LC_Cmd_NewDay : NetCmdBase;

public sealed class LC_Cmd_ChangeRoleExChangeStates : NetCmdBase
{
    [TypeInfo(0)] public uint States;
}

public sealed class LC_Cmd_ChangeRoleTotalRecharge : NetCmdBase
{
    [TypeInfo(0)] public uint Sum;
}

public sealed class LC_Cmd_RoleProtect : NetCmdBase;

public sealed class LC_Cmd_ChangeRoleIsFirstPayGlobel : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte bIsFirstPayGlobel;
}

public sealed class LC_Cmd_ChangeRoleIsFirstPayCurrcey : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte bIsFirstPayCurrcey;
}

public sealed class LC_Cmd_ChangeRoleMonthCardInfo : NetCmdBase
{
    [TypeInfo(0)] public byte MonthCardID;
    [TypeInfo(1)] public long MonthCardEndTime;
}

public sealed class LC_Cmd_ChangeRoleRateValue : NetCmdBase
{
    [TypeInfo(0)] public int256 RateValue = new();
    [TypeInfo(1)] public byte OpenRateIndex;
}

public sealed class CL_Cmd_ChangeRoleRateValue : NetCmdBase
{
    [TypeInfo(0)] public byte RateIndex;
}

public sealed class CL_Cmd_GetMonthCardReward : NetCmdBase;

public sealed class LC_Cmd_GetMonthCardReward : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class LC_Cmd_ChangeRoleVipLevel : NetCmdBase
{
    [TypeInfo(0)] public byte VipLevel;
}

public sealed class LC_Cmd_ChangeRoleCashSum : NetCmdBase
{
    [TypeInfo(0)] public byte CashSum;
    [TypeInfo(1)] public uint TotalCashSum;
}

public sealed class CL_Cmd_RoleProtect : NetCmd;

public sealed class LC_Cmd_ChangeRoleParticularStates : NetCmdBase
{
    [TypeInfo(0)] public uint ParticularStates;
}

public sealed class LC_Cmd_SetSecondPassword : NetCmdBase;

public sealed class CL_Cmd_ChangeSecondPassword : NetCmdBase
{
    [TypeInfo(0), Secret] public uint dwOldCrc1;
    [TypeInfo(1), Secret] public uint dwOldCrc2;
    [TypeInfo(2), Secret] public uint dwOldCrc3;
    [TypeInfo(3), Secret] public uint dwNewCrc1;
    [TypeInfo(4), Secret] public uint dwNewCrc2;
    [TypeInfo(5), Secret] public uint dwNewCrc3;
}

public sealed class LC_Cmd_ChangeSecondPassword : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_ChangeRoleShareStates : NetCmdBase
{
    [TypeInfo(0)] public bool ShareStates;
}

public sealed class LC_Cmd_ChangeRoleShareStates : NetCmdBase
{
    [TypeInfo(0)] public bool ShareStates;
}

public sealed class LC_Cmd_OpenShareUI : NetCmdBase;

public sealed class AccountSDKInfo : TextList;

public sealed class CL_Cmd_UpdateAccount : NetCmdBase
{
    [TypeInfo(0)] public byte bType;
    [TypeInfo(1)] public AccountSDKInfo Info = new();
}

public sealed class LC_Pkt_ChangeRoleLotteryScore : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwLotteryScore;
}
