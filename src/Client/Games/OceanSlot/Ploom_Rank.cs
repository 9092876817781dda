/*
 * Fills a scrolling grid with the wins in RolePloom's Ranks, or shows a text that says why there
 * are none. InitAndBindEvent registers ShowRanks with Ranks, and each call rebuilds the list
 * through ShowWin.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The day's highest wins in the ocean slot.</summary>
[Layout("PloomRes/Prefab/", "Ploom_Rank")]
public sealed class Ploom_Rank : BaseWnd
{
    private static readonly Colour m_Darker = new(0xa8, 0xbc, 0xe0);

    [At("ScrollView/Grid")] private readonly Grid m_Grid = null!;
    [At("Empty")] private readonly Label m_Empty = null!;

    protected override bool IsPopUp => true;

    private static DailyRanks<Ploom_Rank_Info> Ranks => RolePloom.Instance.Ranks;

    protected override void InitAndBindEvent() => Ranks.Follow(m_BaseWndObject!, ShowRanks);

    private void ShowRanks()
    {
        m_Empty.Node.Shown = Ranks[0].Count == 0;
        m_Empty.Text = Ranks.WhyNone("Ploom_NoRanks");
        // Starts anew with each fill, so the first row is white, the second darker, the third
        // white again. This relies on the rows being filled in order.
        var isDark = false;
        m_Grid.Fill(Ranks[0], (row, win) =>
        {
            row.Need<Sprite>().Colour = isDark ? m_Darker : Colour.White;
            isDark = !isDark;
            ShowWin(row, win);
        });
    }

    private static void ShowWin(Node row, Ploom_Rank_Info win)
    {
        row.SetText("NickName", win.NickName);
        row.SetText("LineBet", win.BetEachLine.ToString(CultureInfo.InvariantCulture));
        row.SetText("WinType", StringTable.Instance.GetString(win.BonusTitle));
        row.SetText("Multiple", win.Multiple.ToString(CultureInfo.InvariantCulture));
        row.SetText("RewardNum", Utility.NumberToStr(win.Bonus));
        // The ranking stores the time as a number of seconds, which is converted to a date here.
        var time = SystemTime.Instance.GetDateTimeByTotalSec(win.Time);
        // In a custom format ":" stands for the culture's time separator; the invariant culture
        // keeps it a colon.
        row.SetText("Time", time.ToString("MM-dd HH:mm", CultureInfo.InvariantCulture));
    }
}
