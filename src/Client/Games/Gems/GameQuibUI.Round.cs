using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Resources.OrdianryMusic;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Shows a round: the old gems fly off, new ones drop, keys open locks, and groups of gems burst and pay.
/// </summary>
public sealed partial class GameQuibUI
{
    private static readonly Vector3 m_RewardStart = new(252, -320, 0);
    private static readonly Vector3 m_RewardCenter = new(252, -90, 0);

    [At("Left/Hint")] private readonly Node m_Hint = null!;
    [At("Left/Hint/Gems")] private readonly Node m_HintGems = null!;
    [At("Left/List/Grid/Item")] private readonly Node m_Item = null!;
    [At("Center/DiamondParents/DiamondRewardItem")] private readonly Node m_Popup = null!;
    [At("Center/DiamondParents/AllReward")] private readonly Node m_AllReward = null!;
    [At("Center/DiamondParents/GetLottery")] private readonly Node m_Lottery = null!;
    [At("Center/DiamondParents/Door")] private readonly Node m_Door = null!;
    [At("Center/DiamondParents/Key")] private readonly Node m_Key = null!;

    private QuibWins m_Wins = null!;
    private QuibGems m_Gems = null!;
    private Routine? m_Round;
    private Routine? m_TotalCount;
    private LC_Cmd_GetStageAndBrickLeft? m_StageToApply;

    private static void PlaySound(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    private Routine RunSteps(IEnumerable<Wait> steps) =>
        RunningClient.Current.Stage.Schedule.Run(m_BaseWndObject!, steps);

    private void BeginRound()
    {
        m_IsBusy = true;
        m_IsReplyWanted = false;
        RefreshButtons();
        RunSteps(ShowEndClearAllDiamond());
    }

    /// <summary>Clears away what the last round has left on the screen, then asks the hall for a new round.</summary>
    private IEnumerable<Wait> ShowEndClearAllDiamond()
    {
        if (m_Lottery.Shown)
            yield return Wait.For(Hide(m_Lottery));
        if (m_Gems.IsAtRest)
        {
            // The gems on the board belong to no round: they fly off while the client already waits for the hall.
            PlaySound(yibabaoshisachulai);
            m_Gems.Scatter();
        }
        else if (!m_Gems.IsEmpty)
        {
            // The list of wins slides away completely, and is emptied after that.
            m_Wins.MoveUp(m_Wins.Count);
            PlaySound(yibabaoshisachulai);
            m_Gems.Scatter();
            yield return Wait.Seconds(1);
            m_Wins.Drop(m_Wins.Count);
            m_Gems.Clear();
            yield return Wait.Seconds(0.1f);
            ShowLevel(CurrentLevel);
        }
        m_LastBet = (LineBet, m_Lines.Step);
        Table.OnStartGame((byte)m_LastBet.Lines, m_LastBet.Bet);
        m_IsReplyWanted = true;
        m_SecondsSinceBet = 0;
        m_Reply.Begin(m_BaseWndObject!, GiveUp);
    }

    /// <summary>
    /// Stops waiting for the hall and tells the player. The hall's reply still counts if it arrives before the next
    /// bet.
    /// </summary>
    private void GiveUp()
    {
        m_Reply.End();
        Tip("MiniGame_NoAnswer", 3);
        AllowNewBet();
    }

    /// <summary>Ends automatic play and lets the player bet again.</summary>
    private void AllowNewBet()
    {
        m_IsBusy = false;
        m_IsAutoPlay = false;
        if (m_Gems.IsEmpty)
            ShowIdleGems();
        RefreshButtons();
    }

    private void GetServerDiamondInfo(CL_QuibGameInfo info)
    {
        // While the window of the bonus ball is open, that window handles the reply.
        if (m_FinalGet.IsShow())
            return;
        if (!m_IsReplyWanted)
        {
            // This reply came too late to be shown, for example after the player has begun the next round. Joining
            // again makes the hall send the player's progress.
            if (info.Result)
                Table.OnJoinRoom();
            return;
        }
        m_IsReplyWanted = false;
        m_Reply.End();
        if (!info.Result)
        {
            AllowNewBet();
            return;
        }
        m_IsBusy = true;
        m_TotalCount?.Stop();
        m_TotalCount = CountUp.Run(m_BaseWndObject!, m_Total, info.lCurrentTotal, ShowTotal);
        // Where the player's own gold didn't cover the bet, the hall has taken the rest (needDelte) from the gold that
        // it holds for him in this game.
        m_Held -= Table.needDelte;
        ShowMoney();
        m_Round = RunSteps(ShowRound(info));
    }

    private IEnumerable<Wait> ShowRound(CL_QuibGameInfo info)
    {
        var stacks = QuibStacks.UnZip(info);
        var round = new QuibRound(RoleQuib.Config, info.cStage, stacks, m_LastBet.Bet, m_LastBet.Lines);
        var levelsBefore = CompletedLevels;
        ShowLevel(round.Level.Level);
        yield return Wait.For(m_Gems.Show(round));
        yield return Wait.For(ClearGroups(round));
        // The keys that were cleared have opened their locks by now.
        var hasCompletedLevel = CompletedLevels > levelsBefore;
        yield return Wait.Seconds(0.6f);

        if (round.Cheer is { } cheer)
            PlaySound(cheer);
        if (round.IsSuper)
        {
            m_IsAutoPlay = false;
            ShowSum(m_Lottery, info.lSuperBonusUnit);
            // Hides the banner only if the round has completed a level. Otherwise it stays until the next round.
            if (hasCompletedLevel)
            {
                yield return Wait.Seconds(2.5f);
                yield return Wait.For(Hide(m_Lottery));
            }
        }
        else if (round.HasBanner)
        {
            ShowSum(m_AllReward, round.Won);
            yield return Wait.Seconds(1.6f);
            yield return Wait.For(Hide(m_AllReward));
        }

        m_Held = info.lNowPoint;
        ShowMoney();
        m_Notices.Release();
        if (hasCompletedLevel && !IsFinished)
            yield return Wait.For(ShowDoor(levelsBefore + 1));
        yield return Wait.Seconds(0.6f);
        EndRound();
    }

    /// <summary>Shows how keys and groups of gems are cleared and the board is refilled, until none are left.</summary>
    private IEnumerable<Wait> ClearGroups(QuibRound round)
    {
        var found = round.Find();
        while (found.Count > 0)
        {
            // Find returns either all keys as a single group, or groups of gems.
            var isKey = found[0].m_BoxType == DiamondType.GoldKey;
            if (isKey)
                yield return Wait.For(DeleteKey(found[0]));
            else
                yield return Wait.For(ShowRewardItemTween(round, found));
            var clearedCells = found.SelectMany(static group => group.m_Positionlist);
            m_Gems.Remove(clearedCells);
            round.Take(found);
            yield return Wait.For(m_Gems.Fill(round));
            found = round.Find();
        }
    }

    private static IEnumerable<Wait> Hide(Node banner)
    {
        TweenControl.TweenScaleEffect(banner, 0.3f, 1, 0, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.3f);
        banner.Shown = false;
    }

    private void ContinueAutoPlay()
    {
        if (IsHaveEnoughMoney())
            BeginRound();
    }

    private void EndRound()
    {
        m_IsBusy = false;
        m_Round = null;
        ApplyStage();
        if (IsFinished)
            ShowEnd(true);
        else if (m_IsAutoPlay)
            ContinueAutoPlay();
        RefreshButtons();
    }

    private IEnumerable<Wait> DeleteKey(LineDiamond keys)
    {
        yield return Wait.Seconds(0.3f);
        PlaySound(baoshixiaochu);
        m_Gems.Burst(keys.m_Positionlist);
        var nextLock = m_Opened;
        foreach (var cell in keys.m_Positionlist)
        {
            // More keys than locks: the rest opens nothing.
            if (nextLock == Locks)
                break;
            FlyKeyToLock(nextLock, m_Gems.PlaceOf(cell));
            nextLock++;
        }
        yield return Wait.Seconds(0.8f);
    }

    /// <summary>Shows a key flying to lock <paramref name="number"/> (counted from 0), then opens the lock.</summary>
    private void FlyKeyToLock(int number, Vector3 from)
    {
        var box = m_Boxes[number];
        var to = m_Boxes.Place + box.Place - m_Cave.Place;
        var key = m_Key.CopyUnder(m_Cave);
        var motions = RunningClient.Current.Stage.Motions;
        key.Shown = true;
        motions.Scale(key, new(1.4f), new(0.5f), 0.5f, new(Ease.In));
        motions.Place(key, from, to, 0.5f, new(Ease.Smooth, Done: OpenLock));

        void OpenLock()
        {
            key.Drop();
            m_Gems.Flash(to, box.Need<Sprite>().Name, 18);
            ShowOpenLocks(Math.Max(m_Opened, number + 1));
        }
    }

    /// <summary>
    /// Bursts one group after the other. For each of them, adds one row to the list of wins for every line that the
    /// player has bet on.
    /// </summary>
    private IEnumerable<Wait> ShowRewardItemTween(QuibRound round, List<LineDiamond> groups)
    {
        yield return Wait.Seconds(1);
        for (var i = 0; i < groups.Count; i++)
        {
            var group = groups[i];
            // round.Groups doesn't contain the groups of this step yet.
            var isFirst = round.Groups + i == 0;
            PlaySound(baoshixiaochu);
            PlaySound(isFirst ? combo_normal : combo_fast);
            m_Gems.Burst(group.m_Positionlist);
            yield return Wait.Seconds(1);

            var surplus = m_Wins.SurplusWith(m_LastBet.Lines);
            if (surplus > 0)
            {
                m_Wins.MoveUp(surplus);
                yield return Wait.Seconds(0.5f);
            }
            m_Wins.Add(group, round.WinOf(group), m_LastBet.Lines, surplus);
            yield return Wait.For(ShowPopup(group));
            m_Wins.Drop(surplus);
        }
    }

    /// <summary>Shows the kind and the size of a group in the middle of the board for a moment.</summary>
    private IEnumerable<Wait> ShowPopup(LineDiamond group)
    {
        var popup = m_Popup.CopyUnder(m_Cave);
        QuibWins.ShowGroup(popup, group);
        popup.Shown = true;
        TweenControl.TweenPositionEffect(popup, 0.5f, m_RewardStart, m_RewardCenter, isfrom: true, delaytime: 0);
        TweenControl.TweenScaleEffect(popup, 0.5f, 0.8f, 1, isfrom: true, delaytime: 0);
        TweenControl.TweenAlphaEffect(popup, 0.5f, 0, 1, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.8f);

        var end = m_RewardCenter with { Y = 200 };
        popup.Stage!.Motions.Place(popup, from: null, end, 0.5f, new(Ease.Smooth));
        TweenControl.TweenScaleEffect(popup, 0.5f, 1, 0, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.5f);
        popup.Drop();
    }

    private static void ShowSum(Node banner, long sum)
    {
        banner.SetText("Label", Utility.NumberToStr(sum));
        banner.Shown = true;
        Speakers.Instance.Join(Speaker.Wonderful, banner);
        TweenControl.TweenScaleEffect(banner, 0.3f, 0, 1, isfrom: true, delaytime: 0);
    }
}
