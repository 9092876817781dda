using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>What it costs to be somebody else: a thing from the bag. Where that lacks, the hall takes money for it, of all three kinds.</summary>
internal readonly record struct ChangePrice(uint ItemID, uint Sum)
{
    public static ChangePrice OfName => new(Rules.ChangeNickNameNeedItemID, PlayerRole.Instance.RoleInfo.HasGuestName ? 0 : Rules.ChangeNickNameNeedItemSum);

    public static ChangePrice OfGender => new(Rules.ChangeGenderNeedItemID, Rules.ChangeGenderNeedItemSum);

    private static tagFishSystem Rules => FishConfig.Instance.m_SystemConfig;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private tagItemConfig? Thing => FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(ItemID);

    /// <summary>So many of them he would pay for with money.</summary>
    private uint Lacking => ItemID == 0 ? 0 : Sum - Math.Min(Sum, Bag.GetItemSum(ItemID, false));

    private bool CanPay => Bag.GetItemSum(ItemID, true) >= Sum;

    /// <summary>Shows it beside the button. Its rows are filled from above.</summary>
    public void Show(Node price)
    {
        // Whoever lacks one kind of money has to buy the thing itself.
        var parts = Lacking > 0 && CanPay ? Money() : ItemID == 0 || Sum == 0 ? [] : [(Thing?.ItemIcon ?? "", $"x{Sum}", "")];
        // One alone stands in the middle.
        var first = parts.Count == 1 ? 1 : 0;
        for (var i = 0; i < price.Children.Count; i++)
        {
            var part = parts.ElementAtOrDefault(i - first);
            price[i].Shown = part.Icon is not null;
            price[i].SetSprite("Icon", part.Icon ?? "");
            price[i].SetText("Sum", part.Amount ?? "");
        }
    }

    /// <summary>Money is asked about. Who has the thing changes at once, and who can't pay hears of it.</summary>
    public void Pay(Action change)
    {
        if (Lacking == 0 || !CanPay)
        {
            change();
            return;
        }
        var money = string.Join(" + ", Money().Select(static part => $"{part.Amount} {StringTable.Instance.GetString(part.Name)}"));
        GlobalHallUIMgr.Instance.ShowConfirmMessgeWnd(new()
        {
            Mode = ConfirmDialogType.ConfirmAndCancel,
            Message = StringTable.Instance.GetString("Profile_PayMoney", Thing?.ItemName, money),
            OnClickConfirm = _ => change(),
        });
    }

    /// <summary>All of it is paid. Empty where the hall takes none.</summary>
    private List<(string Icon, string Amount, string Name)> Money()
    {
        if (FishConfig.Instance.m_ItemConvertInfo.m_ConvertMap.GetValueOrDefault(ItemID) is not { Globel: > 0, Medal: > 0, Currey: > 0 } price)
            return [];
        return
        [
            ("CommonCoin", Utility.NumberToStr(price.Globel * Lacking), "Coin"),
            ("CommonDiamond", Utility.NumberToStr(price.Currey * Lacking), "Diamond"),
            ("Ticket", Utility.GetMedalNumShow(price.Medal * Lacking), "Medal"),
        ];
    }
}
