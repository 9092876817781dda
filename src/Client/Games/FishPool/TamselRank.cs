/*
 * Lists the fish ranking in a grid. InitAndBindEvent only registers ShowRanks with HallRanks, and
 * that callback fills the grid from TamselMap, with ShowFish drawing one row per entry. No ranking
 * is kept here: TamselMap reads it from HallRanks at each use.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The ranking of the heaviest fish. A tap on a row leads to that fish's pool.</summary>
[Layout("TamselRes/Prefab/", "TamselRank")]
public sealed class TamselRank : BaseWnd
{
    private const int Medals = 3;

    [At("Center/ScrollView/Grid")] private readonly Grid m_Grid = null!;
    [At("Center/Empty")] private readonly Label m_Empty = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static IReadOnlyList<tagRankInfo> TamselMap => HallRanks.Instance[(byte)RankType.Tamsel_Rank];

    protected override void InitAndBindEvent()
    {
        m_BaseWndObject!.OnClick("Center/CloseBtn", OnClose);
        // RankUpdate is divided by 60 to get minutes: 600 gives 10.
        var updateMinutes = RoleTamsel.Config.RankUpdate / 60;
        m_BaseWndObject!.SetText("Center/Tips", StringTable.Instance.GetString("Tamsel_ShopTips8", updateMinutes));
        HallRanks.Instance.Follow(m_BaseWndObject!, ShowRanks);
    }

    private void ShowRanks()
    {
        m_Empty.Node.Shown = TamselMap.Count == 0;
        m_Empty.Text = HallRanks.Instance.WhyNone("Tamsel_NoRanks");
        m_Grid.Fill(TamselMap, ShowFish);
    }

    private static void ShowFish(Node row, tagRankInfo info)
    {
        // Ranks 1 to 3 show a crown and no number: rank 2 gives "Rank_Crown2" and an empty label.
        // Rank 4 hides the crown and writes "4". The crown's node lies under the label's, so the
        // label is emptied and not hidden.
        var hasMedal = info.bIndex is >= 1 and <= Medals;
        var medal = row.At("RankIndexLabel/RankIndexSpirte");
        medal.Shown = hasMedal;
        if (hasMedal)
            medal.Need<Sprite>().Name = $"Rank_Crown{info.bIndex}";
        row.SetText("RankIndexLabel", hasMedal ? "" : info.bIndex.ToString(CultureInfo.InvariantCulture));
        row.SetText("NickName", info.NickName);
        row.SetText("FishLevelName", RoleTamsel.GetFishWeightName(info.Param) ?? "");
        // Param goes in as an amount of gold, which GetWeightStr writes as a weight.
        row.SetText("Weight", RoleTamsel.Instance.GetWeightStr(isMine: false, info.Param));
        Faces.Show(row.At("HeadTexture").Need<Photo>(), info.dwFaceID, info.dwUserID);
        row.OnClick(() => RoleTamsel.Instance.OnLoadTamsel(info.dwUserID, EnterTamselType.RankEnter));
    }
}
