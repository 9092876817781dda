using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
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
        m_BaseWndObject!.SetText(
            "Center/Tips",
            StringTable.Instance.GetString("Tamsel_ShopTips8", RoleTamsel.Config.RankUpdate / 60)
        );
        HallRanks.Instance.Follow(m_BaseWndObject!, () =>
        {
            (m_Empty.Node.Shown, m_Empty.Text) = (TamselMap.Count == 0, HallRanks.Instance.WhyNone("Tamsel_NoRanks"));
            m_Grid.Fill(TamselMap, static (row, info) =>
            {
                var medal = row.At("RankIndexLabel/RankIndexSpirte");
                medal.Shown = info.bIndex is >= 1 and <= Medals;
                if (medal.Shown)
                    medal.Need<Sprite>().Name = $"Rank_Crown{info.bIndex}";
                row.SetText("RankIndexLabel", medal.Shown ? "" : info.bIndex.ToString(CultureInfo.InvariantCulture));
                row.SetText("NickName", info.NickName);
                row.SetText("FishLevelName", RoleTamsel.GetFishWeightName(info.Param) ?? "");
                row.SetText("Weight", RoleTamsel.Instance.GetWeightStr(false, info.Param));
                Faces.Show(row.At("HeadTexture").Need<Photo>(), info.dwFaceID, info.dwUserID);
                row.OnClick(() => RoleTamsel.Instance.OnLoadTamsel(info.dwUserID, EnterTamselType.RankEnter));
            });
        });
    }
}
