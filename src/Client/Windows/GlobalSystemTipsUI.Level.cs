using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>The part of the window that shows a new level and the reward for it.</summary>
public sealed partial class GlobalSystemTipsUI
{
    public void ShowToUpgrade(uint level, float lifetime, uint rewardId)
    {
        // Tips that the player hasn't seen yet follow after the new level. Only the first one can have been seen, since
        // the others wait for it.
        var seenTips = m_IsSeen ? 1 : 0;
        var unseenTips = m_Tips.Skip(seenTips).ToArray();
        ShutDown();
        OpenUI(OpenUIStyle.None);

        m_HasNewLevel = true;
        m_Level.Text = ((byte)level).ToString(CultureInfo.InvariantCulture);
        var hasVisibleReward = false;
        if (rewardId != 0)
            hasVisibleReward = TryShowReward(rewardId);

        // The level itself disappears first. Its reward stays longer, and so does the part of the window with both.
        m_SecondsOfLevel = lifetime;
        m_SecondsOfLevelPart = hasVisibleReward ? RewardSeconds : lifetime;
        m_LifeTime = m_SecondsOfLevelPart;

        Speakers.Instance.Join(Speaker.Level, m_Level.Node);
        TakeTurns();
        Array.ForEach(unseenTips, AddTip);
    }

    /// <summary>
    /// Hides the new level and its reward. Also called when the player leaves the room, so that they don't cover the
    /// next screen.
    /// </summary>
    public void CloseToUpgrade()
    {
        if (m_BaseWndObject is null || !m_HasNewLevel)
            return;
        m_HasNewLevel = false;
        m_ToUpgrade.Shown = false;
        if (m_TipPart is null)
            ShutDown();
    }

    private void UpdateLevel(float delta)
    {
        var isLevelOver = CountDown(ref m_SecondsOfLevel, delta);
        if (isLevelOver)
            HideLevel();
        var isButtonDue = CountDown(ref m_SecondsToButton, delta);
        if (isButtonDue)
            m_Ok.Node.Shown = true;
        var isCloseDue = CountDown(ref m_SecondsToClose, delta);
        if (isCloseDue)
            CloseToUpgrade();
    }

    /// <summary>Counts down, and returns true once when the time is up.</summary>
    private static bool CountDown(ref float left, float delta)
    {
        if (left <= 0)
            return false;
        left -= delta;
        return left <= 0;
    }

    /// <summary>Hides the level itself. Its reward stays.</summary>
    private void HideLevel()
    {
        foreach (var part in m_ToUpgrade.Children)
            part.Shown &= part == m_Reward;
    }

    /// <summary>
    /// Shows the first item with a time limit, such as a borrowed cannon. Others aren't announced: the player sees gold
    /// and cards where they are added. Returns false if the reward contains no such item.
    /// </summary>
    private bool TryShowReward(uint rewardId)
    {
        if (FishConfig.Instance.GetRewardOnceByID((ushort)rewardId) is not { } reward)
        {
            LogMgr.Log("null");
            return false;
        }
        foreach (var grant in reward.RewardItemVec)
        {
            if (grant.LastMin <= 0)
                continue;
            if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(grant.ItemID, out var item))
                continue;
            var minutes = grant.LastMin.ToString(CultureInfo.InvariantCulture);
            ShowReward(item, minutes);
            return true;
        }
        return false;
    }

    private void ShowReward(tagItemConfig item, string minutes)
    {
        m_ToUpgrade.Place += new Vector3(0, 60, 0);
        m_SecondsToClose = 0;
        m_SecondsToButton = ButtonDelay;
        m_Reward.Shown = true;
        m_Ok.Node.Shown = false;
        m_RewardIcon.Name = item.ItemIcon;
        var text = StringTable.Instance.GetString("LimitTime_Launcher_Tips");
        m_RewardText.Text = text.Replace("@", minutes, StringComparison.Ordinal);
    }
}
