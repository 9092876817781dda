/*
 * Plays the exchange shop in a headless client, with a scripted website and hall messages that the
 * tests feed in. The constructor opens the shop, a test presses a prize with Press, and Bought
 * reads the purchase from the commands that the client sent. Some prizes need only a question,
 * others an address, a phone number, a linked account or a page of the site. The tests follow each
 * of these ways and also check the refusals, the news of other players' prizes and what a log-out
 * clears.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Shop;

/// <summary>
/// The exchange shop. Each kind of prize is delivered differently, and needs other data from the player.
/// </summary>
public sealed class ExchangeTests : IDisposable
{
    private const string Site = "https://hall.example";

    /// <summary>
    /// The player's ID is 7. Account messages below carry an ID, and the one for player 8 must not
    /// be taken as his.
    /// </summary>
    private readonly TestRole m_Player = new(new() { dwUserID = 7, NickName = "Nemo", dwMedalNum = 5_000 });
    /// <summary>
    /// The paths requested from the site, in order. The test about money clears the list before it
    /// compares.
    /// </summary>
    private readonly List<string> m_Asked = [];

    public ExchangeTests()
    {
        var setting = ServerSetting.Instance;
        setting.Website = Site;
        setting.Website_Original = Site;
        // The site's settings and its answers must be in place before the shop opens below,
        // because the shop's data is fetched from there.
        setting.ServerConfig = new() { ["exchangeEntity"] = "1" };
        ((ScriptedWeb)m_Player.Client.Host.Web).Answer = address =>
        {
            // The answers hold the edge cases that the tests use: card type 14 has none left, the
            // news come in the wrong order, and one piece of news has a time that can't be read.
            m_Asked.Add(address.AbsolutePath);
            return new(
                Encoding.UTF8.GetBytes(
                    address.AbsolutePath switch
                    {
                        "/api/normal/getentitycard" =>
                            """{"ret":"success","data":[{"CardType":13,"CardValue":10,"CardCount":2},{"CardType":14,"CardValue":100,"CardCount":0}]}""",
                        "/api/normal/shoplog" =>
                            """{"ret":"success","data":[{"Nickname":"a","Medal":"1","ItemName":"1万金币","TimeLog":"2026-05-17 09:00:00"},{"Nickname":"b","Medal":"1","ItemName":"10颗钻石","TimeLog":"2026-05-18 08:00:00"},{"Nickname":"c","Medal":"1","ItemName":"x","TimeLog":"?"}]}""",
                        "/api/normal/hongbao" => """{"ret":"success","msg":"Paid.","redirectUrl":""}""",
                        _ => """{"ret":"success","data":{}}""",
                    }
                )
            );
        };
        // Links a Weixin account to player 7 before the shop opens, so that the tests start with a
        // player who has one.
        m_Player.Receive(LC_LoadWeixinAccount, new LC_Pkt_LoadWeixinAccount
        {
            dwUserID = 7,
            nickname = "Nemo",
            openid = "n",
        });
        GlobalHallUIMgr.Instance.ShowExchangeShop();
        m_Player.Client.Step(20);
    }

    public void Dispose() => m_Player.Dispose();

    [Theory]
    [InlineData(13, "Trade 10.0 red packets for this?|$10 shopping card")]
    [InlineData(18, "Trade 30.0 red packets for this?|Conch month card")]
    public void A_prize_is_asked_about_and_bought_once(byte good, string question)
    {
        Press(good);
        // The question spans two lines. The line break becomes a bar so that one string in the
        // test data can hold both.
        Assert.Contains(question, m_Player.Box.Replace('\n', '|'));
        // The button is looked up before the tap, because the test needs the same object
        // afterwards to see that it has gone and can't be pressed twice.
        var ok = m_Player.Client.Stage.Find("Box/Face0")![2].Need<PushButton>();
        m_Player.Client.Player.Tap("Box/Face0/2");
        m_Player.Client.Step(2);
        Assert.False(ok.Node.Visible);
        Assert.Equal((3, good), Bought());
    }

    /// <summary>
    /// Each case has one obstacle: no cards left in the site's answer, 99 trades already made
    /// today, or too few medals, with 5 * 100 = 500 against 10,000 in the others.
    /// </summary>
    [Theory]
    [InlineData(14, 0, 100u, "These cards are gone for today.")]
    [InlineData(13, 99, 100u, "That was all for today. More prizes tomorrow!")]
    [InlineData(13, 0, 5u, "You can't pay that yet. Red-packet fish help.")]
    public void What_cannot_be_had_says_so(byte good, byte traded, uint medals, string tip)
    {
        m_Player.Me.SetCashSum(traded);
        m_Player.Me.SetMedal(medals * 100);
        // Prize 14 takes VIP 2. Without a sufficient level, that refusal would come instead of the
        // one that is tested.
        m_Player.Me.SetVipLevel(5);
        Press(good);
        Assert.Equal(tip, m_Player.Tip);
    }

    [Fact]
    public void A_prize_by_post_is_bought_as_soon_as_the_hall_knows_where_to()
    {
        // The hall has answered, but with an empty record, so the client knows that no address is
        // stored and must ask for one.
        m_Player.Receive(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity { UserEntityInfo = new() });
        Press(17);
        const string form = "ExchangeShopMaterialConfirm";
        var player = m_Player.Client.Player;
        Fill("NameInput", "Nemo");
        Fill("AdressInput", "Coral Street 1");
        // This number breaks both rules in the message below: it has only 10 digits and starts
        // with 0.
        Fill("PhoneInput", "0380013800");
        // The hall sends the record again, as after a reconnect. What the player has typed must stay.
        m_Player.Receive(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity { UserEntityInfo = new() });
        player.Tap($"{form}/OnOKBtn");
        Assert.Equal("A phone number has 11 digits and no 0 in front.", m_Player.Tip);

        // The text is set directly because typing adds to what the field already holds.
        m_Player.Client.Stage.Find($"{form}/PhoneInput")!.Need<TextField>().Text = "13800138000";
        player.Tap($"{form}/OnOKBtn");
        player.Tap($"{form}/OnOKBtn");
        // The client sends name, address and phone as three commands, and the test takes them in
        // this order.
        var name = m_Player.FindSent<CL_Cmd_ChangeRoleEntityItemUseName>();
        var address = m_Player.Sent<CL_Cmd_ChangeRoleEntityItemUseAddress>();
        var phone = m_Player.Sent<CL_Cmd_ChagneRoleEntityItemUsePhone>();
        m_Player.Receive(
            CMD_LC_ChangeRoleEntityItemUseName,
            new LC_Cmd_CHangeRoleEntityItemUseName { EntityItemUseName = name.EntityItemUseName }
        );
        m_Player.Receive(
            CMD_LC_ChangeRoleEntityItemUseAddress,
            new LC_Cmd_ChangeRoleEntityItemUseAddress { EntityItemUseAddress = address.EntityItemUseAddress }
        );
        // Two of the three answers have come. The form must stay, and the purchase must wait,
        // until the hall has confirmed the phone number too.
        Assert.NotNull(m_Player.Client.Stage.Find(form));
        m_Player.Receive(
            CMD_LC_ChangeRoleEntityItemUsePhone,
            new LC_Cmd_ChangeRoleEntityItemUsePhone { EntityItemUsePhone = phone.EntityItemUsePhone }
        );

        // The purchase is the next command sent, so the second press of OK was ignored.
        var bought = m_Player.Sent<CL_Cmd_ShopItem>();
        Assert.Equal((4, 17), (bought.ShopID, bought.ShopItemIndex));
        m_Player.Client.Step(2);
        Assert.Null(m_Player.Client.Stage.Find(form));

        void Fill(string field, string text)
        {
            player.Tap($"{form}/{field}");
            player.Type(text);
        }
    }

    [Fact]
    public void Phone_credit_asks_for_a_phone_only()
    {
        // As with goods sent by post, the hall's empty record makes the client ask, but this form
        // has no field for an address. One confirmed phone number is therefore enough to start the
        // purchase.
        m_Player.Receive(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity { UserEntityInfo = new() });
        Press(11);
        const string form = "ExchangeShopMaterialConfirm";
        Assert.Null(m_Player.Client.Stage.Find(form + "/AdressInput"));
        m_Player.Client.Player.Tap(form + "/PhoneInput");
        m_Player.Client.Player.Type("13800138000");
        m_Player.Client.Player.Tap(form + "/OnOKBtn");
        var phone = m_Player.FindSent<CL_Cmd_ChagneRoleEntityItemUsePhone>().EntityItemUsePhone;
        m_Player.Receive(
            CMD_LC_ChangeRoleEntityItemUsePhone,
            new LC_Cmd_ChangeRoleEntityItemUsePhone { EntityItemUsePhone = phone }
        );
        Assert.Equal((4, 11), Bought());
    }

    [Fact]
    public void A_refusal_names_the_level_that_is_needed_and_a_card_that_runs()
    {
        Press(14);
        Assert.Contains("This takes VIP 2.", m_Player.Box);
        // This purchase goes straight to the shop manager, without the window. The hall's refusal
        // below carries only a result and no item, so the level in the tip must come from the item
        // requested last: VIP 1 for item 16, not VIP 2 for prize 14, which was pressed before.
        Assert.True(m_Player.Role.ShopManager.ShopItem(3, 16, 1));
        m_Player.Receive(
            CMD_LC_ShopItemResult,
            new LC_Cmd_ShopItemResult { Result = (byte)EShopResult.ShopResult_VipLevelNotReached }
        );
        Assert.Equal("This takes VIP 1.", m_Player.Tip);
        m_Player.Me.SetMonthCardID(2);
        m_Player.Me.SetMonthCardEndTime(
            SystemTime.Instance.GetTimeTotalSecond(SystemTime.Instance.GetSystemDateTime.AddDays(1))
        );
        // Prize 18 is a month card, and the player now has one that runs for another day. The
        // window and the direct call below must both refuse.
        Press(18);
        Assert.Equal("Your month card is still running.", m_Player.Tip);
        Assert.False(m_Player.Role.ShopManager.ShopItem(3, 18, 1));
    }

    [Fact]
    public void After_a_refused_code_the_keys_still_go_to_its_field()
    {
        var player = m_Player.Client.Player;
        player.Tap("Btns/Grid/CDKey");
        player.Type("TOO-SHORT");
        player.Tap("CDKey/OnOKBtn");
        // The field isn't tapped again. The character arrives only if the refusal has left the
        // field with the focus and its text unchanged.
        player.Type("!");
        Assert.Equal("TOO-SHORT!", player.Find("CDKey/Input").Need<TextField>().Text);
    }

    [Fact]
    public void A_page_buys_only_the_prize_that_it_was_opened_for_and_once()
    {
        WebView.Instance.HearsPages = true;
        // No prize has been pressed yet, so there is nothing that this message could buy.
        WebView.Instance.OnPageMessage(Site + "/x", "shopHongBao");
        Press(15);
        // A message from another address than the site's own must not buy the prize. Of the next
        // two, the first buys it and the second finds nothing left to buy.
        WebView.Instance.OnPageMessage("https://evil.example", "shopHongBao");
        WebView.Instance.OnPageMessage(Site + "/x", "shopHongBao");
        WebView.Instance.OnPageMessage(Site + "/x", "shopHongBao");
        Assert.Equal((3, 15), Bought());

        Press(15);
        // Closing the page gives up the prize, so the message after it must have no effect.
        WebView.Instance.OnPageMessage(Site + "/x", "close");
        WebView.Instance.OnPageMessage(Site + "/x", "shopHongBao");
        // A harmless command serves as a marker. Sent expects it to be the next one, so a purchase
        // sent by one of the messages above would be found in its place and fail the test.
        m_Player.Role.ShopManager.SendGetWeixinBindCode();
        _ = m_Player.Sent<CL_Pkt_WeixinBindCode>();
    }

    [Fact]
    public void Money_is_fetched_from_the_site_and_the_account_is_the_players_own()
    {
        var shop = m_Player.Role.ShopManager;
        // The first account belongs to player 8 and must be ignored. The second comes with the ID
        // 0 and is accepted, after which prize 15 can be bought through the window that checks the
        // account.
        m_Player.Receive(
            LC_LoadAlipayAccount,
            new LC_Pkt_LoadAlipayAccount { dwUserID = 8, szAlipayAccount = "somebody else's" }
        );
        Assert.Equal("", shop.alipayAccount);
        m_Player.Receive(
            LC_LoadAlipayAccount,
            new LC_Pkt_LoadAlipayAccount { dwUserID = 0, szAlipayAccount = "138****8000" }
        );
        Press(15);
        m_Player.Client.Player.Tap("ShopAlipayHongBaoCheck/Shop");
        Assert.Equal((3, 15), Bought());

        m_Asked.Clear();
        // The hall's word that the purchase went through makes the client fetch the money from the
        // site. Only then does it ask for the numbers in the shop again, so the order of the two
        // requests matters.
        m_Player.Receive(LC_ShopHongBao, new LC_Pkt_ShopHongBao { dwUserID = 7, byShopItemIndex = 15 });
        m_Player.Client.StepUntil(() => m_Player.Client.Tip == "Paid.", "the site's word shows");
        Assert.Equal(["/api/normal/hongbao", "/api/normal/shopnum"], m_Asked);

        // The next player on this device must not find the accounts or the name of the last one.
        m_Player.Role.OnUserLogout();
        Assert.Equal(("", "", ""), (shop.alipayAccount, shop.weixinOpenID, shop.realName));
    }

    [Fact]
    public void News_come_newest_first_in_the_players_language()
    {
        // The site sent the gold of 17 May before the diamonds of 18 May, so the list has been
        // sorted. The amount is translated too: 1万 is one times 10,000. A name that the client
        // can't translate stays as it is, and an entry without a readable time comes last.
        Assert.Equal(
            ["10 diamonds", "10,000 gold", "x"],
            m_Player.Role.ShopManager.ExchagneLogInfos.Select(static prize => prize.ItemName)
        );
    }

    /// <summary>
    /// Presses a prize by its item number. The grid shows the prizes that are not of the normal
    /// type in the order of the shop's map, so the position in the filtered list is also the row. A
    /// number that isn't there gives the row -1 and the test fails.
    /// </summary>
    private void Press(byte good)
    {
        var shop = m_Player.Role.ShopManager.TagShopConfig!;
        var row = shop
            .ShopItemMap.Values.Where(static prize => prize.ShopType != ShopItemType.SIT_Normal)
            .ToList()
            .FindIndex(prize => prize.ItemInde == good);
        m_Player.Client.Stage.Find("ShopEntityCard/ScrollView/Grid")![row].Need<PushButton>().Click();
        m_Player.Client.Step(20);
    }

    /// <summary>
    /// Reads the shop and the item of a purchase that the client has sent. It fails if there is
    /// none, so it also proves that something was bought.
    /// </summary>
    private (int Shop, byte Good) Bought()
    {
        var bought = m_Player.FindSent<CL_Cmd_ShopItem>();
        return (bought.ShopID, bought.ShopItemIndex);
    }
}
