using System.Reflection;

namespace Dorvane.Client.Config;

/// <summary>The game's configuration tables. Only the code that loads them may change them.</summary>
public sealed partial class FishConfig : Singleton<FishConfig>
{
    /// <summary>Replaces each table with a new empty one.</summary>
    public void FishConfigClear()
    {
        var empty = new FishConfig();
        foreach (var table in typeof(FishConfig).GetFields(BindingFlags.Public | BindingFlags.Instance))
            table.SetValue(this, table.GetValue(empty));
    }

    public tagRewardOnce? GetRewardOnceByID(ushort rewardID) => m_RewardConfig.RewardMap.GetValueOrDefault(rewardID);

    /// <summary>The time of the daily reset, in seconds after midnight.</summary>
    public uint GetWriteSec() => (m_FishUpdate.UpdateHour * 3600u) + (m_FishUpdate.UpdateMin * 60u);

    /// <summary>Rounds a time down to the full minute.</summary>
    public static DateTime GetMinDateTime(DateTime pTime) => pTime.AddTicks(-(pTime.Ticks % TimeSpan.TicksPerMinute));
}
