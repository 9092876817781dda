/*
 * Checks how won gold reaches the purse of a seated player while its coins fly, and what becomes
 * of it when the scene is refreshed. Show starts the effect for a fish from a separate aquarium,
 * and stepping the guest's scene lets the coins land.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

public sealed class GoldTests : IDisposable
{
    private readonly SeatedPlayer m_Guest = new();
    private readonly Aquarium m_Sea = new();

    public void Dispose() => m_Guest.Dispose();

    [Fact]
    public void Gold_comes_coin_by_coin_and_none_is_lost_in_sharing_it_out()
    {
        FishSetting.Instance.FishDataList = [new() { Gold = 10, goldnum = 3 }];
        var before = m_Guest.Me.GetGlobel();
        Show(rate: 3);
        List<uint> seen = [];
        for (var i = 0; i < 100; i++)
        {
            m_Guest.Step(0.02f);
            seen.Add(m_Guest.Me.GetGlobel() - before);
        }
        // The catch is worth 100 in three coins. 100 / 3 is 33, so the last coin brings the
        // remaining 34. Distinct drops the frames in which nothing landed.
        Assert.Equal([0, 33, 66, 100], seen.Distinct());
        Assert.False(m_Guest.Scene.EffectMgr.HaveFlyGold(0));
    }

    [Fact]
    public void After_a_refresh_the_server_tells_the_gold_that_was_in_flight()
    {
        var before = m_Guest.Me.GetGlobel();
        Show(rate: 0);
        Assert.True(m_Guest.Scene.EffectMgr.HaveFlyGold(0));
        SceneRuntime.RefreshScene();
        // Three seconds are longer than the two in which the coins land in the test above, so gold
        // still in flight would have arrived by now.
        m_Guest.Step(3);
        Assert.Equal(before, m_Guest.Me.GetGlobel());
    }

    private void Show(byte rate)
    {
        var fish = m_Sea.Launch(age: 8);
        m_Sea.Step(0.1f);
        m_Guest.Scene.EffectMgr.m_GoldEffect!.ShowGoldEffect(
            new() { RateIndex = rate, Purse = m_Guest.Me.Purse },
            fish,
            default
        );
    }
}
