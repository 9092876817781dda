using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>
/// The contest's part of the head bar: the player's score and rank, the contest's name, the number of players and the
/// time left. A click shows the ranking.
/// </summary>
public sealed class HeadContest
{
    [At("")] private readonly Node m_Node = null!;
    [At("")] private readonly PushButton m_Button = null!;
    [At("Score")] private readonly Label m_Score = null!;
    [At("Round")] private readonly Label m_Rank = null!;
    [At("Name")] private readonly Label m_Name = null!;
    [At("Players")] private readonly Label m_Players = null!;
    [At("Time")] private readonly Label m_Time = null!;
    [At("Coin")] private readonly Node m_MatchScore = null!;

    public HeadContest(Node node)
    {
        Lookup.Bind(this, node);
        m_Button.Clicked += static () => GlobalHallUIMgr.Instance.ShowMatchRankWnd();
    }

    public Vector3 ScorePlace => m_MatchScore.World.Translation;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    public void ShowScore() => m_Score.Write($"{Me.GetMonthScore():N0}");

    public void ShowAll()
    {
        ShowScore();
        // The index counts from 0.
        m_Rank.Write($"{Me.GetMonthIndex() + 1}");
        if (FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(Me.GetMonthID(), out var contest))
            m_Name.Text = contest.MonthName + StringTable.Instance.GetString("Y_Phone_Charge_Race");
        m_Players.Write($"{Contests.GetMonthSigUpPlayerSum(Me.GetMonthID())}");
        ShowTime();
    }

    public void ShowTime()
    {
        if (!m_Node.Visible || Me.GetMonthID() == 0)
            return;
        var end = Contests.GetMonthGameEndTime(Me.GetMonthID());
        m_Time.Write(GetEndTime(end, SystemTime.Instance.GetSystemDateTime));
    }

    /// <summary>
    /// Formats the time left as hh:mm:ss; the hours can exceed 24. The seconds of <paramref name="end"/> are ignored.
    /// </summary>
    public static string GetEndTime(DateTime end, DateTime now)
    {
        var endMinute = end.Date.AddMinutes((int)end.TimeOfDay.TotalMinutes);
        var left = endMinute - now;
        return left > TimeSpan.Zero ? $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}" : "00:00:00";
    }
}
