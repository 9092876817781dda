using System.Globalization;
using System.Security.Cryptography;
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
internal sealed class Shops : Feature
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
        OnPage("/api/normal/shopnum", (_, _) =>
            SiteAnswer.Success(
                Prizes.ToDictionary(static prize => prize.ItemInde.ToString(CultureInfo.InvariantCulture), Left)
            )
        );
        OnPage("/api/normal/getentitycard", _ => SiteAnswer.Success(
                Prizes
                    .Where(static prize => prize.ShopType == SIT_EntityCard)
                    .Select(card => new
                    {
                        CardType = card.ItemInde,
                        CardValue = card.ItemInfo.ItemSum / 100,
                        CardCount = Left(card),
                    })
            ));
        OnPage("/api/normal/shoplog", _ => SiteAnswer.Success(State<Traded>().Log));

        // Resets the number of prizes that a player has bought today, which is limited.
        hall.Entering += player => Renew(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here.Where(Renew))
                TellTrades(player);
        });
    }

    /// <summary>
    /// The exchange shop's goods, except ordinary game items. <see cref="CardsEachDay"/> of each are on sale per day.
    /// </summary>
    private IEnumerable<tagShopItemConfig> Prizes =>
        Hall.Config.m_ShopInfo.ShopMap.GetValueOrDefault(ExchangeShop)
            ?.ShopItemMap.Values.Where(static good => good.ShopType != SIT_Normal)
        ?? [];

    private static void TellTrades(Player player) =>
        player.Send(
            CMD_LC_ChangeRoleCashSum,
            new LC_Cmd_ChangeRoleCashSum { CashSum = player.Role.CashSum, TotalCashSum = player.Role.TotalCashSum }
        );

    private static bool Renew(Player player)
    {
        var today = player.Today<Trades>();
        if (today.Sum == player.Role.CashSum)
            return false;
        player.Role.CashSum = today.Sum;
        return true;
    }

    private int Left(tagShopItemConfig good) => CardsEachDay - Sold().GetValueOrDefault(good.ItemInde);

    private Dictionary<byte, int> Sold() => State<Daily<Stock>>().On(Hall.Day).Sold;

    private void Buy(Player player, CL_Cmd_ShopItem cmd)
    {
        var good = Hall
            .Config.m_ShopInfo.ShopMap.GetValueOrDefault(cmd.ShopID)
            ?.ShopItemMap.GetValueOrDefault(cmd.ShopItemIndex);
        var result = Check(player, cmd, good);
        if (result == ShopResult_OK && !TryPay(player, good!, cmd.ItemSum))
            result = ShopResult_CannotAfford;
        if (result == ShopResult_OK)
        {
            // A month card starts at once, since clients can't use one from the bag.
            if (good!.ShopType == SIT_MonthCard)
                Hall.Uses[EItemType.IT_MonthCard](player, Hall.Config.m_ItemInfo.m_ItemMap[good.ItemInfo.ItemID], 1);
            else if (good.ShopType is SIT_Normal or SIT_GlobelBag)
                player.Give(good.ItemInfo.ItemID, good.ItemInfo.ItemSum * cmd.ItemSum, good.ItemInfo.LastMin);
            if (IsExchange(cmd.ShopID))
            {
                if (good.ShopType != SIT_Normal)
                    Count(player, good);
                Note(player, good, cmd.ItemSum);
                Hall.Get<PrizeNews>().Tell(player, cmd.ShopID, good.ItemInde);
            }
        }
        player.Send(CMD_LC_ShopItemResult, new LC_Cmd_ShopItemResult { Result = (byte)result });
        if (
            good is not null
            && result is ShopResult_OK or ShopResult_EntityCardIsEmpty or ShopResult_BindAlipayAccount_Fail
        )
            SendPrize(player, good!, result == ShopResult_OK);
    }

    private static bool TryPay(Player player, tagShopItemConfig good, ulong sum) =>
        player.TryPay(good.PriceGlobel * sum, good.PriceMabel * sum, good.PriceCurrey * sum);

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
        if (
            cmd.ItemSum > good.MaxShopNum
            || sum > uint.MaxValue
            || good.ShopType == SIT_Normal && !player.HasRoom(good.ItemInfo.ItemID, sum)
        )
            return ShopResult_OverMaxShopNum;
        if (player.Role.VipLevel < good.VipLevel)
            return ShopResult_VipLevelNotReached;
        if (cmd.ItemSum > 1 && !good.IsCanPile)
            return ShopResult_ItemNotPile;
        if (IsExchange(cmd.ShopID) && good.ShopType != SIT_Normal && player.Role.CashSum >= TradesOf(player))
            return ShopResult_OverUseMedalSum;
        if (
            !good.IsAffordable(cmd.ItemSum, player.Count(Goods.Gold), player.Role.dwMedalNum, player.Role.dwCurrencyNum)
        )
            return ShopResult_CannotAfford;
        if (IsExchange(cmd.ShopID) && good.ShopType != SIT_Normal && Left(good) <= 0)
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
        return kind is not (SIT_Entity or SIT_PhonePay)
            || FishDataInfo.IsCanUsePhone(address.Phone)
                && (kind == SIT_PhonePay || address is { Name: not "", Address: not "" });
    }

    private int TradesOf(Player player)
    {
        var vip = Hall.Config.m_VipConfig;
        return vip.DefaultUseMedalSum
            + (vip.VipMap.GetValueOrDefault(player.Role.VipLevel)?.TotalLevel.AddUseMedalSum ?? 0);
    }

    private void Count(Player player, tagShopItemConfig good)
    {
        var role = player.Role;
        role.CashSum = ++player.Today<Trades>().Sum;
        role.TotalCashSum++;
        Sold()[good.ItemInde] = Sold().GetValueOrDefault(good.ItemInde) + 1;
        TellTrades(player);
    }

    private void Note(Player player, tagShopItemConfig good, uint sum)
    {
        var log = State<Traded>().Log;
        log.Insert(
            0,
            new()
            {
                Nickname = player.Role.NickName,
                Medal = good.PriceMabel * sum,
                ItemName = Hall.Config.m_ShopInfo.ShopMap[ExchangeShop].ShopItemStrMap[good.ItemInde].ItemDec,
                TimeLog = Hall.LocalTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            }
        );
        log.RemoveRange(Math.Min(LinesOfLog, log.Count), Math.Max(0, log.Count - LinesOfLog));
    }

    /// <summary>
    /// Informs the player about a prize from outside the game, by a command of its kind or by mail.
    /// <paramref name="isThere"/> is false if he couldn't get it.
    /// </summary>
    private void SendPrize(Player player, tagShopItemConfig good, bool isThere)
    {
        switch (good.ShopType)
        {
            case SIT_EntityCard:
                SendCard(player, good, isThere);
                break;
            case SIT_Entity when isThere:
                Hall.Get<MailBox>()
                    .Send(
                        player,
                        $$"""{ItemName:ItemID={{good.ItemInfo.ItemID}}}: it is yours! A play prize: nothing comes by post.""",
                        $$"""你换到了{ItemName:ItemID={{good.ItemInfo.ItemID}}}！这是游戏里的奖品，不会真的寄出。"""
                    );
                break;
            case SIT_PhonePay when isThere:
                Hall.Get<MailBox>()
                    .Send(
                        player,
                        $"Your phone credit: ${good.ItemInfo.ItemSum / 100}. Play credit: no real phone gets it.",
                        $"你换到了{good.ItemInfo.ItemSum / 100}元话费。这是游戏里的奖品，不会真的充话费。"
                    );
                break;
            case SIT_WeixinHongBao or SIT_AlipayHongBao:
                Payouts.SendPacket(player, good, isThere);
                break;
            case SIT_ZelkoScore:
                Payouts.SendPoints(player, good, isThere);
                break;
        }
    }

    /// <summary>
    /// Sends the number and password of a shopping card, or reports that none is left. A card's data also goes by mail,
    /// since the card would be worthless if the player missed the window that shows them.
    /// </summary>
    private void SendCard(Player player, tagShopItemConfig good, bool isThere)
    {
        var (number, password) = isThere ? ("PLAY" + Digits(8), Digits(8)) : ("", "");
        player.Send(
            LC_ShopEntityCard,
            new LC_Pkt_ShopEntityCard
            {
                dwUserID = player.ID,
                byShopItemIndex = good.ItemInde,
                byResult = isThere ? (byte)0 : (byte)1,
                szCardID = number,
                szCardPassword = password,
            }
        );
        if (isThere)
            Hall.Get<MailBox>()
                .Send(
                    player,
                    $"Your shopping card for ${good.ItemInfo.ItemSum / 100}. Number: {number}, password: {password}. A play card: no real shop takes it.",
                    $"你的{good.ItemInfo.ItemSum / 100}元购物卡。卡号：{number}，密码：{password}。这是游戏里的卡，现实中不能使用。"
                );
    }

    private static string Digits(int count) => RandomNumberGenerator.GetString("0123456789", count);

    /// <summary>Number of prizes that one player has bought on one day.</summary>
    private sealed class Trades
    {
        public byte Sum { get; set; }
    }

    private sealed class Stock
    {
        public Dictionary<byte, int> Sold { get; } = [];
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
