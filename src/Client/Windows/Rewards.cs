using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>Shows rewards to the player, in a box that stays open until he confirms it.</summary>
public sealed class Rewards : Singleton<Rewards>
{
    private const int MostGrants = 3;
    private const int DepthOfMask = 9;

    private bool m_HasOpenedThisFrame;

    /// <summary>Internal so that its layout can be loaded before it is first opened.</summary>
    internal TipBox_0 Box { get; } = new();

    /// <summary>
    /// Shows a reward of the reward table. If the table doesn't have this ID, no box opens and <paramref name="end"/>
    /// is called at once.
    /// </summary>
    public static void Show(ushort id, TipBox_0_ZiTi kind, int multiple = 1, Action? end = null) =>
        Show([id], kind, multiple, end);

    /// <summary>
    /// Shows several rewards of the reward table in one box, at most <see cref="MostGrants"/> items. An ID of 0 stands
    /// for no reward. Only the first call in a frame opens a box; further ones are ignored.
    /// </summary>
    public static void Show(IEnumerable<ushort> ids, TipBox_0_ZiTi kind, int multiple, Action? end)
    {
        if (Instance.m_HasOpenedThisFrame)
            return;
        var rewardIDs = ids.Where(static id => id != 0);
        var items = rewardIDs.SelectMany(ItemsOf).Take(MostGrants).ToList();
        if (items.Count == 0)
        {
            end?.Invoke();
            return;
        }
        Instance.m_HasOpenedThisFrame = true;
        var stage = RunningClient.Current.Stage;
        stage.Schedule.After(0, stage.World, Instance.EndFrame);
        Instance.Box.InitBox(kind, items, multiple, end);
    }

    /// <summary>Shows items that aren't from the reward table.</summary>
    public static void Show(IReadOnlyList<tagItemOnce> items, TipBox_0_ZiTi kind, Action? end = null) =>
        Instance.Box.BoxInit(kind, items, end);

    private static IEnumerable<tagItemOnce> ItemsOf(ushort id)
    {
        if (FishConfig.Instance.GetRewardOnceByID(id) is { } reward)
            return reward.RewardItemVec;
        StrayIds.Instance.Tell("reward", id);
        return [];
    }

    /// <summary>Called in the next frame: allows the next reward box, and hides the mask.</summary>
    private void EndFrame()
    {
        m_HasOpenedThisFrame = false;
        GlobalHallUIMgr.Instance.ShowMask(false, DepthOfMask);
    }
}
