/*
 * Fills a fixed set of rows from the contest data that PlayerRole holds. InitAndBindEvent sets the
 * title and registers the handlers; from then on, change events redraw the player's own row or the
 * list of the best. Both paths end in Show, which writes one row and expects the same child names
 * in each.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Ranking of the contest that the player takes part in: his own row and the best four players.</summary>
[Layout("SceneRes/UI/", "Scene_Match_Rank")]
public sealed class SceneMatchRank : BaseWnd
{
    private const uint LastCrown = 3;

    [At("Title")] private readonly Label m_TitleLabel = null!;
    [At("Me")] private readonly Node m_Me = null!;
    [At("Best")] private readonly Node m_Best = null!;

    protected override bool IsPopUp => true;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    protected override void InitAndBindEvent()
    {
        // An unknown month leaves the title as the layout has it.
        if (FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(Me.GetMonthID(), out var texts))
            m_TitleLabel.Text = texts.MonthName;
        Follow<tagMatchListChange>(ShowBest);
        Follow<tagMonthChangeEvent>(ShowMe);
        Hear<tagMatchScoreAddEvent>(_ => ShowMe());
    }

    private static void Show(Node row, uint rank, uint userID, uint face, string name, uint score)
    {
        // Ranks 1 to 3 get a crown picture whose name ends in the rank, so a higher LastCrown
        // needs more pictures. Rank 4, like rank 0, shows its number instead.
        var hasCrown = rank is > 0 and <= LastCrown;
        row.At("Mark/Crown").Shown = hasCrown;
        row.At("Mark/Place").Shown = !hasCrown;
        if (hasCrown)
            row.SetSprite("Mark/Crown", $"Information_Rank_Crown{rank}");
        row.SetText("Mark/Place", $"{rank}");
        var photo = row.At("Head").Need<Photo>();
        Faces.Show(photo, face, userID);
        row.SetText("Name", name);
        row.SetText("Score", StringTable.Instance.GetString("Score_panel", Utility.NumberToStr(score)));
    }

    /// <summary>
    /// The month index counts from 0, so index 0 is shown as rank 1, with a crown.
    /// </summary>
    private void ShowMe() =>
        Show(m_Me, Me.GetMonthIndex() + 1, Me.GetUserID(), Me.GetFaceID(), Me.GetNickName(), Me.GetMonthScore());

    /// <summary>Shows the best players. The list ends at its first empty entry.</summary>
    private void ShowBest()
    {
        // A missing list counts as empty, which hides all rows.
        var best = PlayerRole.Instance.MonthManager.GetMonthList() ?? [];
        var count = best.TakeWhile(static player => player.dwUserID != 0).Count();
        for (var i = 0; i < m_Best.Children.Count; i++)
        {
            // The layout's rows set the limit: with 4 rows and 2 players, rows 0 and 1 are filled
            // and the others hidden; players beyond the last row are left out.
            m_Best[i].Shown = i < count;
            if (i >= count)
                continue;

            var player = best[i];
            Show(m_Best[i], (uint)i + 1, player.dwUserID, player.FaceID, player.NickName, player.Score);
        }
    }
}
