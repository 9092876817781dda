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
    }
}
