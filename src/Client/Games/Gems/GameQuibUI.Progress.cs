using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>The player's progress: the levels, their locks, and the end of the game.</summary>
public sealed partial class GameQuibUI
{
    private bool IsFinished => m_Opened == Locks;

    private int CompletedLevels => m_Opened / LocksOfLevel;

    /// <summary>The level that the next round is played in, from 1; the last one if the game is finished.</summary>
    private int CurrentLevel => Math.Min(CompletedLevels + 1, QuibStacks.Stages);

    private void ShowLevel(int level)
    {
        m_Level.Text = StringTable.Instance.GetString("Quib_Level", level);
        var smallestGroup = RoleQuib.Config.LevelMap[level].MiniLine;
        m_Hint.SetText("Groups", StringTable.Instance.GetString("Quib_HintGroups", smallestGroup));
        for (var i = 0; i < m_Frames.Children.Count; i++)
        {
            var isCurrent = i == level - 1;
            m_HintGems[i].Shown = isCurrent;
            m_Frames[i].Shown = isCurrent;
        }
    }

    /// <summary>Announces that the last lock of <paramref name="level"/> is open, then shows the next level.</summary>
    private IEnumerable<Wait> ShowDoor(int level)
    {
        var smallestGroup = RoleQuib.Config.LevelMap[level + 1].MiniLine;
        PlaySound(OrdianryMusic.goodluck);
        m_Door.SetText("Title", StringTable.Instance.GetString("Quib_Door", level));
        m_Door.SetText("Groups", StringTable.Instance.GetString("Quib_HintGroups", smallestGroup));
        m_Door.Shown = true;
        Speakers.Instance.Join(Speaker.Wonderful, m_Door);
        TweenControl.TweenScaleEffect(m_Door, 0.3f, 0, 1, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(2.4f);
        yield return Wait.For(Hide(m_Door));
        ShowLevel(level + 1);
    }

    /// <summary>
    /// Shows the first <paramref name="locks"/> locks as open, and how many keys the level still needs.
    /// </summary>
    private void ShowOpenLocks(int locks)
    {
        m_Opened = Math.Clamp(locks, 0, Locks);
        for (var i = 0; i < Locks; i++)
            m_Boxes[i].Alpha = i < m_Opened ? 0 : 1;
        var missingKeys = LocksOfLevel - m_Opened % LocksOfLevel;
        // The last level is followed by the bonus ball.
        var level = CompletedLevels + 1;
        var isLastLevel = level == QuibStacks.Stages;
        var key = isLastLevel ? "Quib_KeysToBall" : "Quib_KeysToLevel";
        m_Keys.Node.Shown = !IsFinished;
        m_Keys.Text = StringTable.Instance.GetString(key, missingKeys, level + 1);
    }

    /// <summary>Fills the board with gems to look at until the next round begins.</summary>
    private void ShowIdleGems() => m_Gems.ShowIdle(RoleQuib.Config.LevelMap[CurrentLevel]);

    private void ShowEnd(bool isOver)
    {
        if (isOver)
        {
            m_Lottery.Shown = false;
            m_IsAutoPlay = false;
        }
        m_End.Shown = isOver && m_Held != 0;
        m_EndNoneMoney.Shown = isOver && m_Held == 0;
    }

    private void NewGame()
    {
        m_Held = 0;
        m_Lottery.Shown = false;
        m_Wins.Drop(m_Wins.Count);
        ShowOpenLocks(0);
        ShowIdleGems();
        ShowLevel(1);
        ShowEnd(false);
        ShowMoney();
    }

    /// <summary>
    /// Applies the progress that the hall sends whenever the player joins. After a reconnect a round may still be on
    /// the screen: then it is shown to its end first, and <see cref="EndRound"/> applies the progress.
    /// </summary>
    private void ApplyStage()
    {
        var isRoundShown = m_Round is { IsOver: false };
        if (m_StageToApply is not { } stage || isRoundShown)
            return;
        m_StageToApply = null;
        m_Held = stage.GlobelSum;
        ShowStage(stage);
        if (m_Gems.IsAtRest)
            ShowIdleGems();
        // If the ball's window still waits for the hall's reply, the reply was lost with the connection: the ball has
        // been thrown, and a new game has begun.
        if (!IsFinished)
            m_FinalGet.CloseUnlessDropped();
        ShowEnd(IsFinished && !m_FinalGet.IsShow());
        ShowMoney();
    }

    /// <summary>Shows the player's level and its open locks.</summary>
    private void ShowStage(LC_Cmd_GetStageAndBrickLeft stage)
    {
        // Stage counts the completed levels.
        var isGameFinished = stage is { Stage: QuibStacks.Stages, BrickLeft: LocksOfLevel };
        if (isGameFinished)
        {
            ShowOpenLocks(Locks);
            ShowLevel(QuibStacks.Stages);
            return;
        }
        var level = stage.Stage + 1;
        // An unknown level counts as the first.
        if (!RoleQuib.Config.LevelMap.ContainsKey(level))
            level = 1;
        ShowOpenLocks(level * LocksOfLevel - stage.BrickLeft);
        ShowLevel(level);
    }
}
