/*
 * Checks that spent gold turns into harpoons, which can be thrown only once the hunt has begun and
 * add exactly their rewards to the player's gold.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

public class HuntHallTests
{
    [Fact]
    public void Gold_spent_earns_harpoons_and_each_is_paid_once()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() =>
        {
            nemo.Player.Give(Goods.Gold, 1_000_000);
            nemo.Player.Take(Goods.Gold, 250_000);
        });
        var hunt = Load();
        // Spending 250,000 earns 5 harpoons, so one for each 50,000.
        Assert.Equal((5, 250_000), (hunt.nBulletNum, hunt.nConsumeReward));
        Assert.Equal(1u, Throw().dwResult);

        // The cast drops the fraction of a second, and the added second takes the hall past the
        // start.
        hall.Step((int)(hunt.tmHuntingBeginTime - hall.Hall.Now) + 1);
        var gold = (long)nemo.Player.Balances.Gold;
        var won = 0L;
        for (var i = 0; i < 5; i++)
            won += Throw().nHuntingReward;
        // With all five thrown, a sixth is refused with the same result 1 as the early one.
        Assert.Equal((1u, 0L), (Throw().dwResult, Load().nBulletNum));
        Assert.True(won >= 500);
        Assert.Equal(gold + won, nemo.Player.Balances.Gold);

        LC_Pkt_LoadHuntingData Load() =>
            nemo.Ask<LC_Pkt_LoadHuntingData>(CMD_CL_LoadHuntingData, new CL_Pkt_LoadHuntingData());
        LC_Pkt_UseHuntingBullet Throw() =>
            nemo.Ask<LC_Pkt_UseHuntingBullet>(CMD_CL_UseHuntingBullet, new CL_Pkt_UseHuntingBullet());
    }
}
