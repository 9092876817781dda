/*
 * Hands the settings' SortFishList to the grid, with ShowFish as the callback that fills one row
 * from one entry, so rows follow that list's order.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Window that lists how much each kind of fish pays.</summary>
[Layout("ExtraRes/UI/Predab/", "FishSeedWnd")]
public sealed class FishSeedWnd : BaseWnd
{
    [At("List/Grid")] private readonly Grid m_Grid = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent() => m_Grid.Fill(FishSetting.Instance.SortFishList, ShowFish);

    private static void ShowFish(Node row, FishSetting.OrderFishByGold fish)
    {
        row.SetSprite("Picture", FishResManager.Instance.GetFishPicture(fish.FishID));
        // Joins number and text: Gold 20 gives "20" followed by the string table's "Multiple"
        // entry.
        row.SetText("Multiple", fish.Gold + StringTable.Instance.GetString("Multiple"));
        // FishDataList is indexed by ArrIndex, not by the FishID that selects the picture.
        row.SetText("Name", FishSetting.Instance.FishDataList[fish.ArrIndex].Name);
    }
}
