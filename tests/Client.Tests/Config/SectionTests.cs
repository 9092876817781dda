/*
 * Feeds the section readers of FishConfig with small XML fragments, or with shipped sections
 * altered in memory, and compares the maps they fill with expected values. xUnit creates a new
 * instance of the class for each test case, so each case starts with a new FishConfig and its own
 * TestClient, which Dispose releases afterwards. The test of offers calls no reader: it builds the
 * entries itself and moves the clock of SystemTime.Instance, which is not part of the instance.
 * The last test expects the reader to fail, with a ConfigFault whose message points to the bad
 * entry.
 */
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>Tests what the readers of the config sections do beyond copying numbers.</summary>
public class SectionTests : IDisposable
{
    private readonly TestClient m_Client = new();
    private readonly FishConfig m_Config = new();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Tasks_know_who_waits_for_them_and_count_only_their_first_event()
    {
        // Task 3 stands before task 1, for which it waits, so the links cannot depend on the upper
        // task being read first. Task 1 names an upper task 9 that is not in the section, and this
        // must not stop the reader.
        m_Config.LoadRoleTaskConfig(
            XElement.Parse(
                """
                <FishTasks MaxJoinTaskSum="3">
                  <Task ID="3" UpperTaskID="1" IsDayClear="1" RewardID="1" GroupID="1" JoinLevel="1" TaskName="" TaskDec="" TaskIcon="" />
                  <Task ID="1" UpperTaskID="9" IsDayClear="0" RewardID="1" GroupID="1" JoinLevel="1" TaskName="" TaskDec="" TaskIcon="">
                    <Event OnlyID="1" ID="5" BindParam="255" FinishParam="10" />
                    <Event OnlyID="2" ID="6" BindParam="0" FinishParam="20" />
                  </Task>
                  <Task ID="2" UpperTaskID="1" IsDayClear="0" RewardID="1" GroupID="1" JoinLevel="1" TaskName="" TaskDec="" TaskIcon="" />
                </FishTasks>
                """
            )
        );
        var tasks = m_Config.m_TaskInfo.m_TaskMap;
        // The waiting tasks keep the order of the section, 3 before 2, and are not sorted by ID.
        Assert.Equal([3, 2], tasks[1].LowerTaskVec);
        // Of the two events of task 1 only the one with OnlyID 1 remains. Task 2 has none and
        // keeps the default value, which is not an error.
        Assert.Equal([new(1, 5, 255, 10), default(FishMsgEventInfo)], [tasks[1].TaskEventInfo, tasks[2].TaskEventInfo]);
    }

    [Fact]
    public void Ranges_of_a_contest_reach_their_last_number_and_channels_are_found_by_their_label()
    {
        var section = ShippedTables.Section("FishMonths");
        var contest = section.Element("Month")!;
        // The upper range comes first, so the reader has to cope with ranges out of order. It ends
        // at 255, the largest byte, where a byte counter that runs up to and including the end
        // would wrap to 0 and never stop.
        contest
            .Element("Converts")!
            .ReplaceNodes(
                XElement.Parse(
                    """<Convert BeginSum="4" EndSum="255" LostGlobel="2" LostMedal="0" LostCurrey="0" AddMonthGlobel="0" />"""
                ),
                XElement.Parse(
                    """<Convert BeginSum="1" EndSum="3" LostGlobel="1" LostMedal="0" LostCurrey="0" AddMonthGlobel="0" />"""
                )
            );
        // The entry with the empty label must be dropped. The other one is written in lower case
        // and looked up below with a leading space and a capital, so both spellings have to give
        // the same ChannelKey.
        contest.Add(
            XElement.Parse(
                """<MonthName><Name ChannelLabel="" MonthName="none" /><Name ChannelLabel="harbour" MonthName="Harbour cup" /></MonthName>"""
            )
        );
        m_Config.LoadRoleMonstConfig(section);

        var read = m_Config.m_MatchInfo.m_MonthMap.Values.First();
        // There is one entry for each number: 3 for the range 1 to 3 and 252 for the range 4 to
        // 255, together 255.
        Assert.Equal((255u, 255), (read.MaxConvertSum, read.m_ConvertMap.Count));
        Assert.Equal((1u, 2u), (read.m_ConvertMap[3].LostGlobel, read.m_ConvertMap[255].LostGlobel));
        Assert.Equal([new(FishConfig.ChannelKey(" Harbour"), "Harbour cup")], read.m_MonthChannelName);
    }

    [Fact]
    public void A_good_may_leave_out_eight_attributes_and_flags_are_read_in_two_ways()
    {
        // The space at the end is needed: without it, the quotes of the empty ItemDec would run
        // into those that close the raw string.
        const string required =
            """ItemID="1" ItemSum="1" LastMin="0" PriceGlobel="1" PriceMabel="0" PriceCurrey="0" ItemName="" ItemIcon="" ItemDec="" """;
        m_Config.LoadRoleShopConfig(
            XElement.Parse(
                $"""
                <FishShops><Shop ID="1">
                  <Item ID="1" {required} />
                  <Item ID="2" {required} IsLimit="01" IsCanPile="01" IsBagShow="1" MaxShopNum="5" />
                  <Item ID="3" {required} IsCanPile="0" />
                </Shop></FishShops>
                """
            )
        );
        var goods = m_Config.m_ShopInfo.ShopMap[1].ShopItemMap;
        // The text "01" turns IsCanPile on but leaves IsLimit off, so the two flags cannot share
        // one way of reading. They also differ when left out: IsCanPile is then true and IsLimit
        // false. A missing MaxShopNum means uint.MaxValue, that is, no limit in practice.
        Assert.Equal(
            [(false, true, false, uint.MaxValue), (false, true, true, 5), (false, false, false, uint.MaxValue)],
            goods.Values.Select(static good => (good.IsLimit, good.IsCanPile, good.IsBagShow, good.MaxShopNum))
        );
    }

    [Fact]
    public void Offers_hold_from_their_first_to_their_last_second()
    {
        var good = new tagShopItemConfig
        {
            TimeVec = [new(new(2026, 5, 1, 10, 0, 0), 2), new(new(2026, 5, 3, 10, 0, 0), 2)],
        };
        // The action has only the first of the good's two periods, which is why the last moment,
        // on 3 May, is expected to give true for the good and false for the action.
        var action = new tagActionConfig { BeginTime = new(2026, 5, 1, 10, 0, 0), LastHour = 2 };
        (byte Day, byte Hour, byte Second)[] moments = [(1, 9, 59), (1, 10, 0), (1, 12, 0), (1, 12, 1), (3, 10, 0)];
        Assert.Equal(
            [(false, false), (true, true), (true, true), (false, false), (true, false)],
            moments.Select(moment =>
            {
                // The minute stays 0 and the moment's third number is the second: (1, 9, 59) is
                // 09:00:59, and (1, 12, 1) is 12:00:01, one second after the end. The year is
                // passed without its century.
                SystemTime.Instance.SetSystemTime(26, 5, moment.Day, moment.Hour, 0, moment.Second);
                return (good.IsInTime(), action.IsInTime());
            })
        );
        // The clock still stands at the last moment above. A good without periods is on offer, and
        // a BeginTime of DateTime.MaxValue stands for no limit rather than for a start in the far
        // future.
        Assert.True(new tagShopItemConfig().IsInTime());
        Assert.True(new tagActionConfig { BeginTime = DateTime.MaxValue }.IsInTime());
    }

    [Fact]
    public void Chests_add_their_chances_up()
    {
        m_Config.LoadRoleChestConfig(
            XElement.Parse(
                """
                <FishChests><Chest ID="1" ExistsSec="60" ImmediateRewardid="0"><Costs MaxCostSum="0" />
                  <Rewards SpecialRewardUseRp="0" SpecialRewardTypeID="0" OtherAddRp="0">
                    <Reward ID="1" Chances="50"><Once ID="1" Chances="10" RewardID="1" /><Once ID="2" Chances="90" RewardID="1" /></Reward>
                    <Reward ID="2" Chances="30" />
                  </Rewards></Chest></FishChests>
                """
            )
        );
        // Chances are stored as running totals in the order of the section: 50 and 30 become 50
        // and 80, 10 and 90 become 10 and 100. The last total is also the maximum of its group.
        // Reward 2 has no Once entries, which the reader accepts.
        var prizes = m_Config.m_ChestInfo.ChestMap[1].RewardInfo;
        Assert.Equal((80u, 100u), (prizes.MaxRewardChances, prizes.RewardMap[1].MaxOnceChances));
        Assert.Equal([50u, 80], prizes.RewardMap.Values.Select(static kind => kind.Chances));
        Assert.Equal([10u, 100], prizes.RewardMap[1].RewardLog.Values.Select(static once => once.Chances));
    }

    [Theory]
    [InlineData("FishOnlineReward", """<Once ID="33" OnlineMin="1" RewardID="401" />""", "from 1 to 32")]
    [InlineData("FishRewardInfo", """<Reward RewardID="101" />""", "comes twice: 101")]
    [InlineData(
        "FishTitles",
        """<Title ID="300" Name="" />""",
        "FishTitles/Title ID=\"300\" has ID=\"300\", which is out of its range"
    )]
    [InlineData(
        "FishTables",
        """<Table ID="9" MinGlobelSum="-1" />""",
        "FishTables/Table ID=\"9\" has no MaxGlobelSum"
    )]
    [InlineData(
        "FishActions",
        """<Action ID="9" BeginYear="2026" BeginMonth="2" BeginDay="30" BeginHour="0" LastHour="1" />""",
        "begins at no date"
    )]
    [InlineData(
        "FishActions",
        """<Action ID="9" BeginYear="2026" BeginMonth="2" BeginDay="3" BeginHour="-1" LastHour="1" />""",
        "begins at no date"
    )]
    public void A_wrong_entry_is_named_with_its_place(string name, string entry, string fault)
    {
        var section = ShippedTables.Section(name);
        // The shipped section is otherwise valid, so the fault can only come from the added entry.
        // The case of the double reward relies on the shipped table already having a reward 101.
        section.Add(XElement.Parse(entry));
        // The last arm takes every other name, so a case for another section needs an arm of its
        // own, or its entry goes to the reader of actions.
        Action<XElement> read = name switch
        {
            "FishOnlineReward" => m_Config.LoadOnlineRewardConfig,
            "FishRewardInfo" => m_Config.LoadFishRewardConfig,
            "FishTitles" => m_Config.LoadRoleTitleConfig,
            "FishTables" => m_Config.LoadRoleTableConfig,
            _ => m_Config.LoadRoleActionConfig,
        };
        Assert.Contains(fault, Assert.Throws<ConfigFault>(() => read(section)).Message);
    }
}
