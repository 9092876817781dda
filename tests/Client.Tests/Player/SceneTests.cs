using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests.Player;

/// <summary>Shots and catches of the own player.</summary>
public sealed class SceneTests : IDisposable
{
    private readonly TestRole m_Player = new(new() { dwUserID = 7, dwGlobeNum = 50 });

    public SceneTests() => m_Player.Me.SetSeat(2);

    public void Dispose() => m_Player.Dispose();

    [Theory]
    [InlineData(2, false, 12)]
    [InlineData(2, true, 0)]
    [InlineData(1, false, 0)]
    public void A_catch_brings_the_fishes_value_as_experience_but_not_in_a_contest_nor_to_others(byte seat, bool isContest, uint exp)
    {
        FishSetting.Instance.FishDataList = [new() { Gold = 5 }, new() { Gold = 7 }];
        if (isContest)
            m_Player.Me.SetMonthInfo(new() { bMonthID = 1 });

        // The client may be older than the server's fish.
        m_Player.Role.HandeCatchFishData(new() { ClientSeat = seat, GoldNum = 900, FishList = [new(0), new(1), new(200)] });
        Assert.Equal(exp, m_Player.Me.GetExp());
    }

    [Fact]
    public void A_shot_costs_gold_that_the_player_has()
    {
        Assert.False(m_Player.Role.OnAddUserGlobelByCatchedData(2, -51));
        Assert.False(m_Player.Role.OnAddUserGlobelByCatchedData(1, 10));
        Assert.Equal(50u, m_Player.Me.GetGlobel());
        Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, -50));
        Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, 30));
        Assert.Equal(30u, m_Player.Role.GetPlayerGlobelBySeat(2));
        Assert.Equal(0u, m_Player.Role.GetPlayerSocreBySeat(2));
    }

    [Fact]
    public void In_a_contest_shots_cost_contest_gold_and_wins_are_score()
    {
        m_Player.Me.SetMonthInfo(new() { bMonthID = 1, dwMonthGlobel = 150 });
        Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, -100));
        Assert.False(m_Player.Role.OnAddUserGlobelByCatchedData(2, -100));
        Assert.True(m_Player.Role.OnAddUserGlobelByCatchedData(2, 30));
        Assert.Equal((50u, 30u, 50u), (m_Player.Role.GetPlayerGlobelBySeat(2), m_Player.Role.GetPlayerSocreBySeat(2), m_Player.Me.GetGlobel()));
    }
}
