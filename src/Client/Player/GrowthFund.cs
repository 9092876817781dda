using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// A player's growth fund at a given moment. The client and the hall both use this class, so that they count its days
/// in the same way.
/// </summary>
/// <param name="Taken">One bit for each day whose reward the player has taken.</param>
/// <param name="Bought">Time of the purchase; null if the player hasn't bought the fund.</param>
public readonly record struct GrowthFund(uint Taken, DateTime? Bought, GameDay Now)
{
    private static List<uint> Rewards => FishConfig.Instance.m_fishFundsConfig.FundsRewardInfo;

    /// <summary>
    /// Days since the purchase. The day of the purchase is 0, even if the player bought the fund before the daily
    /// update.
    /// </summary>
    public int Day => Bought is { } bought ? Math.Max(0, (Now.Date - bought.Date).Days) : 0;

    /// <summary>
    /// Whether the fund has ended. It lasts 24 hours for each reward, and at least until the daily update that ends the
    /// last reward's day.
    /// </summary>
    public bool IsOver => Bought is { } bought && bought.AddDays(Rewards.Count) < Now.Moment && Day >= Rewards.Count;

    public bool IsTakenToday => Day >= Rewards.Count || IsTaken(Day);

    /// <summary>ID of today's reward; null after the last day.</summary>
    public uint? RewardToday => Day < Rewards.Count ? Rewards[Day] : null;

    public bool IsTaken(int day) => ((Taken >> day) & 1) != 0;
}
