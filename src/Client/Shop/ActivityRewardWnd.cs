using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>
/// Shows the contents of rewards: a preview, a reward that the player can collect with a button, or what he has just
/// received.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "Show_RewardWnd")]
public sealed class ActivityRewardWnd : BaseWnd
{
    private const float Width = 640;

    [At("0")] private readonly PushButton m_PayGoBtn = null!;
    [At("1")] private readonly PushButton m_GetRewardBtn = null!;
    [At("2")] private readonly PushButton m_OnOkBtn = null!;
    [At("4")] private readonly Node m_RewardCaiDai = null!;
    [At("4/0")] private readonly Label m_RewardTitle = null!;
    [At("5")] private readonly Grid m_Grid = null!;
    [At("6")] private readonly Node m_Item = null!;
    private (byte ActivityID, uint NodeID) m_Goal;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    /// <summary>
    /// Previews a reward. Unlike the other uses of the window, this lets the player go on firing his cannon.
    /// </summary>
    public void PreviewRewardWnd(uint rewardID, ActivityType wndType)
    {
        var leadsToShop = wndType is ActivityType.PayActivity_UI or ActivityType.TimeLimitActivity_UI;
        if (leadsToShop)
            Show([rewardID], static window => window.m_PayGoBtn, title: null);
        else
            Show([rewardID], static window => window.m_OnOkBtn, title: null);
    }

    /// <summary>Shows the reward for a goal of an activity, with a button that collects it.</summary>
    public void GetRewardWnd(uint rewardID, uint activityID, uint nodeID, ActivityType wndType)
    {
        m_Goal = ((byte)activityID, nodeID);
        var isPaid = wndType == ActivityType.PayActivity_UI;
        var title = isPaid ? "Activity_PayReward_Chests" : "Activity_LevelReward_Chests";
        Show([rewardID], static window => window.m_GetRewardBtn, title);
    }

    /// <summary>Shows what the player has just received.</summary>
    public void ShowRewardWnd(ushort[] rewardID)
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_GoldJump);
        var rewards = rewardID.Select(static id => (uint)id);
        Show(rewards, static window => window.m_OnOkBtn, "Activity_PayReward_Chests");
    }

    protected override void InitAndBindEvent()
    {
        m_PayGoBtn.Clicked += () =>
        {
            GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Diamond);
            ShutDown();
        };
        m_GetRewardBtn.Clicked += () =>
        {
            PlayerRole.Instance.ActionManager.GetActionReward(m_Goal.ActivityID, m_Goal.NodeID);
            ShutDown();
        };
        m_OnOkBtn.Clicked += ShutDown;
    }

    protected override void OnClose() => ShutDown();

    private static void ShowItem(Node cell, (tagItemConfig Item, string Amount) gift)
    {
        var isCannon = gift.Item.ItemTypeID == EItemType.IT_Cannon;
        cell.SetSprite("Icon", gift.Item.ItemIcon);
        cell.At("Icon").Need<Sprite>().Size = isCannon ? new(55, 68) : new(72);
        cell.SetText("Icon/0", isCannon ? "" : gift.Amount);
    }

    /// <summary>Shows rewards. The window may already be open with others, so this sets every part of it.</summary>
    /// <param name="choose">Returns the only button that is shown. It is called when the window is open, since the
    /// buttons don't exist before.</param>
    /// <param name="title">Key of the title; null for a preview, which has none.</param>
    private void Show(IEnumerable<uint> rewards, Func<ActivityRewardWnd, PushButton> choose, string? title)
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        if (m_BaseWndObject is not { } window)
            return;
        var chosen = choose(this);
        m_PayGoBtn.Node.Shown = m_PayGoBtn == chosen;
        m_GetRewardBtn.Node.Shown = m_GetRewardBtn == chosen;
        m_OnOkBtn.Node.Shown = m_OnOkBtn == chosen;
        m_RewardCaiDai.Shown = title is not null;
        m_RewardTitle.Text = title is null ? "" : StringTable.Instance.GetString(title);
        if (title is not null)
            WndManager.Instance.Push(window);
        var gifts = rewards.SelectMany(Grants.Of);
        m_Grid.Fill([.. gifts], ShowItem, m_Item);
        // Shrinks the row of items to the window's width if necessary, and centres it.
        var scale = Math.Min(1, Width / m_Grid.Extent.X);
        m_Grid.Node.Scale = new(scale);
        var shownWidth = m_Grid.Extent.X * scale;
        m_Grid.Node.Place = m_Grid.Node.Place with { X = -shownWidth / 2 };
    }
}
