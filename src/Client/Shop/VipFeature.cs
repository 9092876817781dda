using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Shop;

/// <summary>
/// Registers the VIP window and the window that shows the contents of a reward, and announces new VIP levels.
/// </summary>
internal sealed class VipFeature : IFeature
{
    private readonly VIPLogicUI m_VipLogicUI = new();
    private readonly ActivityRewardWnd m_ActivityRewardWnd = new();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowVipWnd = () =>
        {
            if (!m_VipLogicUI.IsShow())
                m_VipLogicUI.OpenUI(OpenUIStyle.None);
        };
        windows.PreviewRewardWnd = reward => m_ActivityRewardWnd.PreviewRewardWnd(reward, ActivityType.SignIn_UI);
        windows.ShowRewardWnd = m_ActivityRewardWnd.ShowRewardWnd;
        windows.LastingWindows.AddRange([m_VipLogicUI, m_ActivityRewardWnd]);
        news.Hear<tagRoleVipChangeEvent>(e => Announce(windows, e.OldLevel));
    }

    /// <summary>
    /// Announces a VIP level that the player has paid for, with all cannons that are new since the old level: one
    /// payment can raise him by several levels. A level that he got without paying isn't announced: newcomers get their
    /// first one while they shoot, and a box would be in their way.
    /// </summary>
    private static void Announce(GlobalHallUIMgr windows, byte oldLevel)
    {
        var me = PlayerRole.Instance.RoleMe;
        var level = me.GetVipLevel();
        if (level <= oldLevel)
            return;
        var price = FishConfig.Instance.m_VipConfig.VipMap.GetValueOrDefault(level)?.NeedRechatgeRMBSum;
        var isGift = price > me.GetTotalRechargeSum();
        if (isGift)
            return;

        var newCannons = CannonsOf(level).Except(CannonsOf(oldLevel));
        var cannons = new List<tagItemOnce>();
        foreach (var cannon in newCannons)
        {
            var itemID = LauncherSetting.Instance.LauncherDataList[cannon].nItemid;
            cannons.Add(new(itemID, ItemSum: 1, LastMin: 0));
        }
        if (cannons.Count > 0)
            Rewards.Show(cannons, TipBox_0_ZiTi.Vip);
        else
            windows.Tip("VIP_Level_Up", 3, level);
    }

    private static IEnumerable<byte> CannonsOf(byte level)
    {
        var config = FishConfig.Instance.m_VipConfig.VipMap.GetValueOrDefault(level);
        return config is null ? [] : config.TotalLevel.CanUseLauncher.Keys;
    }
}
