/*
 * Checks the mini-game part of FishConfig. Some tests edit the shipped FishMiniGame section and
 * then pass it to LoadMiNiGameConfig, so the edit must come before the load. The others fill a
 * small config object by hand and ask it directly, which keeps their numbers independent of the
 * shipped tables.
 */
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

public class SubGameTests
{
    private readonly XElement m_Section = ShippedTables.Section("FishMiniGame");
    private readonly FishConfig m_Config = new();

    [Theory]
    [InlineData("dial/Area", "before those")]
    [InlineData("car/Types/Type", "Type instead of 8")]
    [InlineData("Fish_Trov", "Fish_Trov")]
    public void A_table_that_lacks_something_fails_and_says_what(string lost, string named)
    {
        // Walks down the path one element name at a time and removes the first match at its end.
        // For "car/Types/Type" this takes away a single Type, so the loader finds one too few and
        // has to name the count it wants.
        lost.Split('/').Aggregate(m_Section, static (parent, name) => parent.Element(name)!).Remove();
        Assert.Contains(named, Assert.Throws<ConfigFault>(() => m_Config.LoadMiNiGameConfig(m_Section)).Message);
    }

    [Fact]
    public void Gems_pay_by_level_kind_and_group_and_the_last_row_of_a_size_holds()
    {
        var grade = m_Section.Element("FishQuib")!.Elements("Grade").ElementAt(1);
        // Add puts the row at the end of the second Grade, which is level 2 in the query below. It
        // therefore comes after any shipped row for groups of 5, and its 7.5 in the second column
        // must win.
        grade.Add(
            XElement.Parse("""<Step LianJieShu="5" baoshi1="1" baoshi2="7.5" baoshi3="3" baoshi4="4" baoshi5="-1" />""")
        );
        m_Config.LoadMiNiGameConfig(m_Section);

        Assert.Equal(7.5f, m_Config.m_QuibConfig.GetRewardRate(2, DiamondType.MAO_YAN_SHI, 5));
    }

    [Fact]
    public void Cards_know_their_suit_and_rank_and_hands_their_rate()
    {
        var cards = new tagBrollaConfig { BrollaLevelRate = { [10] = 3 } };
        // Cards count from 0 in suits of thirteen: 51 = 3 * 13 + 12 gives suit 4 and rank 13, and
        // 0 gives suit 1 and rank 1.
        Assert.Equal((4, 13), (cards.GetBrandType(51), cards.GetBrandValue(51)));
        Assert.Equal((1, 1), (cards.GetBrandType(0), cards.GetBrandValue(0)));
        // The high byte of a hand's value selects the rate: 0x0A is 10, which has the rate 3,
        // while 0x0B is 11, which has no entry and counts as 1.
        Assert.Equal((3, 1), (cards.GetRateByBrandValue(0x0A07), cards.GetRateByBrandValue(0x0B07)));
    }

    [Fact]
    public void The_first_band_that_covers_a_hunters_reward_counts_and_band_1_where_none_does()
    {
        var hunt = new tagQuorvik
        {
            Quorvik_GoldDict =
            {
                [2] = new(2, 1000, 5000, true, true),
                [3] = new(3, 5000, 9000, true, true),
                [1] = new(1, 0, 999, false, false),
            },
        };
        // Both ends of a band belong to it, so 5000 lies in bands 2 and 3, and band 2 must be
        // chosen. No band covers -5, which falls back to band 1.
        Assert.Equal([1, 2, 2, 1], new long[] { 999, 1000, 5000, -5 }.Select(gold => (int)hunt.GetHunterGold(gold).ID));
    }

    [Fact]
    public void Runner_layers_speed_up_together_and_begin_in_window_units()
    {
        m_Config.LoadMiNiGameConfig(m_Section);
        var run = m_Config.m_Skellan;
        var pillars = m_Config.m_Skellan.SkellanPillarConfigDic[SkellanBgType.Pillars];

        Assert.Equal(
            run.GetFirstSpeed() + 5 * run.ChangeSpeedAdd,
            run.SkellanPillarConfigDic[SkellanBgType.Bottom_Stone].GetSpeed(5)
        );
        Assert.Equal(860, pillars.FisrtInitPos.X);
        Assert.Equal(
            [(1, 30), (4, 3), (10, 3)],
            new byte[] { 1, 4, 10 }.Select(place =>
                ((int)run.Reward[place].Index, (int)run.Reward[place].RewardPoolRate)
            )
        );
    }
}
