using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Shop;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Treasure bowls and gold beans that players give each other. The recipient finds them in his bag, and gets a mail
/// that names the giver.
/// </summary>
internal sealed class Presents : Feature
{
    /// <summary>ID of the shop that sells gold beans.</summary>
    private const byte BeanShop = 1;

    /// <summary>Results of sending gold beans.</summary>
    private const byte Given = 0;
    private const byte TooPoor = 1;
    private const byte Unknown = 2;
    private const byte NotNow = 3;

    public Presents(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_OnAcceptItem>(CMD_CL_OnAcceptItem, (player, cmd) =>
        {
            var isGiven = TryGiveBowls(player, cmd);
            player.Send(CMD_LC_OnAcceptItem, new LC_Cmd_OnAcceptItem
            {
                Result = isGiven,
                dwDestUserID = cmd.dwID,
                ItemOnlyID = cmd.ItemOnlyID,
                ItemID = cmd.ItemID,
                ItemSum = cmd.ItemSum,
            });
        });
        OnPlayer<CL_Pkt_SendGoldBean>(CL_Cmd_SendGoldBean, (player, cmd) =>
        {
            var result = SendBeans(player, cmd);
            player.Send(LC_Cmd_SendGoldBean, new LC_Pkt_SendGoldBean
            {
                dwUserID = player.ID,
                dwItemNum = cmd.dwItemNum,
                byResult = result,
            });
        });
    }

    private EItemType? KindOf(uint itemID) => Hall.Config.m_ItemInfo.m_ItemMap.GetValueOrDefault(itemID)?.ItemTypeID;

    /// <summary>Whether there is a user with this ID, other than the giver himself.</summary>
    private bool IsRecipient(uint userID, Player giver) =>
        userID != giver.ID && Hall.Get<People>().Find(userID) is not null;

    /// <summary>
    /// Whether the recipient can see treasure bowls in his bag, for which he needs a certain VIP level. Also true for
    /// bots.
    /// </summary>
    private bool SeesBowls(uint userID)
    {
        // Null for a bot.
        var recipient = Hall.Accounts.Find(userID);
        return recipient is null || recipient.Role.VipLevel >= JBPSetting.LeastVip;
    }

    /// <summary>Gives treasure bowls from the player's bag to another player.</summary>
    private bool TryGiveBowls(Player player, CL_Cmd_OnAcceptItem cmd)
    {
        // The command may name the recipient by game ID or user ID: in this hall they are the same.
        var userID = cmd.dwID;
        if (KindOf(cmd.ItemID) != EItemType.IT_GlobelBag || cmd.ItemSum == 0)
            return false;
        if (player.Role.VipLevel < JBPSetting.LeastVip)
            return false;
        if (!IsRecipient(userID, giver: player) || !SeesBowls(userID))
            return false;
        if (!player.Take(cmd.ItemID, cmd.ItemSum))
            return false;

        HandOver(player, userID, cmd.ItemID, cmd.ItemSum);
        return true;
    }

    /// <summary>
    /// Sends gold beans to another player: first those in the sender's own bag, then new ones, for which he pays the
    /// shop's price.
    /// </summary>
    private byte SendBeans(Player player, CL_Pkt_SendGoldBean cmd)
    {
        var shop = Hall.Config.m_ShopInfo.ShopMap.GetValueOrDefault(BeanShop);
        var good = shop?.ShopItemMap.Values.FirstOrDefault(good => good.ItemInfo.ItemID == cmd.dwItemID);
        var isBean = KindOf(cmd.dwItemID) == EItemType.IT_GoldBean;
        if (good is null || !isBean || cmd.dwItemNum == 0)
            return NotNow;
        if (!IsRecipient(cmd.dwRecvUserID, giver: player))
            return Unknown;

        // Uses the beans that the player has, and buys the missing ones.
        var owned = Math.Min(cmd.dwItemNum, player.Count(cmd.dwItemID));
        var missing = cmd.dwItemNum - owned;
        if (!Shops.TryPay(player, good, missing))
            return TooPoor;

        player.Take(cmd.dwItemID, owned);
        HandOver(player, cmd.dwRecvUserID, cmd.dwItemID, cmd.dwItemNum);
        return Given;
    }

    /// <summary>
    /// Puts the present into the recipient's bag, and informs him by mail. Bots have no bag: their presents are gone.
    /// </summary>
    private void HandOver(Player giver, uint userID, uint itemID, uint sum)
    {
        if (Hall.Accounts.Find(userID) is not { } recipient)
            return;
        recipient.Give(itemID, sum);
        var name = MailBox.WithoutBrackets(giver.Role.NickName);
        var item = MailBox.NameOfItem(itemID);
        Hall.Get<MailBox>().SendReward(
            recipient,
            $"{name} gave you {sum} x {item}. Look into your bag!",
            $"{name}送了你{sum}个{item}，快去背包看看！",
            rewardID: 0,
            cause: giver.ID
        );
    }
}
