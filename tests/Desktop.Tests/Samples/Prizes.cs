/*
 * Draws the exchange shop, the item shop, the bag and the name cards. The data is built in layers:
 * Trade logs a player on and fills the shop's stock, history and payment accounts, and Own calls
 * Trade and then adds items, announcements and a friend. A scene or window therefore calls just
 * one of the two. Windows that need arguments are shut down after their plain opening, given their
 * data, and shown again.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.NameCards;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;
using Dorvane.Client.Shop.Exchange;
using Dorvane.Engine.Widgets;

namespace Dorvane.Desktop.Tests.Samples;

/// <summary>The prizes that players buy with red packets.</summary>
internal sealed class Prizes : Sample
{
    /// <summary>
    /// Newest first. Trade turns the index of a prize into its time, so the list may hold ten
    /// entries at most.
    /// </summary>
    private static readonly string[] m_Taken =
    ["100元购物卡", "10.2万金币", "船长马克杯", "5元红包", "105颗钻石", "20元红包", "雷霆卡x5"];

    public Prizes()
    {
        Prepare<ExchangeShop>(_ => Trade());
        Scene("ExchangeGoods", () => Show(1));
        Scene("ExchangeCode", () => Show(2));
        Scene("ExchangeNews", () => Show(3));
        Prepare<ShopLogicMgr>(_ => Own());
        Scene("ShopCannons", () => ShowShop(Shop_Type.Shop_Launcher));
        Scene("ShopPrizes", () => ShowShop(Shop_Type.Shop_Material));
        Scene("ShopBag", () => ShowShop(Shop_Type.Shop_Knapsack));
        // Opening a window by its type passes no arguments, so it is closed and shown again for
        // item 1700, which Own has put into the bag.
        Fill<PropertyDescWnd>(window =>
        {
            window.ShutDown();
            Own();
            window.ShowPropertyDescWnd(1700, 1);
        });
        Fill<GlobalNameCards>(window =>
        {
            window.ShutDown();
            Own();
            // The 7 is the dwDestRoleID of the friend that Own adds; change both together.
            window.ShowNameCardsUI(CardsParentUIType.Friend_Head, 7);
            News.Instance.Tell(new tagRoleChangeEvent());
        });
        Scene("OwnNameCard", () =>
        {
            Own();
            new GlobalNameCards().ShowNameCardsUI(CardsParentUIType.Other_Head, 0);
        });
        Prepare<ExchangeShopHelp>(_ => Trade());
        // The code is told to the listeners once the window is open, as a message sent earlier
        // would not reach it.
        Fill<ExchangeShopHelp>(_ => News.Instance.Tell(new WeixinBindCode("00100286")));
        Fill<ExchangeShopMaterial>(window =>
        {
            window.ShutDown();
            Trade();
            window.Show(24);
        });
        Scene("ExchangePhone", () =>
        {
            Trade();
            new ExchangeShopMaterial().Show(12);
        });
        Fill<ShopEntityCardSuccess>(window =>
        {
            window.ShutDown();
            Trade();
            window.Show(14, "PLAY28461907", "40719362");
        });
        Fill<ShopAlipayHongbaoCheck>(window =>
        {
            window.ShutDown();
            Trade();
            window.ShopItem(3, 16);
        });
        Fill<ShopBankHongbaoCheck>(window =>
        {
            window.ShutDown();
            Trade();
            window.ShopItem(3, 16);
        });
    }

    /// <summary>
    /// Tab is the zero-based position of a button in the grid. The shop has to be open before the
    /// grid can be found on the stage.
    /// </summary>
    private static void Show(int tab)
    {
        Trade();
        new ExchangeShop().OpenUI(OpenUIStyle.None);
        RunningClient.Current.Stage.Find("Btns/Grid")![tab].Need<PushButton>().Click();
    }

    private static void ShowShop(Shop_Type tab)
    {
        Own();
        new ShopLogicMgr().ShowShopWndUI((int)tab);
    }

    /// <summary>A player with a few items in his bag, and one friend.</summary>
    private static void Own()
    {
        Trade();
        PlayerRole.Instance.RoleMe.SetCharmInfo([128, 40, 7, 2, 1]);
        (uint ID, uint Sum)[] things = [(1700, 2), (901, 14), (903, 3), (801, 1), (1201, 99)];
        // The list goes out complete in one command, so it has both the begin and the end flag,
        // and Sum is taken from the array so that the two cannot differ. ItemOnlyID counts from 1
        // to 5, which keeps it unique within the bag.
        Tell(PlayerRole.Instance.ItemManager, NetCmdType.CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = (ushort)things.Length,
            Array =
            [
                .. things.Select(static (thing, i) => new tagItemInfo
                {
                    ItemOnlyID = (uint)i + 1,
                    ItemID = thing.ID,
                    ItemSum = thing.Sum,
                }),
            ],
        });
        Tell(PlayerRole.Instance.RoleAnnouncement, NetCmdType.CMD_LC_GetAllAnnouncement, new LC_Cmd_GetAllAnnouncement
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = 2,
            Array =
            [
                new() { NickName = "Sunny Otter", ShopID = 3, ShopOnlyID = 14 },
                new() { NickName = "深海里的猎人", ShopID = 4, ShopOnlyID = 24 },
            ],
        });
        // Replies with a single friend. His id is what the name card scene asks for.
        Tell(PlayerRole.Instance.RelationManager, NetCmdType.CMD_LC_GetUserRelation, new LC_Cmd_GetUserRelation
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = 1,
            Array =
            [
                new()
                {
                    dwDestRoleID = 7,
                    DestNickName = "Sunny Otter",
                    bRelationType = 1,
                    bDiffDay = 255,
                    wLevel = 31,
                    dwFaceID = 3,
                    GameID = 100412,
                    VipLevel = 4,
                    CharmArray = [20, 12, 5, 1, 0, 0, 0, 0],
                    IPAddress = "Coral Bay",
                },
            ],
        });
    }

    /// <summary>
    /// Can run many times in one process, so it has to leave the same state each time. Play comes
    /// first, and the shop's data is then set on top of the logged-on player.
    /// </summary>
    private static void Trade()
    {
        Play();
        ServerSetting.Instance.ServerConfig = new() { ["exchangeEntity"] = "1" };
        var shop = PlayerRole.Instance.ShopManager;
        // The shop manager outlives a single picture, so without clearing, the entries would pile
        // up with every call. The same holds for the log below.
        shop.EntityCardStoreList.Clear();
        shop.EntityCardStoreList.AddRange([new(13, 10, 18), new(14, 100, 3)]);
        shop.ExchagneLogInfos.Clear();
        // The hour is 19 for the first prize and falls by one for each that follows, down to 13
        // for the seventh. From an eleventh prize on, 9 - i would be negative and spoil the time
        // text.
        shop.ExchagneLogInfos.AddRange(
            m_Taken.Select(
                static (prize, i) =>
                    new ExchagneLogInfo(
                        "深海里的猎人",
                        100,
                        StringTable.Instance.GetTableString(prize),
                        $"2026-05-18 1{9 - i}:24:07"
                    )
            )
        );
        // The account numbers are already masked in the sample data; nothing here masks them.
        Tell(
            shop,
            NetCmdType.LC_LoadAlipayAccount,
            new LC_Pkt_LoadAlipayAccount { szRealName = "尼摩", szAlipayAccount = "138****8000" }
        );
        Tell(shop, NetCmdType.LC_LoadBankAccount, new LC_Pkt_LoadBankAccount
        {
            szRealName = "尼摩",
            szBankName = "Bank of the Seven Seas",
            szBankAccount = "622********9017",
            szPhone = "138****8000",
        });
    }

    /// <summary>
    /// Hands a command to one manager directly, whereas Hear goes through the message handler. The
    /// type is set first, because the command is created without it.
    /// </summary>
    private static void Tell(RoleManager to, NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        to.HandleCmd(cmd);
    }
}
