/*
 * Plays the gem game against the hall and checks its answers and the purse. The constructor logs
 * one guest on and fills his purse; Play, Drop and Stage then send a bet, the final ball or a join
 * request and return the hall's reply. Where winnings matter, the gems of the reply are unpacked
 * and run through the client's QuibRound, and what the player would see is set against what the
 * hall books. Wins gather as held gold, apart from the purse, until the ball or leaving the table
 * pays them out.
 */
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Gems;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests which gems the hall draws, what a game holds and what it pays.</summary>
public sealed class GemHallTests : IDisposable
{
    private const uint Bet = 1000;
    private const byte Lines = 5;

    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Nemo;

    /// <summary>
    /// A thousand rounds at 1,000 × 5 cost 5,000,000, so the purse runs low only where a test
    /// empties it.
    /// </summary>
    public GemHallTests()
    {
        m_Nemo = m_Hall.LogOn();
        m_Hall.Do(() => m_Nemo.Player.Give(Goods.Gold, 100_000_000));
    }

    private uint Gold => m_Nemo.Player.Balances.Gold;

    /// <summary>
    /// Each read sends a join request, so a test that compares two moments must keep the first
    /// reply in a variable.
    /// </summary>
    private LC_Cmd_GetStageAndBrickLeft Stage =>
        m_Nemo.Ask<LC_Cmd_GetStageAndBrickLeft>(CMD_CL_QuibRoleJoinTable, new CL_QuibRoleJoinTable());

    public void Dispose() => m_Hall.Dispose();

    [Fact]
    public void What_the_player_sees_is_what_he_is_paid_through_whole_games()
    {
        var held = 0L;
        var keys = 0;
        var games = 0;
        for (var round = 0; round < 1000; round++)
        {
            var before = Gold;
            var answer = Play();
            Assert.True(answer.Result);
            // Here keys still excludes this round: 0 to 14 mean stage 0, 15 to 29 stage 1 and 30
            // to 44 stage 2.
            Assert.Equal(keys / 15, answer.cStage);
            var seen = new QuibRound(
                m_Hall.Hall.Config.m_QuibConfig, answer.cStage, QuibStacks.UnZip(answer), Bet, Lines
            );
            seen.Finish();
            held += seen.Won + answer.lSuperBonusUnit;
            keys += seen.Keys;
            // The stake of 5,000 leaves the purse at once, while the win raises only the held
            // gold.
            Assert.Equal((held, before - Bet * Lines), (answer.lNowPoint, Gold));
            Assert.Equal(seen.IsSuper, answer.lSuperBonusUnit > 0);
            // Each level ends with its fifteenth key: the hall never draws more.
            Assert.InRange(keys, 0, 15 * (answer.cStage + 1));
            if (keys < 45)
                continue;

            // With 45 keys the game takes no further bet until the ball has fallen.
            Assert.False(Play().Result);
            before = Gold;
            var ball = Drop();
            Assert.Equal(before + ball.pDragonBall[ball.cTarget], Gold);
            // The third prize is 150 % of the held gold with the fraction cut off: 1,001 gives
            // 1,501.
            Assert.Equal(held * 150 / 100, ball.pDragonBall[2]);
            held = 0;
            keys = 0;
            games = games + 1;
        }
        Assert.True(games > 3);
        Assert.False(Drop().Result);
    }

    [Theory, InlineData(1), InlineData(0)]
    public void A_game_waits_for_the_player_or_pays_what_it_holds(byte save)
    {
        // With nothing held, keeping the game and paying it out would leave the same purse.
        while (Play().lNowPoint == 0) { }
        var stage = Stage;
        var before = Gold;
        m_Nemo.Send(CMD_CL_QuibRoleLeaveTable, new CL_Cmd_QuibRoleLeaveTable { bSave = save });
        var later = Stage;
        Assert.Equal(
            save == 1 ? (stage.BrickLeft, stage.GlobelSum, before) : (15, 0, before + (uint)stage.GlobelSum),
            (later.BrickLeft, later.GlobelSum, Gold)
        );
    }

    [Fact]
    public void Who_has_a_game_comes_in_with_an_empty_purse_and_nobody_else()
    {
        bool IsLetIn() =>
            m_Nemo.Ask<LC_Cmd_QuibRoleJoinTable>(CMD_CL_QuibRoleJoinTable, new CL_QuibRoleJoinTable()).Result;
        // Can only lower the purse: the subtraction is unsigned and would wrap if the player had
        // less than the amount to keep.
        void Keep(uint gold) => m_Hall.Do(() => m_Nemo.Player.Take(Goods.Gold, Gold - gold));

        Keep(10_000);
        Assert.True(IsLetIn());
        Keep(9_999);
        Assert.False(IsLetIn());
        m_Hall.Do(() => m_Nemo.Player.Give(Goods.Gold, 1_000_000));
        // Once gold is held, the limit of 10,000 no longer applies, even to a purse of 0.
        while (Play(bet: 100).lNowPoint == 0) { }
        Keep(0);
        Assert.True(IsLetIn());
    }

    [Fact]
    public void The_sum_of_all_wins_holds_a_win_only_when_its_gems_have_fallen_and_grows_while_nobody_plays()
    {
        var last = Play();
        var win = last.lNowPoint;
        for (var round = 0; round < 20; round++)
        {
            var next = Play();
            Assert.Equal(last.lCurrentTotal + win, next.lCurrentTotal);
            win = next.lNowPoint - last.lNowPoint;
            last = next;
        }
        m_Hall.Step(120);
        // The held gold is at least as large as the last win, so a total above this sum must
        // contain gold that this player did not win.
        Assert.True(Play().lCurrentTotal > last.lCurrentTotal + last.lNowPoint);
    }

    [Fact]
    public void The_regulars_have_won_what_the_table_pays()
    {
        byte[] file = [];
        m_Hall.Do(() => file = m_Hall.Hall.Publish("xml/rankquib_2024_5_1.xml")!);
        var rows = XElement
            .Parse(Encoding.UTF8.GetString(file))
            .Elements()
            .First(static list => list.U8("TypeID") == 0)
            .Elements()
            .ToArray();
        Assert.NotEmpty(rows);
        var config = m_Hall.Hall.Config.m_QuibConfig;
        Assert.All(rows, row =>
        {
            // Kinds come in fives for each level: kind 5 gives 4 / 5 + 1 = 1, kind 6 gives 5 / 5 +
            // 1 = 2.
            var level = config.LevelMap[(row.I32("GemKind") - 1) / 5 + 1];
            var rate = config.GetRewardRate(
                (byte)level.Level,
                (DiamondType)row.I32("GemKind"),
                Math.Min(row.I32("GemNum"), level.MaxLineNum)
            );
            Assert.Contains(config.EveryLineBetMap.Values, bet => row.I64("Bonus") == (int)(rate * bet));
        });
    }

    [Fact]
    public void Held_gold_pays_what_the_own_does_not_and_nobody_plays_for_more()
    {
        while (Play().lNowPoint < 2 * Bet) { }
        // Leaves 600 in the purse for a bet of 1,000 on one line, so 400 must come from the held
        // gold.
        m_Hall.Do(() => m_Nemo.Player.Take(Goods.Gold, Gold - (Bet - 400)));
        var held = Stage.GlobelSum;
        var answer = Play(lines: 1);
        var seen = new QuibRound(m_Hall.Hall.Config.m_QuibConfig, answer.cStage, QuibStacks.UnZip(answer), Bet, 1);
        seen.Finish();
        Assert.Equal((0u, held - 400 + seen.Won + answer.lSuperBonusUnit), (Gold, answer.lNowPoint));

        Assert.False(Play(bet: 10_000, lines: 5).Result);
        Assert.False(Play(bet: 1).Result);
        Assert.False(Play(lines: 0).Result);
        Assert.False(Play(lines: 6).Result);
        Assert.Equal(answer.lNowPoint, (uint)Stage.GlobelSum);
    }

    // Hall and client pack the gems with the same class, so only data written by hand can show a wrong order.
    [Fact]
    public void Packed_gems_lie_across_the_stacks_lowest_first()
    {
        // Each word holds five gems of three bits. The first word gives 1, 2, 3, 4, 5 to columns 0
        // to 4; the second begins with 2 for column 5, and its next gem, 1, starts the second row.
        var stacks = QuibStacks.UnZip(new()
        {
            cStage = 1,
            nDataSize = 2,
            pData = [0b101_100_011_010_001, 0b000_110_111_001_010],
        });
        Assert.Equal(
            [
                DiamondType.ZU_MU_LV, DiamondType.MAO_YAN_SHI, DiamondType.ZI_SHUI_JING, DiamondType.FEI_CUI,
                DiamondType.ZHEN_ZHU, DiamondType.MAO_YAN_SHI,
            ],
            stacks.Select(static stack => stack[0])
        );
        Assert.Equal(
            [DiamondType.ZU_MU_LV, DiamondType.FAKE_GEM, DiamondType.FAKE_GEM, DiamondType.GoldKey],
            stacks[..4].Select(static stack => stack[1])
        );
    }

    private CL_QuibGameInfo Play(uint bet = Bet, byte lines = Lines) =>
        m_Nemo.Ask<CL_QuibGameInfo>(
            CMD_CL_QuibRoleBetGlobel,
            new CL_QuibRoleBetGlobel { Num = lines, PerGlobel = bet }
        );

    /// <summary>
    /// The reply has the same type as that of a round, but here pDragonBall and cTarget tell the
    /// prize.
    /// </summary>
    private CL_QuibGameInfo Drop() =>
        m_Nemo.Ask<CL_QuibGameInfo>(CMD_LC_QuibRoleDragOnBall, new CL_QuibRoleDragonBall());
}
