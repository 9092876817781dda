using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>Tells the player what he has got, in a box that waits until he takes it.</summary>
public sealed class Rewards : Singleton<Rewards>
{
    private const int MostGrants = 3, DepthOfMask = 9;

    private bool m_IsAsked;

    /// <summary>Who opens it early finds it read.</summary>
    internal TipBox_0 Box { get; } = new();

    /// <summary>What the table of rewards gives for an id. Without a known one there is no box, and what should follow it follows at once.</summary>
    public static void Show(ushort id, TipBox_0_ZiTi kind, int multiple = 1, Action? end = null) => Show([id], kind, multiple, end);

    /// <summary>Several in one box, which has room for three things. 0 stands for none. One such wish counts in a frame.</summary>
    public static void Show(IEnumerable<ushort> ids, TipBox_0_ZiTi kind, int multiple, Action? end)
    {
        if (Instance.m_IsAsked)
            return;
        var items = ids.Where(static id => id != 0).SelectMany(ItemsOf).Take(MostGrants).ToList();
        if (items.Count == 0)
        {
            end?.Invoke();
            return;
        }
        Instance.m_IsAsked = true;
        RunningClient.Current.Stage.Schedule.After(0, RunningClient.Current.Stage.World, Instance.EndFrame);
        Instance.Box.InitBox(kind, items, multiple, end);
    }

    /// <summary>Things that he gets beside that table.</summary>
    public static void Show(IReadOnlyList<tagItemOnce> items, TipBox_0_ZiTi kind, Action? end = null) => Instance.Box.BoxInit(kind, items, end);

    private static IEnumerable<tagItemOnce> ItemsOf(ushort id)
    {
        if (FishConfig.Instance.GetRewardOnceByID(id) is { } reward)
            return reward.RewardItemVec;
        StrayIds.Instance.Tell("reward", id);
        return [];
    }

    /// <summary>What was masked until the reward came is free again.</summary>
    private void EndFrame()
    {
        m_IsAsked = false;
        GlobalHallUIMgr.Instance.ShowMask(false, DepthOfMask);
    }
}
