using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>A player's growth fund at a moment. He and the hall count its days alike.</summary>
/// <param name="Taken">A bit for each day whose reward he has.</param>
/// <param name="Bought">Null for never.</param>
public readonly record struct GrowthFund(uint Taken, DateTime? Bought, GameDay Now)
{
    private static List<uint> Rewards => FishConfig.Instance.m_fishFundsConfig.FundsRewardInfo;

    /// <summary>The day of the purchase is 0, also where it came before the daily update.</summary>
    public int Day => Bought is { } bought ? Math.Max(0, (Now.Date - bought.Date).Days) : 0;

    /// <summary>The last day is a whole one, so its reward can be taken until the next daily update.</summary>
    public bool IsOver => Bought is { } bought && bought.AddDays(Rewards.Count) < Now.Moment && Day >= Rewards.Count;

    public bool IsTakenToday => Day >= Rewards.Count || IsTaken(Day);

    /// <summary>Null where there is none.</summary>
    public uint? RewardToday => Day < Rewards.Count ? Rewards[Day] : null;

    public bool IsTaken(int day) => (Taken >> day & 1) != 0;
}
