/*
 * Checks the player's bag: how it is fetched in pages, counted, used and given away, and how a
 * thing in it keeps a cannon usable. The constructor replaces the client's item table with three
 * kinds, Horn, Bag and Card. Give and Page then play the server, and the tests ask ItemManager or
 * RoleLauncher for the outcome. An entry, named by its ItemOnlyID, is a stack of one kind, and
 * several entries can hold the same kind.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Player;

public sealed class RoleItemTests : IDisposable
{
    private const uint Horn = 1;
    private const uint Bag = 2;
    private const uint Card = 3;

    private readonly TestRole m_Player = new();

    public RoleItemTests()
    {
        // The field m_Player is set before this body runs, so the client exists when its table is
        // replaced.
        var kinds = FishConfig.Instance.m_ItemInfo.m_ItemMap = [];
        (uint, EItemType)[] things =
            [(Horn, EItemType.IT_Horn), (Bag, EItemType.IT_GlobelBag), (Card, EItemType.IT_MonthCard)];
        foreach (var (id, type) in things)
            kinds.Add(id, new(id, type, 0, "", "", ""));
    }

    public void Dispose() => m_Player.Dispose();

    [Fact]
    public void The_bag_is_asked_for_once_and_shown_when_its_last_page_has_come()
    {
        var bag = m_Player.Role.ItemManager;
        var changes = 0;
        News.Instance.Hear<tagItemChangeEvent>(_ => changes++);
        Assert.Null(bag.GetAllItemMap());
        Assert.Null(bag.GetAllItemMap());
        m_Player.Sent<CL_Cmd_GetUserItem>();

        Page(FishDataInfo.MsgBegin, new tagItemInfo { ItemOnlyID = 1, ItemID = Horn, ItemSum = 3 });
        Assert.Null(bag.GetAllItemMap());
        // The bag stays null until the page marked MsgEnd. Only then do both pages appear
        // together, with a single event.
        Page(FishDataInfo.MsgEnd, new tagItemInfo { ItemOnlyID = 2, ItemID = Horn, ItemSum = 2 });
        Assert.Equal([1u, 2u], bag.GetAllItemMap()!.Keys);
        Assert.Equal(1, changes);

        // This is the next command sent, so the bag was requested only once.
        bag.SendGoldBean(1, Horn, 1, "Ann", 0);
        m_Player.Sent<CL_Pkt_SendGoldBean>();
    }

    [Fact]
    public void Counts_follow_every_change_even_up_from_nothing()
    {
        Give(1, Horn, 3);
        Give(2, Horn, 2);
        Assert.Equal(5u, Held(Horn));

        m_Player.Receive(CMD_LC_ChangeUserItem, new LC_Cmd_ChangeUserItem { ItemOnlyID = 1, ItemSum = 0 });
        Assert.Equal(2u, Held(Horn));
        // Entry 1 fell to 0 and comes back with 9, so a change must also work for an entry that
        // has run out. Deleting the unknown entry 77 changes nothing.
        m_Player.Receive(CMD_LC_ChangeUserItem, new LC_Cmd_ChangeUserItem { ItemOnlyID = 1, ItemSum = 9 });
        m_Player.Receive(CMD_LC_DelUserItem, new LC_Cmd_DelUserItem { ItemOnlyID = 2 });
        m_Player.Receive(CMD_LC_DelUserItem, new LC_Cmd_DelUserItem { ItemOnlyID = 77 });
        Assert.Equal(9u, Held(Horn));
    }

    [Theory]
    [InlineData(100, 5, 10, 2)]
    [InlineData(100, 0, 10, 0)]
    public void What_the_player_could_buy_is_limited_by_his_scarcest_money(
        uint gold,
        uint medals,
        uint diamonds,
        uint more
    )
    {
        m_Player.Me.SetRoleInfo(new() { dwGlobeNum = 1050, dwMedalNum = 12, dwCurrencyNum = 95 });
        FishConfig.Instance.m_ItemConvertInfo.m_ConvertMap[Horn] = new(Horn, gold, medals, diamonds);
        Give(1, Horn, 3);
        Assert.Equal(3u, Held(Horn));
        // In the first row, gold buys 1050 / 100 = 10, medals 12 / 5 = 2 and diamonds 95 / 10 = 9,
        // so 2 can be added to the 3 held. With a price of 0 medals, none is added.
        Assert.Equal(3 + more, m_Player.Role.ItemManager.GetItemSum(Horn, true));
    }

    [Theory]
    [InlineData(3, true, 0)]
    [InlineData(4, true, 500)]
    [InlineData(6, true, 60)]
    [InlineData(7, false, 0)]
    public void The_entry_that_covers_the_need_says_how_long_it_lasts(uint needed, bool hasEnough, uint seconds)
    {
        var now = SystemTime.Instance.GetSystemTimeTotalSecond();
        Give(1, Horn, 1, now - 5);
        Give(2, Horn, 2, now + 500);
        Give(3, Horn, 3);
        // Entries count from the longest lasting to the shortest: 3 without an end, 2 with 500
        // seconds left, then 1 that has expired. A need of 3 is met without an end, which gives 0,
        // and a need of 4 reaches into the second entry, hence 500. A need of 6 takes the expired
        // one too, which gives 60 rather than a negative time.
        Assert.Equal(hasEnough, m_Player.Role.ItemManager.GetItemEndTime(Horn, needed, out var left));
        Assert.Equal(seconds, left);
    }

    [Fact]
    public void A_thing_is_used_only_when_that_makes_sense_and_else_the_player_hears_why()
    {
        var bag = m_Player.Role.ItemManager;
        Give(1, Horn, 3);
        Give(2, Bag, 3);
        Give(3, Card, 3);
        (uint, uint, string)[] refusals =
        [
            (2, 0, "Choose how many first."),
            (9, 1, "That is not in your bag any more."),
            (2, 4, "You do not have that many."),
            (1, 1, "This cannot be opened in the bag."),
            (3, 2, "One month card at a time, please."),
        ];
        foreach (var (entry, count, reason) in refusals)
        {
            Assert.False(bag.OnUseItem(entry, count));
            Assert.Equal(reason, m_Player.Tip);
        }
        // The arguments are the receiver, the entry and the count. Entry 3 is the month card,
        // which can't be given away.
        Assert.False(bag.OnAcceptItemByGameID(5, 3, 1));

        Assert.True(bag.OnUseItem(2, 2));
        // Sent takes the oldest unread command, so this also shows that the refused calls sent
        // nothing.
        Assert.Equivalent(
            new { ItemOnlyID = 2u, ItemID = Bag, ItemSum = 2u },
            m_Player.Sent<CL_Cmd_OnUseItem>()
        );
        Assert.True(bag.OnAcceptItemByGameID(5, 2, 1));
        Assert.Equivalent(
            new
            {
                dwID = 5u,
                ItemOnlyID = 2u,
                ItemID = Bag,
                ItemSum = 1u,
                GameIDorUserID = true,
            },
            m_Player.Sent<CL_Cmd_OnAcceptItem>()
        );
    }

    [Fact]
    public void A_cannon_lasts_as_long_as_the_thing_that_brought_it()
    {
        var cannons = m_Player.Role.RoleLauncher;
        LauncherSetting.Instance.LauncherDataList[1].nItemid = (ushort)Horn;
        LauncherSetting.Instance.LauncherDataList[1].nItemcount = 1;
        m_Player.Receive(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = 6 });
        Assert.Equal([0, 1], cannons.GetCanUseLauncher());
        Assert.True(cannons.IsCanUseLauncherByAllTime(0));
        Assert.False(cannons.IsCanUseLauncherByAllTime(1));
        // Without an end time the horn lasts, and with it cannon 1 becomes usable for good.
        Give(1, Horn, 1);
        Assert.True(cannons.IsCanUseLauncherByAllTime(1));
        Assert.False(cannons.IsCanUseLauncherByAllTime(2));
    }

    private uint Held(uint kind) => m_Player.Role.ItemManager.GetItemSum(kind, false);

    private void Give(uint entry, uint kind, uint count, long end = 0) =>
        m_Player.Receive(CMD_LC_AddUserItem, new LC_Cmd_AddUserItem
        {
            ItemInfo = new() { ItemOnlyID = entry, ItemID = kind, ItemSum = count, EndTime = end },
        });

    private void Page(byte states, params tagItemInfo[] items) =>
        m_Player.Receive(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem { States = states, Array = items });
}
