using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Whoever has a month card gets its gift once a day of the game.</summary>
internal sealed class MonthCards : Feature
{
    public MonthCards(Hall hall) : base(hall)
    {
        hall.Entering += static player => Note(player, player.Today<CardGift>().Taken);
        OnPlayer<CL_Cmd_GetMonthCardReward>(CMD_CL_GetMonthCardReward, (player, _) =>
        {
            var isDue = hall.Now <= player.Role.MonthCardEndTime && player.Today<CardGift>().Taken == 0;
            if (isDue && hall.Config.m_MonthCardConfig.MonthCardMap.TryGetValue(player.Role.MonthCardID, out var card))
            {
                Note(player, hall.Now);
                player.GiveReward(card.OnceDayRewardID);
                player.Send(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward { Result = true });
            }
            else
            {
                player.Send(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward());
            }
        });
    }

    public bool IsRunning(Player player) => player.Role.MonthCardID != 0 && Hall.Now <= player.Role.MonthCardEndTime;

    /// <summary>His client goes by the time in his record, the hall by the day: the machine's clock may have been a year ahead.</summary>
    /// <param name="taken">When he took today's gift; 0 if he may still do so.</param>
    public static void Note(Player player, long taken) => (player.Today<CardGift>().Taken, player.Role.GetMonthCardRewardTime) = (taken, taken);

    private sealed class CardGift
    {
        public long Taken { get; set; }
    }
}
