using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>
/// Shows what each VIP level brings, up to the player's next one, and how much he has to pay to reach that.
/// </summary>
[Layout("ExtraRes/UI/Predab/Vip/", "VipPrivilege")]
public sealed class VIPLogicUI : BaseWnd
{
    private const int LinesOnPage = 7;

    [At("1")] private readonly PushButton m_Pay = null!;
    [At("2")] private readonly Gauge m_VipPayProgressSprite = null!;
    [At("2/0")] private readonly Label m_VipPayProgressLabel = null!;
    [At("3")] private readonly Label m_CurVipLevel = null!;
    [At("4")] private readonly Label m_NextVipLevel = null!;
    [At("5")] private readonly Label m_VipTips = null!;
    [At("6")] private readonly PushButton m_BtnNext = null!;
    [At("7")] private readonly PushButton m_BtnPrevious = null!;
    [At("8")] private readonly Label m_VipLevelLabel = null!;
    [At("9")] private readonly Sprite m_VipLevelIcon = null!;
    [At("9/0")] private readonly Label m_VipLevelIconLabel = null!;
    [At("10")] private readonly Node m_VipDescItem = null!;
    [At("11")] private readonly Grid m_VipDescGrid = null!;

    /// <summary>Index of the page shown. The page of VIP 1 has the index 0.</summary>
    private int m_CurVipIndex;

    private static IReadOnlyList<tagVipOnce> Levels => [.. FishConfig.Instance.m_VipConfig.VipMap.Values];

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    protected override void InitAndBindEvent()
    {
        m_Pay.Clicked += () =>
        {
            ShutDown();
            GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Gold);
        };
        m_BtnNext.Clicked += () => TurnPage(1);
        m_BtnPrevious.Clicked += () => TurnPage(-1);
        m_VipDescGrid.Fill(Levels, ShowPage, m_VipDescItem);
        ChooseFirstPage();
        Follow<tagRoleVipChangeEvent>(() =>
        {
            UpdateVipPayProgressInfo();
            ShowVipDetail();
        });
        Hear<tagRoleChangeEvent>(_ => UpdateVipPayProgressInfo());
    }

    protected override void OnClose() => ShutDown();

    /// <summary>
    /// Chooses the page with which the window opens: that of the player's own level or, below VIP 2, the last one
    /// shown.
    /// </summary>
    private void ChooseFirstPage()
    {
        var level = Me.GetVipLevel();
        if (level >= 2)
        {
            m_CurVipIndex = level - 1;
            return;
        }
        // The page shown last may be that of another player, who had a higher level.
        if (!IsCanShowLevelDetail(m_CurVipIndex))
            m_CurVipIndex = 0;
    }

    private static void ShowPage(Node page, tagVipOnce level)
    {
        var lines = StringTable.Instance.GetString($"VIPDesc{level.VipLevel}").Split(';');
        var icons = IconsOf(level);
        for (var i = 0; i < LinesOnPage; i++)
        {
            page[i].Shown = i < lines.Length;
            page[i].Need<Label>().Text = lines.ElementAtOrDefault(i) ?? "";
            page[i].SetSprite("Icon", icons.ElementAtOrDefault(i) ?? "");
        }
    }

    /// <summary>
    /// Returns the icons in the order of the texts: cannon, auto-fire or skills, relief gold, prizes, friends, contest
    /// points (if any), fish pool.
    /// </summary>
    private static List<string> IconsOf(tagVipOnce level)
    {
        var bestKind = level.CurrceyLevel.CanUseLauncher.Keys.Max();
        var bestCannon = LauncherSetting.Instance.LauncherDataList[bestKind];
        var cannonIcon = FishConfig.Instance.m_ItemInfo.m_ItemMap[bestCannon.nItemid].ItemIcon;
        var skillIcon = level.CurrceyLevel.IsCanLauncherAutoFire != 0 ? "item_auto" : "item_lightning";
        List<string> icons = [cannonIcon, skillIcon, "gold_1", "gifts", "friends"];
        if (level.TotalLevel.AddMonthScoreRate > 0)
            icons.Add("contests");
        icons.Add("goal_fish");
        return icons;
    }

    /// <summary>Whether the player can see a page: the levels up to one above his own.</summary>
    private static bool IsCanShowLevelDetail(int page) => page <= Me.GetVipLevel();

    private void UpdateVipPayProgressInfo()
    {
        var vip = PlayerRole.Instance.RoleVip;
        var paid = Me.GetTotalRechargeSum() / 100m;
        m_CurVipLevel.Text = $"VIP {Me.GetVipLevel()}";
        m_NextVipLevel.Text = $"VIP {vip.NextLevel}";
        m_VipPayProgressSprite.Value = vip.Progress;
        if (vip.Next is not { } next)
        {
            m_VipPayProgressLabel.Text = StringTable.Format("{0:0.00}", paid);
            m_VipTips.Text = StringTable.Instance.GetString("VIP_Pay_Sum1");
            return;
        }
        var need = next.NeedRechatgeRMBSum / 100m;
        m_VipPayProgressLabel.Text = StringTable.Format("{0:0.00}/{1:0.00}", paid, need);
        var tip = Me.GetVipLevel() == 0 ? "VIP_Pay_Sum0" : "VIP_Pay_Sum";
        var missing = Math.Max(0, need - paid);
        m_VipTips.Text = StringTable.Instance.GetString(tip, missing);
    }

    /// <summary>
    /// Returns the index of the page that is this many pages further. After the last page comes the first.
    /// </summary>
    private int PageBeside(int pages)
    {
        var count = Levels.Count;
        return (m_CurVipIndex + pages + count) % Math.Max(1, count);
    }

    /// <summary>Turns the pages, unless the player may not see the new one yet.</summary>
    private void TurnPage(int pages)
    {
        var page = PageBeside(pages);
        if (!IsCanShowLevelDetail(page))
            return;
        m_CurVipIndex = page;
        ShowVipDetail();
    }

    private void ShowVipDetail()
    {
        var count = Levels.Count;
        var lastPage = Math.Max(0, count - 1);
        m_CurVipIndex = Math.Clamp(m_CurVipIndex, 0, lastPage);
        for (var i = 0; i < count; i++)
            m_VipDescGrid.Node[i].Shown = i == m_CurVipIndex;
        m_BtnNext.Node.Shown = IsCanShowLevelDetail(PageBeside(1));
        m_BtnPrevious.Node.Shown = IsCanShowLevelDetail(PageBeside(-1));
        var level = m_CurVipIndex + 1;
        m_VipLevelIcon.Name = $"vip_{level}";
        m_VipLevelIconLabel.Text = $"{level}";
        m_VipLevelLabel.Text = StringTable.Instance.GetString("VIP_Present_Tips2", level);
    }
}
