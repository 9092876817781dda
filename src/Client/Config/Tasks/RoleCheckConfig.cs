namespace Dorvane.Client.Config;

/// <summary>Rewards for signing in each day.</summary>
public sealed class RoleCheckConfig
{
    /// <summary>The price in diamonds for signing in afterwards on a day that the player missed.</summary>
    public uint CheckOtherUser;

    public byte MaxCheckDaySum;
    public OrderedDictionary<byte, CheckDay> CheckDayReward = [];

    /// <summary>Reward IDs by the number of sign-ins in a month that earns them.</summary>
    public OrderedDictionary<byte, ushort> MonthCheckReward = [];
}
