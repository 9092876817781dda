/*
 * Checks the shipped tables against each other, so that an edit in one of them can't silently
 * break another. The constructor reads the bullet rates that the room tests need, and the other
 * settings are read where they are used. To compare prizes with prices, Worth turns an item into
 * gold, using the two rates below and the prices of shop 1. A failure therefore usually points at
 * a table and not at code.
 */
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Tests.Config;

/// <summary>
/// Checks the shipped rooms, shops, prizes and contests: whatever a table refers to exists, and the numbers add up.
/// </summary>
public class HallTablesTests
{
    /// <summary>
    /// Gold is the unit of the sums below, so 3 diamonds count as 3000 and 3 medals as 300.
    /// </summary>
    private const double GoldOfADiamond = 1000;
    private const double GoldOfAMedal = 100;

    private readonly FishConfig m_Config = ShippedTables.FishConfig();
    private readonly XElement m_Balance = ShippedTables.Balance();
    private readonly BulletSetting m_Bullets = new();

    /// <summary>
    /// The rates are read from m_Balance, which is ready because field initializers run before the
    /// body of a constructor.
    /// </summary>
    public HallTablesTests() => m_Bullets.Read(m_Balance);

    [Fact]
    public void Every_reward_and_item_that_a_table_names_exists()
    {
        // Faults are collected first, so that one run lists them all. A value of 0 means that
        // there is no reward or item and is passed over.
        var missing = new List<string>();
        foreach (var section in ShippedTables.Sections.Append(m_Balance))
            foreach (var attribute in section.DescendantsAndSelf().Attributes())
                if (attribute.Value != "0" && IsMissing(attribute))
                    missing.Add($"{section.Name}: {attribute.Parent}");
        Assert.Empty(missing);

        var items = m_Config.m_ItemInfo.m_ItemMap.Values;
        // For a title, ItemParam is the ID of the title. For a package, it is the ID of the reward
        // inside.
        Assert.All(items.Where(static item => item.ItemTypeID == EItemType.IT_Title), title =>
            Assert.Contains((byte)title.ItemParam, m_Config.m_TitleInfo.m_TileMap.Keys)
        );
        Assert.All(items.Where(static item => item.ItemTypeID == EItemType.IT_Package), package =>
            Assert.NotNull(m_Config.GetRewardOnceByID((ushort)package.ItemParam))
        );

        bool IsMissing(XAttribute attribute)
        {
            // References are recognized by the name of the attribute, whatever its case. One that
            // ends differently is not checked, so a new kind of reference needs a line here.
            var name = attribute.Name.LocalName.ToLowerInvariant();
            if (name.EndsWith("rewardid", StringComparison.Ordinal) || name == "unlockreward")
                return m_Config.GetRewardOnceByID((ushort)(int)attribute) is null;
            if (name.EndsWith("itemid", StringComparison.Ordinal) || name == "goodsid")
                return !m_Config.m_ItemInfo.m_ItemMap.ContainsKey((uint)attribute);
            return false;
        }
    }

    /// <summary>
    /// A task with UpperTaskID 0 starts a row. With more rows than a player can have tasks at once,
    /// some row would have to wait for another to end.
    /// </summary>
    [Fact]
    public void No_task_of_the_day_waits_for_another_but_the_next_of_its_own_row() =>
        Assert.InRange(
            m_Config.m_TaskInfo.m_TaskMap.Values.Count(static task => task.UpperTaskID == 0),
            1,
            m_Config.m_TaskInfo.m_MaxJoinTaskSum
        );

    [Fact]
    public void A_new_guest_can_enter_the_first_room_and_afford_200_shots()
    {
        using var hall = new TestHall();
        var guest = hall.LogOn().Player;
        var room = m_Config.m_TableInfo.m_TableConfig[0];
        // RateValue has one bit for each rate that the player may use, so the last set bit is his
        // highest rate.
        var highest = Enumerable
            .Range(0, m_Bullets.BulletRate.Length)
            .Last(rate => int256Function.GetBitStates(guest.Role.RateValue, (uint)rate));
        Assert.True(
            room.MinRate < highest
                && (room.MinGlobelSum == TableInfo.NoBound || guest.Role.dwGlobeNum >= room.MinGlobelSum)
        );
        Assert.True(guest.Role.dwGlobeNum >= 200 * m_Bullets.BulletRate[highest]);
        // The guest's welcome pack (item 1401) has been opened: he has its contents instead.
        hall.Do(() => Assert.Equal((0u, 2u, 1u), (guest.Count(1401), guest.Count(905), guest.Count(902))));
    }

    [Fact]
    public void Stakes_rise_from_room_to_room_and_nobody_sits_down_broke()
    {
        var rooms = m_Config.m_TableInfo.m_TableConfig;
        // Removing duplicates and sorting changes nothing only if the rates rise strictly: 1, 5, 5
        // would become 1, 5 and fail.
        var lowest = new byte[] { 0, 1, 2, 3 }
            .Select(id => m_Bullets.BulletRate[rooms[id].MinRate])
            .ToList();
        Assert.Equal(lowest.Distinct().Order(), lowest);
        Assert.All(rooms.Values, room => Assert.InRange(room.MaxRate, room.MinRate, m_Bullets.BulletRate.Length - 1));
        // Where a room asks for a least amount of gold, it must pay for 500 shots at the room's
        // lowest rate.
        Assert.All(rooms.Values.Where(static room => room.MinGlobelSum != TableInfo.NoBound), room =>
            Assert.True(room.MinGlobelSum >= 500 * m_Bullets.BulletRate[room.MinRate])
        );
        Assert.All(m_Config.m_FishScriptMap.m_TableGroup.Values.SelectMany(static group => group.TableList), id =>
            Assert.Contains(id, rooms.Keys)
        );
    }

    [Fact]
    public void A_rooms_red_packet_costs_the_house_half_a_hundredth_of_the_shots()
    {
        var tables = ShippedTables.Section("FishTables").Elements("Table");
        foreach (var table in tables.Where(static table => table.Descendants("Packet").Any()))
        {
            var room = m_Config.m_TableInfo.m_TableConfig[(byte)(int)table.Attribute("ID")!];
            var packets = table
                .Descendants("Packet")
                .Select(static packet =>
                    (Medals: (int)packet.Attribute("Medal")!, Chances: (double)packet.Attribute("Chances")!)
                )
                .ToList();
            // The highest packet must be exactly the MaxWinMedal of the room, which is kept in
            // another table.
            Assert.Equal((6, room.MaxWinMedal), (packets.Count, (uint)packets.Max(static packet => packet.Medals)));

            var chances = packets.Sum(static packet => packet.Chances);
            // The average weighted by chance: 10 medals with chance 3 and 50 with chance 1 make 80
            // / 4 = 20.
            var medals = packets.Sum(static packet => packet.Medals * packet.Chances) / chances;
            // OpenNeedScore times the lowest rate is taken as the gold shot for one packet, and
            // 0.5% of it may be given back. Rooms of type 0 are exempt from this limit, but not
            // from the check of their packets above.
            var most = 0.005 * room.OpenNeedScore * m_Bullets.BulletRate[room.MinRate];
            Assert.True(room.TableTypeID == 0 || medals * GoldOfAMedal <= most, room.TableName);
        }
    }

    [Fact]
    public void Paid_boxes_of_a_chest_bring_back_nearly_what_they_cost()
    {
        foreach (var chest in m_Config.m_ChestInfo.ChestMap.Values.Where(static chest => chest.CostInfo.MaxCostNum > 0))
        {
            var before = 0u;
            var kinds = new List<(double Chance, double Worth)>();
            foreach (var kind in chest.RewardInfo.RewardMap.Values)
            {
                // Chances in the table are running totals: 10, 30, 100 stand for 10, 20 and 70.
                // The difference is right only while the entries come in rising order.
                kinds.Add((kind.Chances - before, Average(kind)));
                before = kind.Chances;
            }
            Assert.Equal(4, kinds.Count);
            // Free boxes have price 0 and are left out, as there is nothing to divide by. The
            // order of opening matters: with chances 1 and 3 and worths 40 and 20, the first box
            // brings (40 + 60) / 4 = 25 on average, and the second (20 + 120) / 4 = 35.
            foreach (var (box, price) in chest.CostInfo.CostMap.Where(static cost => cost.Value > 0))
                Assert.InRange(NthBox(kinds, box) / (price * GoldOfADiamond), 0.92, 0.98);
        }

        double Average(tagChestsReward kind)
        {
            var before = 0u;
            var worth = 0.0;
            foreach (var once in kind.RewardLog.Values)
            {
                // The same running totals as above, here within one kind. A reward must hold
                // exactly one item, or Assert.Single fails.
                worth +=
                    (once.Chances - before)
                    * Worth(Assert.Single(m_Config.GetRewardOnceByID(once.RewardID)!.RewardItemVec));
                before = once.Chances;
            }
            return worth / kind.MaxOnceChances;
        }

        // Average worth of the nth box that a player opens. Each kind of reward is in only one box.
        static double NthBox(List<(double Chance, double Worth)> kinds, int n) =>
            kinds.Sum(kind =>
                kind.Chance * (n == 1 ? kind.Worth : NthBox([.. kinds.Where(other => other != kind)], n - 1))
            ) / kinds.Sum(static kind => kind.Chance);
    }

    [Fact]
    public void Shops_sell_what_the_client_offers_and_nothing_below_its_worth()
    {
        var shops = m_Config.m_ShopInfo.ShopMap;
        var launchers = new LauncherSetting();
        var skills = new SkillSetting();
        launchers.Read(m_Balance);
        skills.Read(m_Balance);
        // An offer leads to a good by shop and number. That good must be the very item that the
        // launcher uses, or the player would pay for something else.
        foreach (var offer in m_Config.m_FishScriptMap.m_LauncherToShopMap.Values)
            Assert.Equal(
                launchers.LauncherDataList[offer.LauncherType].nItemid,
                shops[offer.ShopID].ShopItemMap[offer.ShopOnlyID].ItemInfo.ItemID
            );
        foreach (var offer in m_Config.m_FishScriptMap.m_SkillToShopMap.Values)
            Assert.Equal(
                skills.SkillDataList[offer.SkillType].ItemId,
                shops[offer.ShopID].ShopItemMap[offer.ShopOnlyID].ItemInfo.ItemID
            );

        // The skill bar and the ocean slot refer to these goods by their IDs.
        Assert.Equal(
            [905u, 906, 907, 908, 909, 910],
            new byte[] { 21, 22, 24, 25, 26, 27 }.Select(id => shops[1].ShopItemMap[id].ItemInfo.ItemID)
        );
        Assert.Equal(
            ["2", "3", "5", "8"],
            new byte[] { 24, 25, 26, 27 }.Select(id => shops[1].ShopItemStrMap[id].ItemIcon)
        );
        // Goods sold for medals must be worth at least their price and at most 6% more.
        Assert.All(shops[3].ShopItemMap.Values.Where(static good => good.ShopType == ShopItemType.SIT_Normal), good =>
            Assert.InRange(Worth(good.ItemInfo) / (good.PriceMabel * GoldOfAMedal), 1, 1.06)
        );
    }

    [Theory, InlineData("English"), InlineData("ChineseSimplified")]
    public void The_goods_of_the_game_have_a_name_and_a_description(string language)
    {
        // Logging on in the given language matters because names in the shop table are only keys,
        // which StringTable looks up. An empty text counts as missing.
        using var client = new TestClient(language: language).ToLogOn();
        var texts = new byte[] { 1, 2 }
            .SelectMany(shop => m_Config.m_ShopInfo.ShopMap[shop].ShopItemStrMap.Values)
            .SelectMany(static good => new[] { good.ItemName, good.ItemDec });
        Assert.DoesNotContain(texts, static key => StringTable.Instance.GetString(key) == "");
    }

    [Fact]
    public void Who_may_sign_up_for_a_contest_may_enter_its_room()
    {
        foreach (var contest in m_Config.m_MatchInfo.m_MonthMap.Values)
        {
            // If the room asked for a higher rate than the contest, a player could sign up and
            // then be turned away at the door.
            Assert.True(
                m_Config.m_TableInfo.m_TableConfig[contest.TableTypeID].MinRate <= contest.MinRateLimit,
                $"Contest {contest.MonthID}"
            );
            // Each count from 1 up to the limit needs its own entry, without gaps.
            Assert.Equal(
                Enumerable.Range(1, (int)contest.MaxConvertSum),
                contest.m_ConvertMap.Keys.Order().Select(static count => (int)count)
            );
            // The places are not sorted here, so the table must list them in order, from 1 to
            // RankSum.
            Assert.Equal(
                Enumerable.Range(1, contest.RankSum),
                contest.m_MonthReward.Keys.Select(static place => (int)place)
            );
            // The game must end just when the next run begins: a run of 25 minutes with a gap of 5
            // and a game from minute 5 needs a game of 25 minutes.
            Assert.All(contest.m_MonthTime.Values, static runs =>
                Assert.Equal(runs.AllLastMin + runs.WriteLastMin, runs.StarWriteMin + runs.SratLastMin)
            );

            // A contest with several schedules must let players in as soon as they can sign up.
            Assert.All(contest.m_MonthTime.Values, runs =>
                Assert.True(
                    contest.m_MonthTime.Count == 1 || runs.StarWriteMin <= runs.SignWriteMin,
                    $"Contest {contest.MonthID}"
                )
            );
        }
    }

    /// <summary>
    /// 101 is gold, 102 diamonds and 200 medals. Another item is worth its diamond price in shop 1,
    /// and First throws if that shop doesn't sell it, so a prize without a price fails the test.
    /// </summary>
    private double Worth(tagItemOnce grant) =>
        grant.ItemSum
        * grant.ItemID switch
        {
            101 => 1,
            102 => GoldOfADiamond,
            200 => GoldOfAMedal,
            var card => m_Config
                .m_ShopInfo.ShopMap[1]
                .ShopItemMap.Values.First(good => good.ItemInfo.ItemID == card)
                .PriceCurrey * GoldOfADiamond,
        };
}
