/*
 * Lists the day's wins from the ranking that RoleTrov holds. Opening sets up the description and a
 * listener, then asks RoleTrov for the ranking; the rows are drawn only when TrovRanksChange is
 * heard. Each redraw reads the whole Rank_List again, and ShowWin fills one row from one entry.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.NineLines;

/// <summary>The day's highest wins in the nine-line slot.</summary>
[Layout("TrovRes/Prefab/UI/", "UI_Trov_Rank")]
public sealed class UI_Trov_Rank : BaseWnd
{
    private const int LongestName = 11;

    [At("ScrollView/Grid")] private readonly Grid m_Grid = null!;
    [At("Empty")] private readonly Label m_Empty = null!;
    [At("LabelDescrib")] private readonly Label m_Describ = null!;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        var minutes = FishConfig.Instance.m_FishUpdate.RankMinutes;
        m_Describ.Text = StringTable.Instance.GetString("Trov_Rank_Describ", minutes);
        // Listens before the request below, so that a change announced while it runs is not
        // missed. The message only signals; the data is read from RoleTrov.
        Hear<TrovRanksChange>(_ => ShowRank());
        RoleTrov.Instance.OnGetRankInfo();
    }

    private void ShowRank()
    {
        m_Empty.Node.Shown = RoleTrov.Instance.Rank_List.Count == 0;
        m_Grid.Fill(RoleTrov.Instance.Rank_List, ShowWin);
    }

    private static void ShowWin(Node row, Trov_RankInfo win)
    {
        row.SetText("NickName", Utility.GetNameStr(win.szNickName, LongestName));
        row.SetText("LineBet", win.SingleLineBet.ToString(CultureInfo.InvariantCulture));
        row.SetText("Reward/RewardLabel", RoleTrov.NameOf(win.AwardType) ?? "");
        // Only a win with the same symbol in all cells has a symbol to show.
        var isAlike = win.AwardType == (byte)Trov_Award.Alike && win.ImageType < (byte)Trov_CardType.Exit;
        // Set in both cases, so the row doesn't depend on what its sprite showed before. The check
        // against Exit also keeps PictureOf from being asked for a value beyond the symbols.
        row.At("Reward/RewardSprite").Shown = isAlike;
        if (isAlike)
            row.SetSprite("Reward/RewardSprite", RoleTrov.PictureOf((Trov_CardType)win.ImageType));
        row.SetText("Multiple", win.Rate.ToString(CultureInfo.InvariantCulture));
        row.SetText("RewardNum", Utility.NumberToStr(win.Bonus));
        // The time stamp counts seconds. The text has no year, for example "03-09 18:05".
        var time = SystemTime.Instance.GetDateTimeByTotalSec(win.TimeStamp);
        row.SetText("Times", time.ToString("MM-dd HH:mm", CultureInfo.InvariantCulture));
    }
}
