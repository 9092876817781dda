using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Daily sign-in with a reward. Players can make up for missed days with diamonds, and get a chest after certain
/// numbers of days in a month.
/// </summary>
internal sealed class SignIn : Feature
{
    public SignIn(Hall hall)
        : base(hall)
    {
        hall.Entering += player =>
        {
            StartNewMonth(player);
            player.MarkSilently(RoleMessageType.RMT_Check, CanSignToday(player));
        };
        hall.Get<Days>().Turned += player =>
        {
            StartNewMonth(player);
            SendSignIns(player);
            player.Mark(RoleMessageType.RMT_Check, CanSignToday(player));
        };
        OnPlayer<CL_Cmd_CheckNowDay>(CMD_CL_CheckNowDay, SignToday);
        OnPlayer<CL_Cmd_CheckOtherDay>(CMD_CL_CheckOtherDay, SignMissedDay);
    }

    private RoleCheckConfig Config => Hall.Config.m_CheckInfo;

    private static void SendSignIns(Player player) =>
        player.Send(CMD_LC_ChangeRoleCheckData, new LC_Cmd_ChangeRoleCheckData { CheckData = player.Role.CheckData });

    private SignInMonth MonthOf(Player player) => SignInMonth.At(player.Role.CheckData, GameDay.At(Hall.LocalTime));

    private bool CanSignToday(Player player)
    {
        var month = MonthOf(player);
        return !month.IsSigned(month.Today);
    }

    private void SignToday(Player player, CL_Cmd_CheckNowDay _)
    {
        if (!CanSignToday(player))
        {
            player.Send(CMD_LC_CheckNowDay, new LC_Cmd_CheckNowDay());
            return;
        }

        player.Mark(RoleMessageType.RMT_Check, isNew: false);
        var month = MonthOf(player);
        var (reward, times, chest) = Sign(player, month, month.Today);
        player.Send(CMD_LC_CheckNowDay, new LC_Cmd_CheckNowDay
        {
            Result = true,
            DayRewardID = reward,
            bMultiple = times,
            MonthRewardID = chest,
        });
    }

    /// <summary>Signs the player in for an earlier day of this month, for which he pays diamonds.</summary>
    private void SignMissedDay(Player player, CL_Cmd_CheckOtherDay cmd)
    {
        var month = MonthOf(player);
        var isMissed = cmd.Day != 0 && cmd.Day < month.Today && !month.IsSigned(cmd.Day);
        var isPaid = false;
        // Despite its name, CheckOtherUser is the price in diamonds.
        if (isMissed)
            isPaid = player.Take(Goods.Diamonds, Config.CheckOtherUser);
        if (!isPaid)
        {
            player.Send(CMD_LC_CheckOtherDay, new LC_Cmd_CheckOtherDay { Day = cmd.Day });
            return;
        }

        var (reward, times, chest) = Sign(player, month, cmd.Day);
        player.Send(CMD_LC_CheckOtherDay, new LC_Cmd_CheckOtherDay
        {
            Result = true,
            Day = cmd.Day,
            DayRewardID = reward,
            bMultiple = times,
            MonthRewardID = chest,
        });
    }

    /// <summary>
    /// Starts a new month of sign-ins if one has begun. A month ends with the daily update, not at midnight.
    /// </summary>
    private void StartNewMonth(Player player)
    {
        var today = GameDay.At(Hall.LocalTime).Date;
        var thisMonth = (today.Year * 12) + today.Month;
        var months = player.State<LastMonth>();
        var recordedMonth = months.Number;
        if (recordedMonth == thisMonth)
            return;

        // The player's record holds the sign-ins of one month only: those of the other months are kept in Others.
        months.Others[recordedMonth] = player.Role.CheckData;
        player.Role.CheckData = months.Others.GetValueOrDefault(thisMonth);
        months.Number = thisMonth;
    }

    /// <summary>
    /// Signs the player in for a day and gives him the rewards. His client must get the new sign-in data before the
    /// goods.
    /// </summary>
    /// <returns>The ID of the day's reward, how many times the player got it, and the ID of the month's chest. The IDs
    /// are 0 if there is none.</returns>
    private (ushort Reward, byte Times, ushort Chest) Sign(Player player, SignInMonth month, int day)
    {
        month = month.Sign(day);
        player.Role.CheckData = month.Days;
        SendSignIns(player);

        var reward = (ushort)0;
        var times = (byte)1;
        if (Config.CheckDayReward.TryGetValue((byte)day, out var gift))
        {
            reward = gift.RewardID;
            // Some days bring more to VIP players; on the others VipLevel is 0.
            if (gift.VipLevel > 0 && player.Role.VipLevel >= gift.VipLevel)
                times = (byte)gift.Multiple;
        }
        if (reward != 0)
            for (var i = 0; i < times; i++)
                player.GiveReward(reward);

        var chest = Config.MonthCheckReward.GetValueOrDefault((byte)month.Signed);
        if (chest != 0)
            player.GiveReward(chest);
        return (reward, times, chest);
    }

    /// <summary>The month whose sign-ins are in the player's record, as year * 12 + month.</summary>
    private sealed class LastMonth
    {
        public int Number { get; set; }

        /// <summary>The sign-ins of other months, since the machine's clock may be turned back to one.</summary>
        public Dictionary<int, uint> Others { get; } = [];
    }
}
