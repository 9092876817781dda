using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>
/// Checks which fraction of the bets the house keeps with the shipped tables: enough to live on, and too little to hurt
/// the players.
/// </summary>
public class HouseEdgeTests
{
    /// <summary>
    /// The chance that a shot catches a fish is this, times the cannon's <see cref="LauncherData.Consume"/>, divided by
    /// the fish's value.
    /// </summary>
    private const double CatchChance = 0.95;

    /// <summary>An assumed bet, in gold: the fixed fee of a game is counted as a fraction of it.</summary>
    private const double UsualBet = 50_000;

    /// <summary>Value of a diamond in gold, by what the same money buys.</summary>
    private const double DiamondWorth = 1000;

    private readonly FishConfig m_Config = ShippedTables.FishConfig();
    private readonly XElement m_Hall = ShippedTables.Section("HallOdds");

    [Fact]
    public void Every_fish_pays_alike_with_every_cannon()
    {
        var fish = new FishSetting();
        var launchers = new LauncherSetting();
        fish.Read(ShippedTables.Balance());
        launchers.Read(ShippedTables.Balance());
        var lasers = ShippedTables
            .Balance()
            .Element("Energy")!
            .Elements()
            .Max(static laser => 1 / (double)laser.Attribute("energyratio")!);

        var drawWorth = m_Config.m_LotteryConfig.LotteryMap.Values.Max(level =>
            level.RewardVec.Sum(prize => prize.Rate * GoldWorth(prize.RewardID)) / level.TotalRate / level.NeedUseScore
        );

        foreach (var kind in fish.FishDataList)
            foreach (var launcher in launchers.LauncherDataList)
            {
                var packet =
                    m_Config.m_FishHongBaoConfig.HongBaoInfoMap.GetValueOrDefault(kind.ID).RewardMedalRate
                    * m_Config.m_FishHongBaoConfig.GlobelEachMedal;
                var draw = m_Config.m_LotteryConfig.GetFishLotteryScore(kind.ID) * drawWorth;
                var chance = Math.Min(1, CatchChance * launcher.Consume / kind.Gold);
                var paidBack = chance * (kind.Gold + packet + draw) / launcher.Consume + lasers;
                AssertEdge(paidBack, $"{kind.Name}, {launcher.name}");
            }
    }

    [Fact]
    public void Cards()
    {
        // Banker and player are dealt alike, and no two hands of a deck are equal, so only the fee brings the house
        // anything.
        AssertEdge(1 - m_Config.m_MiNiGameConfig.brollaConfig.TableFee / UsualBet, "cards");
    }

    [Fact]
    public void Cars()
    {
        var table = m_Config.m_MiNiGameConfig.carConfig;
        var draws = (double)table.CarTypeMap.Values.Sum(static car => car.RateF);
        foreach (var car in table.CarTypeMap.Values)
            AssertEdge(car.RateF / draws * car.RateValue - table.TableFee / UsualBet, car.BetName);
    }

    [Fact]
    public void Wheel()
    {
        var rates = m_Hall
            .Element("Dial")!
            .Elements("Area")
            .Select(static area => (double)area.Attribute("Rate")!)
            .ToList();
        Assert.Equal(12, rates.Count);

        // Each bet wins in proportion to 1 / rate, so all twelve have the same average return.
        AssertEdge(
            1 / rates.Sum(static rate => 1 / rate) - m_Config.m_MiNiGameConfig.dialConfig.TableFee / UsualBet,
            "wheel"
        );
    }

    [Fact]
    public void Slots_and_their_double_ups()
    {
        var nineLines = new SlotOdds(m_Hall.Element("Trov")!, wild: 0);
        AssertEdge(nineLines.NineLines(m_Config.m_TrovConfig.Trov_BonusGamex.Values), "nine lines");
        var ocean = new SlotOdds(m_Hall.Element("Ploom")!, wild: 10);
        AssertEdge(ocean.Ocean(m_Config.m_PloomConfig.Ploom_EveryLineBetMap.Values.Max()), "ocean");

        foreach (var bet in m_Hall.Descendants("DoubleUp"))
        {
            var paidBack = (double)bet.Attribute("Pay")! * (double)bet.Attribute("Chance")! / 1000;
            AssertEdge(paidBack, $"{bet.Parent!.Name} {bet.Attribute("Bet")}");
        }
        foreach (var bet in m_Hall.Descendants("Dice"))
        {
            // Of the 36 throws of two dice, 6 result in a seven, 15 in less and 15 in more.
            var winningThrows = (string)bet.Attribute("Bet")! == "Middle" ? 6 : 15;
            AssertEdge((double)bet.Attribute("Pay")! * winningThrows / 36, $"dice {bet.Attribute("Bet")}");
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Gems(int level)
    {
        var table = m_Config.m_QuibConfig;
        var game = new GemRounds(table, table.LevelMap[level], new Random(level));
        AssertEdge(game.Return(rounds: 200_000), $"gems, level {level}");

        // The bonus ball pays a percentage of the gold won in the game so far, which is held until then. All targets
        // are equally likely.
        Assert.Equal(100, table.DragLineDic.Values.Average(static ways => ways[0].percent));
    }

    private double GoldWorth(ushort reward) =>
        m_Config
            .m_RewardConfig.RewardMap[reward]
            .RewardItemVec.Sum(item =>
                (double)item.ItemSum
                * m_Config.m_ItemInfo.m_ItemMap[item.ItemID].ItemTypeID switch
                {
                    EItemType.IT_Globel => 1,
                    EItemType.IT_Medal => m_Config.m_FishHongBaoConfig.GlobelEachMedal,
                    EItemType.IT_Currey => DiamondWorth,
                    var other => throw new InvalidOperationException($"Nobody has said what {other} is worth."),
                }
            );

    private static void AssertEdge(double back, string what) =>
        Assert.True(1 - back is >= 0.02 and <= 0.08, $"{what}: the house keeps {1 - back:P1}.");
}
