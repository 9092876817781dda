using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Month cards, whose owners get a gift once on each of the game's days.</summary>
internal sealed class MonthCards : Feature
{
    /// <summary>In place of a time: the player can still take today's gift.</summary>
    public const long NotTaken = 0;

    public MonthCards(Hall hall)
        : base(hall)
    {
        // Only updates the record that the client checks: the time stays the same.
        hall.Entering += static player => SetGiftTime(player, player.Today<CardGift>().Taken);
        OnPlayer<CL_Cmd_GetMonthCardReward>(CMD_CL_GetMonthCardReward, Reward);
    }

    public bool IsRunning(Player player) => player.Role.MonthCardID != 0 && Hall.Now <= player.Role.MonthCardEndTime;

    /// <summary>
    /// Records when the player took today's gift, also in the record that his client checks. The hall keeps the time by
    /// day and updates that record at each visit: a time from when the machine's clock was ahead would block later
    /// gifts.
    /// </summary>
    /// <param name="time">Seconds since 1970, or <see cref="NotTaken"/>.</param>
    public static void SetGiftTime(Player player, long time)
    {
        player.Today<CardGift>().Taken = time;
        player.Role.GetMonthCardRewardTime = time;
    }

    private void Reward(Player player, CL_Cmd_GetMonthCardReward _)
    {
        var isDue = Hall.Now <= player.Role.MonthCardEndTime && player.Today<CardGift>().Taken == NotTaken;
        var card = Hall.Config.m_MonthCardConfig.MonthCardMap.GetValueOrDefault(player.Role.MonthCardID);
        if (!isDue || card is null)
        {
            player.Send(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward());
            return;
        }

        SetGiftTime(player, Hall.Now);
        player.GiveReward(card.OnceDayRewardID);
        player.Send(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward { Result = true });
    }

    private sealed class CardGift
    {
        public long Taken { get; set; }
    }
}
