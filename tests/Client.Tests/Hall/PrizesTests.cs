/*
 * Drives a TestHall through its guests and checks purchases, mails and gift codes by the hall's
 * answers and by the balances on the player object. A test hands out medals with hall.Do, buys
 * through Buy, which returns the hall's result byte (0 for a purchase that went through), and then
 * reads what the hall sent of its own accord with Hear. The first test closes one hall and opens a
 * second on the same book file, so all that passes between the two is what the book holds. The
 * other tests use one hall without naming a book.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.EShopResult;

namespace Dorvane.Client.Tests;

/// <summary>
/// Tests the prizes that players buy with medals: each is delivered once, and nobody pays for one that he doesn't get.
/// </summary>
public sealed class PrizesTests
{
    /// <summary>
    /// Prizes are addressed by shop and index together. The mug has index 17 in shop 3 as well as
    /// in shop 4, which the test about the common stock relies on.
    /// </summary>
    private const byte CashPacket = 15;
    private const byte Mug = 17;
    private const byte Points = 21;
    private const byte Card = 13;

    [Fact]
    public void Money_that_was_paid_for_is_owed_over_a_restart_and_comes_once()
    {
        // GetTempFileName creates an empty file. Deleting it keeps the unique name but lets the
        // hall start without a book.
        var book = Path.GetTempFileName();
        File.Delete(book);
        using (var hall = new TestHall(book: book))
        {
            var nemo = hall.LogOn();
            hall.Do(() => nemo.Player.Give(Goods.Medals, 2_000));
            // Without an Alipay account there is nowhere to send the money, so the purchase is
            // refused, and the next assertion checks that all 2,000 medals are still there.
            Assert.Equal((byte)ShopResult_BindAlipayAccount_Fail, Buy(nemo, 3, CashPacket));
            Assert.Equal(2_000u, nemo.Player.Role.dwMedalNum);

            var account = nemo.Ask<LC_Pkt_BindAlipayAccount>(
                CL_BindAlipayAccount,
                new CL_Pkt_BindAlipayAccount { szRealName = "Nemo", szAlipayAccount = "13800138000" }
            );
            // The reply shows only the first three and the last four digits of the account, even
            // to its owner.
            Assert.Equal((0, "138****8000"), (account.byResult, account.szAlipayAccount));
            // The test fetches neither prize before this hall closes, so the second hall can know
            // of them only from the book.
            Assert.Equal(0, Buy(nemo, 3, CashPacket));
            Assert.Equal(0, Buy(nemo, 3, Points));
        }

        using (var hall = new TestHall(book: book))
        {
            // TestHall.LogOn would drop the messages that the hall sends at a log-on. Among them is what it still owes
            // the player.
            var door = new HallGuest(hall, "captain_nemo");
            // A log-on takes two connections: the first gets a user ID and an only-ID for the
            // name, and the second hands both in and becomes the player's link.
            var pass = door.Ask<LC_Cmd_AccountOnlyID>(
                CMD_CL_AccountLogon,
                new CL_Cmd_AccountLogon { AccountName = "captain_nemo" }
            );
            var nemo = new HallGuest(hall, "captain_nemo");
            nemo.Send(
                CMD_CL_AccountOnlyID,
                new CL_Cmd_AccountOnlyID { dwUserID = pass.dwUserID, dwOnlyID = pass.dwOnlyID }
            );
            Assert.Equal(CashPacket, nemo.Hear<LC_Pkt_ShopHongBao>().byShopItemIndex);
            Assert.Equal(Points, nemo.Hear<LC_Pkt_ShopZelkoScore>().byShopItemIndex);
            Assert.Equal("138****8000", nemo.Hear<LC_Pkt_LoadAlipayAccount>().szAlipayAccount);

            // Opening the page pays the packet out, so the same page says on the second visit that
            // it failed.
            Assert.Contains("$5 of", hall.Browse("/api/normal/hongbao", nemo));
            Assert.Contains("fail", hall.Browse("/api/normal/hongbao", nemo));
            // The first request has other check values than the account and gets nothing, but it
            // must not use the points up: the second request still finds the 500. The third comes
            // too late.
            Assert.DoesNotContain("500", hall.Browse("/api/Zelko/shopscore?uid=captain_nemo&crc1=1&crc2=2&crc3=3"));
            Assert.Contains("500", hall.Browse("/api/Zelko/shopscore?uid=captain_nemo&crc1=0&crc2=0&crc3=0"));
            Assert.DoesNotContain("500", hall.Browse("/api/Zelko/shopscore?uid=captain_nemo&crc1=0&crc2=0&crc3=0"));
            // Of the 2,000 medals the two purchases took 1,000. Sending the prizes again after the
            // restart cost nothing more.
            Assert.Equal(1_000u, nemo.Player.Role.dwMedalNum);
        }
        File.Delete(book);
    }

    [Fact]
    public void A_card_that_nobody_saw_lies_in_the_mail()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Step(2);
        hall.Do(() => nemo.Player.Give(Goods.Medals, 1_000));
        Assert.Equal(0, Buy(nemo, 3, Card));
        var card = nemo.Hear<LC_Pkt_ShopEntityCard>();
        // The card's data comes twice: in the direct message, which a player may miss, and in a
        // mail that he can open later.
        var mail = nemo.Hear<LC_Cmd_AddSystemMail>().MailInfo;
        var text = nemo.Ask<LC_Cmd_GetSystemMail>(
            CMD_CL_ReadMail,
            new CL_Cmd_GetMailContext { dwMailID = mail.MailID }
        ).MailInfo.Context;
        Assert.Contains(card.szCardID, text);
        Assert.Contains(card.szCardPassword, text);
        // Number and password are all that one needs to use a card, so neither may appear among
        // the lines that the host collects.
        Assert.DoesNotContain(hall.Host.Lines, line =>
            line.Contains(card.szCardID) || line.Contains(card.szCardPassword)
        );
    }

    [Fact]
    public void Things_by_post_need_an_address_and_have_one_stock_in_both_shops()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var dory = hall.LogOn("dory_blue");
        hall.Do(() => nemo.Player.Give(Goods.Medals, 10_000));
        // The purchase is tried with no details, then with name and phone, then with the address
        // too. Only the last may succeed, so a partly filled form counts as none.
        Assert.NotEqual(0, Buy(nemo, 4, Mug));
        nemo.Send(
            CMD_CL_ChangeRoleEntityItemUseName,
            new CL_Cmd_ChangeRoleEntityItemUseName { EntityItemUseName = "Nemo" }
        );
        nemo.Send(
            CMD_CL_ChagneRoleEntityItemUsePhone,
            new CL_Cmd_ChagneRoleEntityItemUsePhone { EntityItemUsePhone = 13800138000 }
        );
        Assert.NotEqual(0, Buy(nemo, 4, Mug));
        nemo.Send(
            CMD_CL_ChangeRoleEntityItemUseAddress,
            new CL_Cmd_ChangeRoleEntityItemUseAddress { EntityItemUseAddress = "Coral Street 1" }
        );
        Assert.Equal(0, Buy(nemo, 4, Mug));
        // The notice of a new mail supplies the ID with which the text is then requested.
        var unread = new CL_Cmd_GetMailContext { dwMailID = nemo.Hear<LC_Cmd_AddSystemMail>().MailInfo.MailID };
        var mail = nemo.Ask<LC_Cmd_GetSystemMail>(CMD_CL_ReadMail, unread).MailInfo;
        Assert.Contains("A play prize", mail.Context);
        Assert.Equal(0, Buy(nemo, 3, Mug));
        // One mug was bought in shop 4 and one in shop 3, and both come off the same count: 20
        // less 2 leaves 18 under index 17. The two refused attempts took none.
        Assert.Contains("\"17\":18", hall.Browse("/api/normal/shopnum", nemo));

        // When somebody buys a prize, the hall announces it to all players who are online. The latest announcements can
        // also be requested later.
        Assert.Equal((4, Mug), (dory.Hear<LC_Cmd_SendNewAnnouncementOnce>().pOnce.ShopID, Mug));
        var news = dory.Ask<LC_Cmd_GetAllAnnouncement>(
            CMD_CL_GetAllAnnouncement,
            new CL_Cmd_GetAllAnnouncement()
        ).Array!;
        // The mug from shop 4 was bought first, so the list runs from the newest purchase to the
        // oldest. Refused purchases aren't in it.
        Assert.Equal([3, 4], news.Select(static prize => (int)prize.ShopID));
    }

    [Fact]
    public void A_code_brings_its_gift_once_and_refusals_say_why()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // A code that the hall doesn't know is refused with ID 0, whereas the second one is
        // refused with ID 2, so the client can tell the cases apart.
        Assert.Equal((false, 0), Use("NOSUCHCODEATALL1"));
        Assert.Equal((false, 2), Use("SPRINGTIDEISOVER"));
        var before = nemo.Player.Role.dwGlobeNum;
        Assert.Equal((true, 1), Use("hellobravesailor"));
        var after = nemo.Player.Role.dwGlobeNum;
        Assert.True(after > before);
        // The code was accepted in small letters and is now refused in capitals: case makes no
        // difference, and changing it doesn't bring the gift again.
        Assert.Equal((false, 1), Use("HELLOBRAVESAILOR"));
        // ExChangeStates holds 1 after the one accepted code, and the refused repetition has left
        // the gold as it was.
        Assert.Equal((1u, after), (nemo.Player.Role.ExChangeStates, nemo.Player.Role.dwGlobeNum));

        (bool, int) Use(string code)
        {
            var answer = nemo.Ask<LC_Cmd_RoleUseExChangeCode>(
                CL_Cmd_RoleUseExChangeCode,
                new CL_Pkt_RoleUseExChangeCode { ExChangeCode = code }
            );
            return (answer.Result, answer.ID);
        }
    }

    /// <summary>
    /// Orders a single piece and returns the hall's result byte unchanged, so that a test can
    /// compare it with 0 or with a particular refusal.
    /// </summary>
    private static byte Buy(HallGuest by, byte shop, byte item) =>
        by.Ask<LC_Cmd_ShopItemResult>(CMD_CL_ShopItem, new CL_Cmd_ShopItem
        {
            ShopID = shop,
            ShopItemIndex = item,
            ItemSum = 1,
        }).Result;
}
