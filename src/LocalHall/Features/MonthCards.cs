using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Whoever has a month card gets its gift once a day of the game.</summary>
internal sealed class MonthCards : Feature
{
    public MonthCards(Hall hall) : base(hall) => OnPlayer<CL_Cmd_GetMonthCardReward>(CMD_CL_GetMonthCardReward, (player, _) =>
    {
        var role = player.Role;
        var isDue = hall.Now <= role.MonthCardEndTime && !GameDay.At(hall.LocalTime).HasSeen(SystemTime.Instance.GetDateTimeByTotalSec(role.GetMonthCardRewardTime));
        if (isDue && hall.Config.m_MonthCardConfig.MonthCardMap.TryGetValue(role.MonthCardID, out var card))
        {
            role.GetMonthCardRewardTime = hall.Now;
            player.GiveReward(card.OnceDayRewardID);
            player.Send(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward { Result = true });
        }
        else
        {
            player.Send(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward());
        }
    });

    public bool IsRunning(Player player) => player.Role.MonthCardID != 0 && Hall.Now <= player.Role.MonthCardEndTime;
}
