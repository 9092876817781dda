using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>
/// What a new name or gender costs: items from the bag. For those that the player lacks, the hall takes gold, diamonds
/// and red packets.
/// </summary>
internal readonly record struct ChangePrice(uint ItemID, uint Sum)
{
    public static ChangePrice OfName =>
        new(
            Rules.ChangeNickNameNeedItemID,
            PlayerRole.Instance.RoleInfo.HasGuestName ? 0 : Rules.ChangeNickNameNeedItemSum
        );

    public static ChangePrice OfGender => new(Rules.ChangeGenderNeedItemID, Rules.ChangeGenderNeedItemSum);

    private static tagFishSystem Rules => FishConfig.Instance.m_SystemConfig;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private tagItemConfig? Item => FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(ItemID);

    /// <summary>Number of items that the player lacks and would have to pay for with money.</summary>
    private uint Lacking
    {
        get
        {
            if (ItemID == 0)
                return 0;
            var owned = Bag.GetItemSum(ItemID, isConvert: false);
            return owned < Sum ? Sum - owned : 0;
        }
    }

    /// <summary>Whether the player has enough items, including those that he could pay for with money.</summary>
    private bool CanPay => Bag.GetItemSum(ItemID, isConvert: true) >= Sum;

    /// <summary>Shows the price beside the button.</summary>
    /// <param name="price">Its children are the rows, from top to bottom.</param>
    public void Show(Node price)
    {
        List<(string Icon, string Amount, string Name)> parts = [];
        // Shows the money only if the player has enough of all three kinds. Otherwise he has to buy the item itself.
        if (Lacking > 0 && CanPay)
        {
            parts = PriceInMoney();
        }
        else if (ItemID != 0 && Sum != 0)
        {
            var icon = Item?.ItemIcon ?? "";
            parts.Add((icon, Amount: $"x{Sum}", Name: ""));
        }
        // A single part is shown in the middle row.
        var firstRow = parts.Count == 1 ? 1 : 0;
        for (var row = 0; row < price.Children.Count; row++)
        {
            var index = row - firstRow;
            var hasPart = index >= 0 && index < parts.Count;
            var part = hasPart ? parts[index] : (Icon: "", Amount: "", Name: "");
            price[row].Shown = hasPart;
            price[row].SetSprite("Icon", part.Icon);
            price[row].SetText("Sum", part.Amount);
        }
    }

    /// <summary>
    /// Calls <paramref name="change"/>. If it costs money, the player has to confirm first. If he can't pay,
    /// <paramref name="change"/> is called all the same, since it tells him why it fails.
    /// </summary>
    public void Pay(Action change)
    {
        if (Lacking == 0 || !CanPay)
        {
            change();
            return;
        }
        var parts = PriceInMoney().Select(static part => $"{part.Amount} {StringTable.Instance.GetString(part.Name)}");
        var price = string.Join(" + ", parts);
        var question = StringTable.Instance.GetString("Profile_PayMoney", Item?.ItemName, price);
        GlobalHallUIMgr.Instance.ShowConfirmMessgeWnd(
            new()
            {
                Mode = ConfirmDialogType.ConfirmAndCancel,
                Message = question,
                OnClickConfirm = _ => change(),
            }
        );
    }

    /// <summary>
    /// The price of the lacking items in each kind of money; the player pays all three. Empty if the hall takes no
    /// money for the item.
    /// </summary>
    private List<(string Icon, string Amount, string Name)> PriceInMoney()
    {
        var price = FishConfig.Instance.m_ItemConvertInfo.m_ConvertMap.GetValueOrDefault(ItemID);
        if (price is not { Globel: > 0, Medal: > 0, Currey: > 0 })
            return [];
        return
        [
            ("CommonCoin", Utility.NumberToStr(price.Globel * Lacking), "Coin"),
            ("CommonDiamond", Utility.NumberToStr(price.Currey * Lacking), "Diamond"),
            ("Ticket", Utility.GetMedalNumShow(price.Medal * Lacking), "Medal"),
        ];
    }
}
