using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>Plays the hall's messages about a chest, in order.</summary>
public sealed partial class SceneChestMgr
{
    /// <summary>
    /// Shows the chest that the hall has opened. If the hall repeats an earlier chest, it is shown at once, with the
    /// boxes that are already open.
    /// </summary>
    public void ShowChestWindow(tagChestActionEvent action)
    {
        var chest = action.ActionChest;
        if (!action.IsReset)
        {
            m_MessageList.Enqueue(() => DoShow(chest, isAtOnce: false));
            return;
        }
        OnReset();
        // The sum includes the chest that is open, so it is at least 1.
        m_ArrivedChests = Math.Max((byte)1, action.ChestSum);
        DoShow(chest, isAtOnce: true);
        foreach (var box in chest.ChestArray)
            OnOpenBox(isImmediate: true, box.Index, box.RewardID, box.RewardOnlyID, isChosen: true);
        SetCostInfo();
    }

    /// <summary>
    /// Ends the chest: opens the remaining boxes with random prizes that the player could have won, then hides the
    /// window.
    /// </summary>
    public void HideChestWindow() => m_MessageList.Enqueue(TryEnd);

    /// <param name="isChosen">True if the player has chosen the box.</param>
    public void OnOpenBox(bool isImmediate, byte index, byte rewardId, byte onceId, bool isChosen)
    {
        if (m_Type is null || !m_RewardIDs.Contains(rewardId))
            return;

        var box = m_BtnInfo.ElementAtOrDefault(index);
        if (box is null || box.IsChecked)
            return;

        var prizes = m_Type.RewardInfo.RewardMap[rewardId].RewardLog;
        if (!prizes.TryGetValue(onceId, out var prize))
        {
            StrayIds.Instance.Tell("chest reward", onceId);
            return;
        }
        m_RewardIDs.Remove(rewardId);
        box.Rock(Prize.Of(prize.RewardID), isChosen, isImmediate);

        // Includes the box that Rock has just begun to open.
        var openCount = m_BtnInfo.Count(static item => item.IsChecked);
        m_MessageDelay = openCount > m_Type.CostInfo.MaxCostNum ? LongSeconds : ShortSeconds;
    }

    /// <returns>Always true: unlike the end of a chest, its beginning is played in one step.</returns>
    private bool DoShow(tagChestInfo chest, bool isAtOnce)
    {
        if (FishConfig.Instance.m_ChestInfo.ChestMap.GetValueOrDefault(chest.ChestTypeID) is not { } type)
            return true;
        ShowBg();
        SetBoxCount();
        m_Type = type;
        m_ChestOnlyID = chest.ChestOnlyID;
        m_RewardIDs.Clear();
        m_RewardIDs.AddRange(type.RewardInfo.RewardMap.Keys);

        // ActionTime is when the chest opened. If the hall gives the chest more time than its type usually has, that is
        // in the future, and the age is below 0.
        var ageMilliseconds = unchecked((int)(Utility.GetTickCount() - chest.ActionTime));
        m_DealTime = type.ExisteSec - ageMilliseconds / 1000;

        if (isAtOnce)
            Array.ForEach(m_BtnInfo, static box => box.ComeIn(isAtOnce: true));
        else if (!m_BtnInfo[0].IsIn) // If the first box is there, the others are on their way.
            BeginToCome(ShowSeconds);
        if (AreBoxesIn)
            SetCostInfo();
        return true;
    }

    /// <summary>Opens one of the remaining boxes or, if none is left, ends the chest.</summary>
    /// <returns>True if the chest has ended.</returns>
    private bool TryEnd()
    {
        if (!AreBoxesIn)
            return false;

        m_LabelTime.Text = "";
        var closed = Array.FindIndex(m_BtnInfo, static box => !box.IsChecked);
        if (m_RewardIDs.Count > 0 && closed >= 0)
        {
            var rewardID = m_RewardIDs[0];
            var prizeID = AnyPrizeOf(rewardID);
            // Also removes the reward from m_RewardIDs, so the next box gets another one.
            OnOpenBox(isImmediate: false, (byte)closed, rewardID, prizeID, isChosen: false);
            return false;
        }

        m_ArrivedChests--;
        Hide();
        return true;
    }

    /// <summary>Returns the ID of a random prize of one of the open chest's rewards.</summary>
    private byte AnyPrizeOf(byte rewardID)
    {
        var prizes = m_Type!.RewardInfo.RewardMap[rewardID].RewardLog;
        var index = m_Glitter.Chance.Next(prizes.Count);
        return prizes.GetAt(index).Key;
    }

    /// <summary>Plays the hall's messages: at most one in each frame, and none before its chest has arrived.</summary>
    private void PlayMessages(float delta)
    {
        m_MessageDelay -= delta;
        if (m_MessageList.Count == 0)
        {
            GiveUp(delta);
            return;
        }
        m_Idle = 0;
        // No chest will come if the fish had already left the sea when the client learned of the catch. Count it as
        // arrived, so that its messages are played.
        if (m_ArrivedChests == 0 && !IsChestComing())
            m_ArrivedChests = 1;

        if (m_ArrivedChests == 0 || m_MessageDelay > 0)
            return;

        var play = m_MessageList.Peek();
        var isDone = play();
        if (isDone)
            m_MessageList.Dequeue();
    }

    private bool IsChestComing() => !m_FlyBoxs.IsEmpty || m_Packages.IsAnyDying();

    /// <summary>Closes the window if a chest has arrived but the hall doesn't open it.</summary>
    private void GiveUp(float delta)
    {
        var isWaiting = m_ArrivedChests > 0 && m_Type is null && m_FlyBoxs.IsEmpty;
        m_Idle = isWaiting ? m_Idle + delta : 0;
        if (m_Idle > Patience)
            OnReset();
    }
}
