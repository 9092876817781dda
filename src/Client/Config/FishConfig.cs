using System.Reflection;

namespace Dorvane.Client.Config;

/// <summary>The game's tables. Everybody reads them; nobody but their readers writes.</summary>
public sealed partial class FishConfig : Singleton<FishConfig>
{
    /// <summary>Puts a new empty table in the place of each.</summary>
    public void FishConfigClear()
    {
        var empty = new FishConfig();
        foreach (var table in typeof(FishConfig).GetFields(BindingFlags.Public | BindingFlags.Instance))
            table.SetValue(this, table.GetValue(empty));
    }

    public tagRewardOnce? GetRewardOnceByID(ushort rewardID) => m_RewardConfig.RewardMap.GetValueOrDefault(rewardID);

    /// <summary>The daily reset, in seconds after midnight.</summary>
    public uint GetWriteSec() => m_FishUpdate.UpdateHour * 3600u + m_FishUpdate.UpdateMin * 60u;

    /// <summary>Without its seconds.</summary>
    public static DateTime GetMinDateTime(DateTime pTime) => pTime.AddTicks(-(pTime.Ticks % TimeSpan.TicksPerMinute));
}
