/*
 * Shows one of three lists in a single grid, whichever the type buttons select. InitAndBindEvent
 * chooses the starting list, then hands ShowRank to the ranks held by RoleQuib; a button change
 * ends in ShowRank too. That method refills the grid through ShowWin, and both read m_CurRankType
 * to decide which columns have content.
 */
using System.Globalization;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// The day's highest wins of the gem game, in three lists: by a single group, by a whole round, and by the bonus ball.
/// </summary>
[Layout("QuibRes/Prefab/UI/", "QuibRank")]
public sealed class QuibRank : BaseWnd
{
    /// <summary>
    /// Serves both as an index into Ranks and as the value that m_Types reports, so the buttons
    /// must keep the order of the lists. List 1 matches neither constant and therefore shows the
    /// group but no rate.
    /// </summary>
    private const byte WinRank = 0;
    private const byte DragRank = 2;
    private const int Badges = 3;

    [At("Btns")] private readonly Choice m_Types = null!;
    [At("ScrollView/Grid")] private readonly Grid m_Grid = null!;
    [At("Heads/GroupHead")] private readonly Node m_GroupHead = null!;
    [At("Heads/RateHead")] private readonly Node m_RateHead = null!;
    [At("Empty")] private readonly Label m_Empty = null!;

    private byte m_CurRankType;

    protected override bool IsPopUp => true;

    private static DailyRanks<Quib_Rank_Info> Ranks => RoleQuib.Instance.Ranks;

    protected override void InitAndBindEvent()
    {
        m_CurRankType = WinRank;
        m_Types.Changed += type =>
        {
            m_CurRankType = (byte)type;
            ShowRank();
        };
        Ranks.Follow(m_BaseWndObject!, ShowRank);
    }

    private void ShowRank()
    {
        m_GroupHead.Alpha = m_CurRankType == DragRank ? 0 : 1;
        m_RateHead.Alpha = m_CurRankType == WinRank ? 1 : 0;
        m_Empty.Node.Shown = Ranks[m_CurRankType].Count == 0;
        m_Empty.Text = Ranks.WhyNone("Quib_NoRanks");
        m_Grid.Fill(Ranks[m_CurRankType], ShowWin);
    }

    private void ShowWin(Node row, Quib_Rank_Info win)
    {
        // bIndex 2 gives rank 3 and crown_3; bIndex 3 gives rank 4, which is past Badges and gets
        // no crown.
        var rank = win.bIndex + 1;
        // The invariant culture keeps the decimal point in every language, so 2.5 becomes x2.5.
        var multiple = string.Create(CultureInfo.InvariantCulture, $"x{win.Multiple}");
        var time = SystemTime.Instance.GetDateTimeByTotalSec(win.Time);
        row.SetText("RankNumber", $"{rank}");
        row.SetSprite("RankNumber/Sprite", rank <= Badges ? $"crown_{rank}" : "");
        row.SetText("Name", win.NickName);
        row.At("WinType").Shown = m_CurRankType != DragRank;
        row.SetSprite("WinType/Sprite", DiamondItem.PictureOf(win.GemKind));
        row.SetText("WinType/Size", $"x{win.GemNum}");
        row.SetText("Rate", m_CurRankType == WinRank ? multiple : "");
        row.SetText("RewardCoin", Utility.NumberToStr(win.Bonus));
        row.SetText("Time", time.ToString("MM-dd HH:mm", CultureInfo.InvariantCulture));
    }
}
