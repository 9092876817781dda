/*
 * Loads the shipped tables and checks that IDs, counts and ranges in one agree with those in
 * another, with the baked sound files and with the texts shown to players. The constructor fills
 * the four balance tables from one XML element, while the FishConfig comes through the client's
 * loader. xUnit repeats this for each test case, so the tests share no state.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>The shipped tables refer to each other by ID: what one of them names must exist in the other.</summary>
public class ShippedTablesTests
{
    private readonly FishConfig m_Config = ShippedTables.FishConfig();
    private readonly FishSetting m_Fish = new();
    private readonly BulletSetting m_Bullets = new();
    private readonly LauncherSetting m_Launchers = new();
    private readonly SkillSetting m_Skills = new();

    public ShippedTablesTests()
    {
        var balance = ShippedTables.Balance();
        m_Fish.Read(balance);
        m_Bullets.Read(balance);
        m_Launchers.Read(balance);
        m_Skills.Read(balance);
    }

    [Fact]
    public void Fish_cannons_and_skills_fit_together()
    {
        Assert.Equal(30, m_Fish.FishDataList.Length);
        Assert.Equal([26, 27, 28, 29], m_Fish.HongBaoFishID.Select(static fish => (int)fish));
        Assert.Equal(m_Fish.HongBaoFishID, m_Config.m_FishHongBaoConfig.HongBaoInfoMap.Keys);
        // The lottery table repeats the value of each fish, and the two must stay equal. The
        // fish's ID serves as its index in FishDataList.
        Assert.All(m_Config.m_LotteryConfig.FishScore, fish =>
            Assert.Equal(m_Fish.FishDataList[fish.Key].Gold, fish.Value)
        );

        Assert.Equal((5, 7), (m_Launchers.LauncherDataList.Length, m_Skills.SkillDataList.Length));
        // There are seven skills, but a cannon may only be bound to one of the first four, or hold
        // 255.
        Assert.All(m_Launchers.LauncherDataList, launcher =>
            Assert.True(launcher.nSkillBind == 255 || launcher.nSkillBind < 4, launcher.name)
        );
        // The cannons must be listed in the order in which VIP levels unlock them: the first at
        // level 0, the fifth at level 4.
        Assert.Equal(
            [0, 1, 2, 3, 4],
            m_Launchers.LauncherDataList.Select(launcher =>
                (int)m_Config.m_VipConfig.GetVipLevelBuLauncherType(launcher.ID)
            )
        );
        // A value that was never read would stay at its default and go unnoticed without this
        // check.
        Assert.NotEqual(default, m_Bullets.FreezeBulletReduction);
    }

    /// <summary>
    /// A fish with Music -1 is left out. For the others the file name is a 0 followed by the
    /// number, so 12 needs 012.ogg. The files are looked up in the baked output, which must exist
    /// before this test runs.
    /// </summary>
    [Fact]
    public void Every_fish_finds_its_sound() =>
        Assert.All(m_Fish.FishDataList.Where(static fish => fish.Music != -1), static fish =>
            Assert.True(
                File.Exists(Path.Combine(TestClient.Artifacts, $"baked/ExtraRes/Audio/0{fish.Music}.ogg")),
                $"{fish.Name}: {fish.Music}"
            )
        );

    [Fact]
    public void A_higher_vip_level_never_loses_anything_and_its_friends_find_room()
    {
        var levels = m_Config.m_VipConfig.VipMap.Values.Select(static vip => vip.CurrceyLevel).ToList();
        // Pairs each level with the next one, so levels 0, 1, 2 give the steps 0-1 and 1-2. A
        // right that goes from 1 back to 0 fails the step.
        Assert.All(levels.Zip(levels.Skip(1)), static step =>
            Assert.True(
                step.First.IsCanLauncherAutoFire <= step.Second.IsCanLauncherAutoFire
                    && step.First.IsCanLauncherCrazy <= step.Second.IsCanLauncherCrazy
            )
        );
        Assert.InRange(
            m_Config.m_VipConfig.GetMaxFriendSum(m_Config.m_VipConfig.VipMap.Keys.Max()),
            1u,
            m_Config.m_RelationInfo.MaxRelationSum
        );
    }

    [Theory, InlineData("zh"), InlineData("en")]
    public void What_a_vip_level_promises_is_what_the_tables_give(string language)
    {
        var vips = m_Config.m_VipConfig;
        var texts = XElement.Load(Path.Combine(TestClient.Artifacts, "../assets/Texts/Vip.xml"));
        Assert.All(vips.VipMap.Values, vip =>
        {
            var all = vip.TotalLevel;
            // The numbers from the tables, in the order in which the VIP level's description names them: how many times
            // a day the player gets free gold, and how many percent more; for how many prizes a day he can trade; how
            // many friends he can have; extra contest points and the fee of the fish pool, in percent.
            decimal[] given =
            [
                vips.DefaultAlmsSum + all.AddAlmsSum,
                all.AddAlmsRate,
                vips.DefaultUseMedalSum + all.AddUseMedalSum,
                vips.GetMaxFriendSum(vip.VipLevel),
                all.AddMonthScoreRate,
                Math.Round((decimal)vip.TaxRate * 100, 1),
            ];
            // Every run of digits and full stops counts as a number, so a description can contain
            // no other figures. A full stop that stands apart from digits matches too, and
            // decimal.Parse then throws.
            var promised = Regex.Matches(
                (string)texts.Element($"VIPDesc{vip.VipLevel}")!.Attribute(language)!,
                @"[\d.]+"
            );
            // Benefits of 0 are left out, as the text does not mention them: 3, 0, 5 must appear
            // as 3, 5. The comparison goes by position, so the order of the list above and that of
            // the sentence must change together.
            Assert.Equal(
                given.Where(static number => number != 0),
                promised.Select(static number => decimal.Parse(number.Value, CultureInfo.InvariantCulture))
            );
        });
    }

    [Fact]
    public void Windows_find_the_numbers_that_they_count_through()
    {
        var games = m_Config.m_MiNiGameConfig;
        AssertCounts(0, games.MiniGameShowIndex.Keys);
        AssertCounts(0, games.carConfig.CarTypeMap.Keys);
        AssertCounts(0, m_Config.m_TrovConfig.Trov_BonusGamex.Keys);
        AssertCounts(1, games.brollaConfig.BrollaLevelRate.Keys);
        AssertCounts(1, m_Config.m_QuibConfig.EveryLineBetMap.Keys);
        AssertCounts(1, m_Config.m_TrovConfig.Trov_EveryLineBetMap.Keys);
        AssertCounts(1, m_Config.m_PloomConfig.Ploom_EveryLineBetMap.Keys);
        AssertCounts(1, m_Config.m_TamselConfig.Tamsel_FeedShopDict.Keys);
        AssertCounts(1, m_Config.m_TamselConfig.Tamsel_SellFishDict.Keys);
        AssertCounts(1, m_Config.m_LotteryConfig.LotteryMap.Keys);
        AssertCounts(1, m_Config.m_VipConfig.VipMap.Keys);
        AssertCounts(1, m_Config.m_Skellan.Reward.Keys);
        // These keys have a gap, so they are compared with a fixed list instead of being counted
        // through.
        Assert.Equal([2, 6], m_Config.m_MonthCardConfig.MonthCardMap.Keys.Select(static card => (int)card));
        // The first argument is the larger set: each card on the wheel must be a known card, but a
        // known card need not be on the wheel.
        Assert.Subset(
            m_Config.m_TrovConfig.Trov_Card_Dic.Keys.ToHashSet(),
            m_Config.m_TrovConfig.Trov_BonusGamex.Values.Select(static place => (int)place.CardID).ToHashSet()
        );
    }

    /// <summary>
    /// Compares the lower limits, followed by uint.MaxValue, with the upper limits, preceded by 0.
    /// Looks from 0 to 10, 10 to 20 and 20 to uint.MaxValue give 0, 10, 20, uint.MaxValue on both
    /// sides; a gap, an overlap or a wrong order makes the lists differ.
    /// </summary>
    [Fact]
    public void Every_weight_of_the_pools_fish_has_one_look() =>
        Assert.Equal(
            m_Config
                .m_TamselConfig.Tamsel_WeightDict.Values.Select(static look => look.MiniWeight)
                .Append(uint.MaxValue),
            m_Config.m_TamselConfig.Tamsel_WeightDict.Values.Select(static look => look.MaxWeight).Prepend(0u)
        );

    private static void AssertCounts(int from, IEnumerable<byte> keys)
    {
        var found = keys.ToList();
        // At least one key is expected, so an empty map fails instead of passing as a count of
        // nothing. The keys must also come in ascending order.
        Assert.Equal(Enumerable.Range(from, Math.Max(1, found.Count)), found.Select(static key => (int)key));
    }
}
