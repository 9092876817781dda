using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Config.ShopItemType;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.EShopResult;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// The game's shops, which sell goods for gold, diamonds or medals. Clients check a purchase before they request it,
/// but the hall checks all of it again.
/// </summary>
internal sealed partial class Shops : Feature
{
    /// <summary>
    /// IDs of the two shops for prizes. Phone credit and prizes sent by post are in both, with the same ID and from one
    /// stock: players buy them in the second, whose window asks for the phone or address.
    /// </summary>
    private const byte ExchangeShop = 3;
    private const byte MaterialShop = 4;
    private const int CardsEachDay = 20;
    private const int LinesOfLog = 30;

    public Shops(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_ShopItem>(CMD_CL_ShopItem, Buy);
        OnPage("/api/normal/shopnum", (_, _) => ListStock());
        OnPage("/api/normal/getentitycard", _ => ListCards());
        OnPage("/api/normal/shoplog", _ => SiteAnswer.Success(State<Traded>().Log));

        // Resets the number of prizes that a player has bought today, which is limited.
        hall.Entering += player => UpdatePrizeCount(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                var isChanged = UpdatePrizeCount(player);
                if (isChanged)
                    SendPrizeCounts(player);
            }
        });
    }

    /// <summary>Takes the price of this many of a good from the player.</summary>
    /// <returns>False if the player can't pay it; nothing is taken then.</returns>
    public static bool TryPay(Player player, tagShopItemConfig good, ulong count) =>
        player.TryPay(
            gold: good.PriceGlobel * count,
            medals: good.PriceMabel * count,
            diamonds: good.PriceCurrey * count
        );

    /// <summary>Sends the player how many prizes he has bought, today and in total.</summary>
    private static void SendPrizeCounts(Player player) =>
        player.Send(
            CMD_LC_ChangeRoleCashSum,
            new LC_Cmd_ChangeRoleCashSum { CashSum = player.Role.CashSum, TotalCashSum = player.Role.TotalCashSum }
        );

    /// <summary>
    /// Copies the number of prizes that the player has bought today to his main record. Returns whether that has
    /// changed it.
    /// </summary>
    private static bool UpdatePrizeCount(Player player)
    {
        var today = player.Today<Trades>();
        if (today.Sum == player.Role.CashSum)
            return false;
        player.Role.CashSum = today.Sum;
        return true;
    }

    private void Buy(Player player, CL_Cmd_ShopItem cmd)
    {
        var shop = Hall.Config.m_ShopInfo.ShopMap.GetValueOrDefault(cmd.ShopID);
        var good = shop?.ShopItemMap.GetValueOrDefault(cmd.ShopItemIndex);
        var result = CheckOrder(player, cmd, good);
        if (result == ShopResult_OK)
        {
            var isPaid = TryPay(player, good!, cmd.ItemSum);
            if (isPaid)
                Deliver(player, good!, cmd);
            else
                result = ShopResult_CannotAfford;
        }
        player.Send(CMD_LC_ShopItemResult, new LC_Cmd_ShopItemResult { Result = (byte)result });

        // Prizes from outside the game come with a command of their own. It also reports these two failures, which only
        // concern prizes.
        var isBought = result == ShopResult_OK;
        var isPrizeRefused = result is ShopResult_EntityCardIsEmpty or ShopResult_BindAlipayAccount_Fail;
        if (isBought || isPrizeRefused)
            SendIfPrize(player, good!, isGranted: isBought);
    }

    /// <summary>
    /// Gives the player the goods that belong to the game, and counts and announces what he got in the shops for
    /// prizes. <see cref="SendIfPrize"/> does the rest.
    /// </summary>
    private void Deliver(Player player, tagShopItemConfig good, CL_Cmd_ShopItem cmd)
    {
        // A month card starts at once, since clients can't use one from the bag.
        if (good.ShopType == SIT_MonthCard)
        {
            var card = Hall.Config.m_ItemInfo.m_ItemMap[good.ItemInfo.ItemID];
            var useCard = Hall.Uses[EItemType.IT_MonthCard];
            useCard(player, card, amount: 1);
        }
        else if (good.ShopType is SIT_Normal or SIT_GlobelBag)
        {
            player.Give(good.ItemInfo.ItemID, good.ItemInfo.ItemSum * cmd.ItemSum, good.ItemInfo.LastMin);
        }

        if (!IsPrizeShop(cmd.ShopID))
            return;
        if (IsPrize(cmd.ShopID, good))
            CountPrize(player, good);
        LogPurchase(player, good, cmd.ItemSum);
        Hall.Get<PrizeNews>().Announce(player, cmd.ShopID, good.ItemInde);
    }

    private static bool IsPrizeShop(byte shopID) => shopID is ExchangeShop or MaterialShop;

    /// <summary>
    /// Whether a good is a prize, of which there is a limited number a day. The shops for prizes also sell ordinary
    /// items of the game.
    /// </summary>
    private static bool IsPrize(byte shopID, tagShopItemConfig good) =>
        IsPrizeShop(shopID) && good.ShopType != SIT_Normal;

    /// <summary>Whether the player can buy what he has ordered; if not, the result names the first reason.</summary>
    /// <param name="good">The ordered good; null if there is no such shop or good.</param>
    private EShopResult CheckOrder(Player player, CL_Cmd_ShopItem cmd, tagShopItemConfig? good)
    {
        if (!Hall.Config.m_ShopInfo.ShopMap.ContainsKey(cmd.ShopID))
            return ShopResult_ShopNotExists;
        if (good is null || !good.IsInTime())
            return ShopResult_ItemNotExists;

        var limits = CheckLimits(player, good, cmd.ItemSum);
        if (limits != ShopResult_OK)
            return limits;

        var role = player.Role;
        var isPrize = IsPrize(cmd.ShopID, good);
        // Despite its name, CashSum is the number of prizes that the player has bought today.
        if (isPrize && role.CashSum >= MostPrizesADay(player))
            return ShopResult_OverUseMedalSum;
        if (!good.IsAffordable(cmd.ItemSum, player.Count(Goods.Gold), role.dwMedalNum, role.dwCurrencyNum))
            return ShopResult_CannotAfford;
        if (isPrize && StockOf(good) <= 0)
            return ShopResult_EntityCardIsEmpty;
        return CheckDelivery(player, good.ShopType);
    }

    /// <summary>Whether the player may buy a good that often at once, and has the VIP level for it.</summary>
    private static EShopResult CheckLimits(Player player, tagShopItemConfig good, uint count)
    {
        if (count == 0)
            return ShopResult_Unknown;
        // A good can consist of several items.
        var itemCount = (ulong)good.ItemInfo.ItemSum * count;
        if (count > good.MaxShopNum || itemCount > uint.MaxValue)
            return ShopResult_OverMaxShopNum;
        if (good.ShopType == SIT_Normal && !player.HasRoom(good.ItemInfo.ItemID, itemCount))
            return ShopResult_OverMaxShopNum;
        if (player.Role.VipLevel < good.VipLevel)
            return ShopResult_VipLevelNotReached;
        if (count > 1 && !good.IsCanPile)
            return ShopResult_ItemNotPile;
        return ShopResult_OK;
    }

    /// <summary>Whether a good of this kind can reach the player.</summary>
    private EShopResult CheckDelivery(Player player, ShopItemType kind)
    {
        if (kind == SIT_AlipayHongBao && !Payouts.CanPay(player))
            return ShopResult_BindAlipayAccount_Fail;
        // Only month cards that were bought for money extend a running one.
        if (kind == SIT_MonthCard && Hall.Get<MonthCards>().IsRunning(player))
            return ShopResult_Unknown;
        return HasAddressFor(player, kind) ? ShopResult_OK : ShopResult_Unknown;
    }

    /// <summary>
    /// Whether the player has entered the phone or address that the prize needs; true for goods that need none. Clients
    /// ask for these before the purchase.
    /// </summary>
    private static bool HasAddressFor(Player player, ShopItemType kind)
    {
        var address = player.State<PostAddress>();
        return kind switch
        {
            SIT_PhonePay => FishDataInfo.IsCanUsePhone(address.Phone),
            SIT_Entity => FishDataInfo.IsCanUsePhone(address.Phone) && address is { Name: not "", Address: not "" },
            _ => true,
        };
    }

    /// <summary>How many prizes the player may buy in a day, which depends on his VIP level.</summary>
    private int MostPrizesADay(Player player)
    {
        var config = Hall.Config.m_VipConfig;
        var vip = config.VipMap.GetValueOrDefault(player.Role.VipLevel);
        var extra = vip?.TotalLevel.AddUseMedalSum ?? 0;
        return config.DefaultUseMedalSum + extra;
    }

    /// <summary>Counts a prize towards the player's daily limit, and takes it from the day's stock.</summary>
    private void CountPrize(Player player, tagShopItemConfig good)
    {
        var role = player.Role;
        var today = player.Today<Trades>();
        today.Sum++;
        role.CashSum = today.Sum;
        role.TotalCashSum++;
        var sold = SoldToday();
        sold[good.ItemInde] = sold.GetValueOrDefault(good.ItemInde) + 1;
        SendPrizeCounts(player);
    }

    /// <summary>Adds a purchase to the log of the shops for prizes, which everybody can read.</summary>
    private void LogPurchase(Player player, tagShopItemConfig good, uint count)
    {
        var log = State<Traded>().Log;
        var texts = Hall.Config.m_ShopInfo.ShopMap[ExchangeShop].ShopItemStrMap;
        var line = new Line
        {
            Nickname = player.Role.NickName,
            Medal = good.PriceMabel * count,
            ItemName = texts[good.ItemInde].ItemDec,
            TimeLog = Hall.LocalTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
        };
        log.Insert(0, line);
        if (log.Count > LinesOfLog)
            log.RemoveRange(LinesOfLog, log.Count - LinesOfLog);
    }

    /// <summary>Number of prizes that one player has bought on one day.</summary>
    private sealed class Trades
    {
        public byte Sum { get; set; }
    }

    private sealed class Traded
    {
        public List<Line> Log { get; } = [];
    }

    private sealed class Line
    {
        public string Nickname { get; set; } = "";

        public uint Medal { get; set; }

        public string ItemName { get; set; } = "";

        public string TimeLog { get; set; } = "";
    }
}
