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
        hall.Entering += player => Renew(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                var isChanged = Renew(player);
                if (isChanged)
                    TellTrades(player);
            }
        });
    }

    private static void TellTrades(Player player) =>
        player.Send(
            CMD_LC_ChangeRoleCashSum,
            new LC_Cmd_ChangeRoleCashSum { CashSum = player.Role.CashSum, TotalCashSum = player.Role.TotalCashSum }
        );

    /// <summary>
    /// Copies the number of prizes that the player has bought today to his main record. Returns whether that has
    /// changed it.
    /// </summary>
    private static bool Renew(Player player)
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
        var result = Check(player, cmd, good);
        if (result == ShopResult_OK)
        {
            var isPaid = TryPay(player, good!, cmd.ItemSum);
            if (isPaid)
                Deliver(player, good!, cmd);
            else
                result = ShopResult_CannotAfford;
        }
        player.Send(CMD_LC_ShopItemResult, new LC_Cmd_ShopItemResult { Result = (byte)result });

        // These two failures concern prizes only, and are also reported by the command that would bring the prize.
        var isPrizeRefused = result is ShopResult_EntityCardIsEmpty or ShopResult_BindAlipayAccount_Fail;
        if (good is not null && (result == ShopResult_OK || isPrizeRefused))
            SendPrize(player, good, isGranted: !isPrizeRefused);
    }

    private static bool TryPay(Player player, tagShopItemConfig good, ulong sum) =>
        player.TryPay(good.PriceGlobel * sum, good.PriceMabel * sum, good.PriceCurrey * sum);

    /// <summary>
    /// Gives the player the goods that belong to the game, and counts and announces what he got in the shops for
    /// prizes. <see cref="SendPrize"/> does the rest.
    /// </summary>
    private void Deliver(Player player, tagShopItemConfig good, CL_Cmd_ShopItem cmd)
    {
        // A month card starts at once, since clients can't use one from the bag.
        if (good.ShopType == SIT_MonthCard)
            Hall.Uses[EItemType.IT_MonthCard](player, Hall.Config.m_ItemInfo.m_ItemMap[good.ItemInfo.ItemID], 1);
        else if (good.ShopType is SIT_Normal or SIT_GlobelBag)
            player.Give(good.ItemInfo.ItemID, good.ItemInfo.ItemSum * cmd.ItemSum, good.ItemInfo.LastMin);

        if (!IsExchange(cmd.ShopID))
            return;
        if (good.ShopType != SIT_Normal)
            Count(player, good);
        Note(player, good, cmd.ItemSum);
        Hall.Get<PrizeNews>().Tell(player, cmd.ShopID, good.ItemInde);
    }

    private static bool IsExchange(byte shopID) => shopID is ExchangeShop or MaterialShop;

    private EShopResult Check(Player player, CL_Cmd_ShopItem cmd, tagShopItemConfig? good)
    {
        if (!Hall.Config.m_ShopInfo.ShopMap.ContainsKey(cmd.ShopID))
            return ShopResult_ShopNotExists;
        if (good is null || !good.IsInTime())
            return ShopResult_ItemNotExists;
        if (cmd.ItemSum == 0)
            return ShopResult_Unknown;
        var sum = (ulong)good.ItemInfo.ItemSum * cmd.ItemSum;
        if (cmd.ItemSum > good.MaxShopNum || sum > uint.MaxValue)
            return ShopResult_OverMaxShopNum;
        if (good.ShopType == SIT_Normal && !player.HasRoom(good.ItemInfo.ItemID, sum))
            return ShopResult_OverMaxShopNum;
        if (player.Role.VipLevel < good.VipLevel)
            return ShopResult_VipLevelNotReached;
        if (cmd.ItemSum > 1 && !good.IsCanPile)
            return ShopResult_ItemNotPile;
        var isPrize = IsExchange(cmd.ShopID) && good.ShopType != SIT_Normal;
        if (isPrize && player.Role.CashSum >= MostTradesOf(player))
            return ShopResult_OverUseMedalSum;
        var role = player.Role;
        if (!good.IsAffordable(cmd.ItemSum, player.Count(Goods.Gold), role.dwMedalNum, role.dwCurrencyNum))
            return ShopResult_CannotAfford;
        if (isPrize && LeftOf(good) <= 0)
            return ShopResult_EntityCardIsEmpty;
        if (good.ShopType == SIT_AlipayHongBao && !Payouts.CanPay(player))
            return ShopResult_BindAlipayAccount_Fail;
        if (good.ShopType == SIT_MonthCard && Hall.Get<MonthCards>().IsRunning(player))
            return ShopResult_Unknown;
        return CanArrive(player, good.ShopType) ? ShopResult_OK : ShopResult_Unknown;
    }

    /// <summary>
    /// Whether the player has entered the phone or address that the prize needs; true for goods that need none. Clients
    /// ask for these before the purchase.
    /// </summary>
    private static bool CanArrive(Player player, ShopItemType kind)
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
    private int MostTradesOf(Player player)
    {
        var config = Hall.Config.m_VipConfig;
        var vip = config.VipMap.GetValueOrDefault(player.Role.VipLevel);
        return config.DefaultUseMedalSum + (vip?.TotalLevel.AddUseMedalSum ?? 0);
    }

    private void Count(Player player, tagShopItemConfig good)
    {
        var role = player.Role;
        var today = player.Today<Trades>();
        today.Sum++;
        role.CashSum = today.Sum;
        role.TotalCashSum++;
        Sold()[good.ItemInde] = Sold().GetValueOrDefault(good.ItemInde) + 1;
        TellTrades(player);
    }

    private void Note(Player player, tagShopItemConfig good, uint sum)
    {
        var log = State<Traded>().Log;
        var line = new Line
        {
            Nickname = player.Role.NickName,
            Medal = good.PriceMabel * sum,
            ItemName = Hall.Config.m_ShopInfo.ShopMap[ExchangeShop].ShopItemStrMap[good.ItemInde].ItemDec,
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
