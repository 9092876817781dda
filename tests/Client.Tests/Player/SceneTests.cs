/*
 * Checks how shots and catches change the player's gold, score and experience. The player sits at
 * seat 2 with 50 gold, and PlayerRole gets the changes by seat. Outside a contest, gold that can't
 * be covered is owed. In a contest, which the tests start by setting bMonthID to 1, contest gold
 * pays for the shots and wins count as score.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Tests.Player;

/// <summary>The player's own shots and catches.</summary>
public sealed class SceneTests : IDisposable
{
    private readonly TestRole m_Player = new(new() { dwUserID = 7, dwGlobeNum = 50 });

    public SceneTests() => m_Player.Me.SetSeat(2);

    public void Dispose() => m_Player.Dispose();

    [Theory]
    [InlineData(2, false, 12)]
    [InlineData(2, true, 0)]
    [InlineData(1, false, 0)]
    public void A_catch_brings_the_fishes_value_as_experience_but_not_in_a_contest_nor_to_others(
        byte seat,
        bool isContest,
        uint exp
    )
    {
        // Fish 0 and 1 are worth 5 + 7 = 12. GoldNum plays no part in the experience, and fish 200
        // adds nothing.
        FishSetting.Instance.FishDataList = [new() { Gold = 5 }, new() { Gold = 7 }];
        if (isContest)
            m_Player.Me.SetMonthInfo(new() { bMonthID = 1 });

        // Fish 200 isn't in the client's table: the server may be newer.
        m_Player.Role.HandeCatchFishData(new()
        {
            ClientSeat = seat,
            GoldNum = 900,
            FishList = [new(0), new(1), new(200)],
        });
        Assert.Equal(exp, m_Player.Me.GetExp());
    }

    /// <summary>
    /// The server lets the player spend his winnings while their coins are still flying on the screen.
    /// </summary>
    [Fact]
    public void What_the_shown_gold_cannot_cover_is_taken_off_the_next_coins()
    {
        Assert.False(m_Player.Role.OnAddUserGlobelByCatchedData(1, 10));

        // From 50, the change of -30 leaves 20; -40 shows 0 and leaves 20 owed; 15 lowers that to
        // 5; 10 pays it off and shows 5.
        uint[] shown =
        [
            .. new[] { -30, -40, 15, 10 }.Select(change =>
            {
                Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, change));
                return m_Player.Role.GetPlayerGlobelBySeat(2);
            }),
        ];

        Assert.Equal([20u, 0, 0, 5], shown);
        Assert.Equal(0u, m_Player.Role.GetPlayerSocreBySeat(2));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_true_sum_from_the_server_clears_what_is_owed(bool isWholeRecord)
    {
        m_Player.Role.OnAddUserGlobelByCatchedData(2, -80);
        if (isWholeRecord)
            m_Player.Receive(
                NetCmdType.CMD_LC_ResetRoleInfo,
                new LC_Cmd_ResetRoleInfo { RoleInfo = new() { dwGlobeNum = 100 } }
            );
        else
            m_Player.Receive(NetCmdType.CMD_LC_ResetRoleGlobel, new LC_Cmd_ResetRoleGlobel { TotalGlobelSum = 100 });

        // Of 50 gold, 80 were taken, so 30 were owed. If the sum of 100 had not cleared them, this
        // coin would not bring 101.
        m_Player.Role.OnAddUserGlobelByCatchedData(2, 1);

        Assert.Equal(101u, m_Player.Me.GetGlobel());
    }

    [Fact]
    public void In_a_contest_shots_cost_contest_gold_and_wins_are_score()
    {
        m_Player.Me.SetMonthInfo(new() { bMonthID = 1, dwMonthGlobel = 150 });
        Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, -100));
        // Only 50 contest gold is left, so this shot is refused and nothing is owed. The win of 30
        // then goes to the score, not to the gold.
        Assert.False(m_Player.Role.OnAddUserGlobelByCatchedData(2, -100));
        Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, 30));
        Assert.Equal(50u, m_Player.Role.GetPlayerGlobelBySeat(2));
        Assert.Equal(30u, m_Player.Role.GetPlayerSocreBySeat(2));
        Assert.Equal(50u, m_Player.Me.GetGlobel());
    }
}
