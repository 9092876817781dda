using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Banker;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>What the hall does at the three tables with a banker.</summary>
public sealed class BankerTablesTests : IDisposable
{
    private const uint Purse = 2_000_000_000;

    private readonly TestHall m_Hall = new(seed: 5);

    public void Dispose() => m_Hall.Dispose();

    [Theory, InlineData(MainCmdType.CMD_Main_Brolla), InlineData(MainCmdType.CMD_Main_Dial), InlineData(MainCmdType.CMD_Main_Car)]
    public void After_many_rounds_the_player_has_what_he_was_told(MainCmdType table)
    {
        var numbers = new[] { BankerNumbers.Cards, BankerNumbers.Wheel, BankerNumbers.Cars }.Single(numbers => numbers.Commands == table);
        m_Hall.Hall.Get<BankerSwitches>().PhaseSeconds = 0.3f;
        var player = m_Hall.LogOn();
        m_Hall.Do(() => player.Player.Give(Goods.Gold, Purse));
        player.Heard.Clear();
        var told = (long)player.Player.Count(Goods.Gold);
        Assert.True(player.Ask<BankerJoinReply>(numbers.Of(CMD_CL_RoleJoinTable), Make<NetCmdBase>(numbers.Of(CMD_CL_RoleJoinTable))).Result);

        var (rounds, banked, bets) = (0, 0, 0);
        while (rounds < 1000)
        {
            m_Hall.Step(0.1f);
            NetCmdBase[] heard = [.. player.Heard];
            player.Heard.Clear();
            foreach (var cmd in heard)
            {
                if (cmd is LC_Cmd_ChangeRoleGlobe gold)
                    told += gold.dwGlobeNum;
                if (cmd is BankerBetReply { Result: true })
                    bets++;
                if (cmd.GetCmdType() == numbers.Of(CMD_LC_BankerUserChange))
                    banked++;
                if (cmd.GetCmdType() != numbers.Of(CMD_LC_TableJoinBegin))
                    continue;
                rounds++;
                var bet = Make<BankerBetRequest>(numbers.Of(CMD_CL_RoleBetGlobel));
                (bet.Index, bet.AddGlobel) = ((byte)(rounds % 4), 10_000);
                player.Send(numbers.Of(CMD_CL_RoleBetGlobel), bet);
                if (rounds % 100 == 50)
                    player.Send(numbers.Of(CMD_CL_RoleJoinBankerList), Make<NetCmdBase>(numbers.Of(CMD_CL_RoleJoinBankerList)));
            }
        }
        told += player.Heard.OfType<LC_Cmd_ChangeRoleGlobe>().Sum(static gold => (long)gold.dwGlobeNum);
        Assert.Equal(player.Player.Count(Goods.Gold), told);
        Assert.InRange(bets, 500, 990);
        Assert.True(banked > 10);
    }

    private static T Make<T>(NetCmdType id) where T : NetCmdBase => (T)Activator.CreateInstance(NetCmdMapping.GetTypeInfo(id)!.StructType)!;
}
