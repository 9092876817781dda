using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Shop;

/// <summary>VIP levels, and the box that shows what is in a reward.</summary>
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
    /// A level that he has paid for, with the cannons that it brings: one payment can raise him by several levels. Newcomers get their first one while they
    /// shoot: no box comes between them and the fish.
    /// </summary>
    private static void Announce(GlobalHallUIMgr windows, byte oldLevel)
    {
        var me = PlayerRole.Instance.RoleMe;
        var level = me.GetVipLevel();
        if (level <= oldLevel || FishConfig.Instance.m_VipConfig.VipMap.GetValueOrDefault(level)?.NeedRechatgeRMBSum > me.GetTotalRechargeSum())
            return;
        var cannons = CannonsOf(level).Except(CannonsOf(oldLevel)).ToList();
        if (cannons.Count > 0)
            Rewards.Show([.. cannons.Select(static cannon => new tagItemOnce(LauncherSetting.Instance.LauncherDataList[cannon].nItemid, 1, 0))], TipBox_0_ZiTi.Vip);
        else
            windows.Tip("VIP_Level_Up", 3, level);
    }

    private static IEnumerable<byte> CannonsOf(byte level) =>
        FishConfig.Instance.m_VipConfig.VipMap.GetValueOrDefault(level)?.TotalLevel.CanUseLauncher.Keys ?? Enumerable.Empty<byte>();
}
