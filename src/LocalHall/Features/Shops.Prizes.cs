using System.Globalization;
using System.Security.Cryptography;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Config.ShopItemType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The prizes from outside the game: how many are left, and how players learn what they got.</summary>
internal sealed partial class Shops
{
    /// <summary>
    /// The exchange shop's goods, except ordinary game items. <see cref="CardsEachDay"/> of each are on sale per day.
    /// </summary>
    private IEnumerable<tagShopItemConfig> Prizes
    {
        get
        {
            var shop = Hall.Config.m_ShopInfo.ShopMap.GetValueOrDefault(ExchangeShop);
            if (shop is null)
                return [];
            return shop.ShopItemMap.Values.Where(static good => good.ShopType != SIT_Normal);
        }
    }

    private string ListStock()
    {
        var stock = Prizes.ToDictionary(static prize => prize.ItemInde.ToString(CultureInfo.InvariantCulture), StockOf);
        return SiteAnswer.Success(stock);
    }

    private string ListCards()
    {
        var cards = Prizes.Where(static prize => prize.ShopType == SIT_EntityCard);
        return SiteAnswer.Success(cards.Select(card => new
        {
            CardType = card.ItemInde,
            CardValue = card.ItemInfo.ItemSum / 100,
            CardCount = StockOf(card),
        }));
    }

    /// <summary>How many of a prize are still on sale today.</summary>
    private int StockOf(tagShopItemConfig good) => CardsEachDay - SoldToday().GetValueOrDefault(good.ItemInde);

    /// <summary>How many of each prize were sold today, by the good's ID.</summary>
    private Dictionary<byte, int> SoldToday() => State<Daily<Stock>>().On(Hall.Day).Sold;

    /// <summary>
    /// If the good is a prize from outside the game, informs the player about it, by a command of its kind or by mail.
    /// <paramref name="isGranted"/> is false if he couldn't get it.
    /// </summary>
    private void SendIfPrize(Player player, tagShopItemConfig good, bool isGranted)
    {
        switch (good.ShopType)
        {
            case SIT_EntityCard:
                SendCard(player, good, isGranted);
                break;
            case SIT_Entity when isGranted:
                var item = MailBox.NameOfItem(good.ItemInfo.ItemID);
                Hall.Get<MailBox>().Send(
                    player,
                    $"{item}: it is yours! A play prize: nothing comes by post.",
                    $"你换到了{item}！这是游戏里的奖品，不会真的寄出。"
                );
                break;
            case SIT_PhonePay when isGranted:
                Hall.Get<MailBox>().Send(
                    player,
                    $"Your phone credit: ${good.ItemInfo.ItemSum / 100}. Play credit: no real phone gets it.",
                    $"你换到了{good.ItemInfo.ItemSum / 100}元话费。这是游戏里的奖品，不会真的充话费。"
                );
                break;
            case SIT_WeixinHongBao or SIT_AlipayHongBao:
                Payouts.SendPacket(player, good, isGranted);
                break;
            case SIT_ZelkoScore:
                Payouts.SendPoints(player, good, isGranted);
                break;
        }
    }

    /// <summary>
    /// Sends the number and password of a shopping card, or reports that none is left. A card's data also goes by mail,
    /// since the card would be worthless if the player missed the window that shows them.
    /// </summary>
    private void SendCard(Player player, tagShopItemConfig good, bool isGranted)
    {
        var number = isGranted ? "PLAY" + RandomDigits(8) : "";
        var password = isGranted ? RandomDigits(8) : "";
        player.Send(LC_ShopEntityCard, new LC_Pkt_ShopEntityCard
        {
            dwUserID = player.ID,
            byShopItemIndex = good.ItemInde,
            byResult = isGranted ? (byte)0 : (byte)1,
            szCardID = number,
            szCardPassword = password,
        });
        if (isGranted)
            Hall.Get<MailBox>().Send(
                player,
                $"Your shopping card for ${good.ItemInfo.ItemSum / 100}. Number: {number}, password: {password}. A play card: no real shop takes it.",
                $"你的{good.ItemInfo.ItemSum / 100}元购物卡。卡号：{number}，密码：{password}。这是游戏里的卡，现实中不能使用。"
            );
    }

    private static string RandomDigits(int count) => RandomNumberGenerator.GetString("0123456789", count);

    private sealed class Stock
    {
        public Dictionary<byte, int> Sold { get; } = [];
    }
}
