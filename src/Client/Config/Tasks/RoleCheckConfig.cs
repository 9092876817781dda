namespace Dorvane.Client.Config;

/// <summary>The sign-in rewards.</summary>
public sealed class RoleCheckConfig
{
    /// <summary>Diamonds for signing in on a day that was missed.</summary>
    public uint CheckOtherUser;

    public byte MaxCheckDaySum;
    public OrderedDictionary<byte, CheckDay> CheckDayReward = [];

    /// <summary>Reward ids for so many sign-ins in a month.</summary>
    public OrderedDictionary<byte, ushort> MonthCheckReward = [];
}
