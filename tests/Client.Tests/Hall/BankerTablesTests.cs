using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Banker;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>What the hall does at the three tables with a banker.</summary>
public sealed class BankerTablesTests : IDisposable
{
    private const uint Purse = 2_000_000_000;

    private readonly TestHall m_Hall = new(seed: 5);

    private BankerSwitches Switches => m_Hall.Hall.Get<BankerSwitches>();

    public void Dispose() => m_Hall.Dispose();

    [Theory, InlineData(MainCmdType.CMD_Main_Brolla), InlineData(MainCmdType.CMD_Main_Dial), InlineData(MainCmdType.CMD_Main_Car)]
    public void After_many_rounds_the_player_has_what_he_was_told(MainCmdType table)
    {
        var numbers = new[] { BankerNumbers.Cards, BankerNumbers.Wheel, BankerNumbers.Cars }.Single(numbers => numbers.Commands == table);
        Switches.PhaseSeconds = 0.3f;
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

    [Fact]
    public void Bets_on_the_table_are_there_again_when_the_hall_had_to_close()
    {
        var book = Path.GetTempFileName();
        File.Delete(book);
        uint before;
        using (var hall = new TestHall(book: book))
        {
            var player = hall.LogOn();
            hall.Do(() => player.Player.Give(Goods.Gold, 1_000_000));
            before = player.Player.Count(Goods.Gold);
            player.Send(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
            Assert.True(player.Ask<LC_Cmd_RoleBetGlobel>(CMD_CL_RoleBetGlobel, new CL_Cmd_RoleBetGlobel { AddGlobel = 100_000 }).Result);
            Assert.True(player.Player.Count(Goods.Gold) < before);
        }
        using (var hall = new TestHall(book: book))
            Assert.Equal(before, hall.LogOn().Player.Count(Goods.Gold));
        File.Delete(book);
    }

    /// <summary>The client's window shows the wrong thing else: it keeps gold back that it doesn't know the reason of.</summary>
    [Fact]
    public void Gold_moves_after_its_reason_was_told()
    {
        (Switches.PhaseSeconds, Switches.MostBots, Switches.Result) = (1, 0, 0b1110);
        var player = m_Hall.LogOn();
        m_Hall.Do(() => player.Player.Give(Goods.Gold, 1_000_000));
        player.Send(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
        player.Heard.Clear();
        player.Send(CMD_CL_RoleBetGlobel, new CL_Cmd_RoleBetGlobel { AddGlobel = 1000 });
        m_Hall.Step(2.5f);
        Assert.Equal(
            [typeof(LC_Cmd_RoleBetGlobel), typeof(LC_Cmd_ChangeRoleGlobe), typeof(LC_Cmd_TableStopUpdate), typeof(LC_Cmd_TableJoinEnd), typeof(LC_Cmd_ChangeRoleGlobe)],
            player.Heard.Where(static cmd => cmd is not (LC_Cmd_TableUpdate or LC_Cmd_AddSystemMail or LC_Cmd_RoleMessageChange or LC_Cmd_AchievementAllEventFinish)).Select(static cmd => cmd.GetType()));
    }

    [Fact]
    public void A_seat_belongs_to_the_higher_VIP()
    {
        var (loser, winner) = (Sit("dory", vip: 2), Sit("nemo", vip: 3));
        Assert.True(loser.Ask<LC_Cmd_RoleJoinVipSeat>(CMD_CL_RoleJoinVipSeat, new CL_Cmd_RoleJoinVipSeat { VipSeatIndex = 5 }).Result);
        loser.Heard.Clear();
        Assert.True(winner.Ask<LC_Cmd_RoleJoinVipSeat>(CMD_CL_RoleJoinVipSeat, new CL_Cmd_RoleJoinVipSeat { VipSeatIndex = 5 }).Result);
        Assert.Equal([typeof(LC_Cmd_RoleJoinVipSeat), typeof(LC_Cmd_RoleBeLeaveVipSeat)], loser.Heard.Select(static cmd => cmd.GetType()));
        Assert.False(loser.Ask<LC_Cmd_RoleJoinVipSeat>(CMD_CL_RoleJoinVipSeat, new CL_Cmd_RoleJoinVipSeat { VipSeatIndex = 5 }).Result);

        HallGuest Sit(string name, byte vip)
        {
            Switches.MostBots = 0;
            var guest = m_Hall.LogOn(name);
            m_Hall.Do(() =>
            {
                guest.Player.Give(Goods.Gold, 1_000_000);
                guest.Player.Role.VipLevel = vip;
            });
            guest.Send(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
            return guest;
        }
    }

    /// <summary>A card is a byte: four suits of each rank, from the ace up.</summary>
    [Theory]
    [InlineData(new byte[] { 0, 1, 4, 5, 12 }, 14)] // 1 1 2 2 4: small ones
    [InlineData(new byte[] { 32, 33, 34, 35, 4 }, 13)] // four nines
    [InlineData(new byte[] { 40, 41, 44, 48, 51 }, 12)] // royals
    [InlineData(new byte[] { 36, 41, 44, 48, 51 }, 11)] // a ten among them
    [InlineData(new byte[] { 16, 17, 48, 24, 12 }, 2)] // 5 5 K | 7 4
    [InlineData(new byte[] { 8, 16, 24, 32, 33 }, 1)] // 3 5 7 9 9
    public void A_hand_is_worth(byte[] cards, int level)
    {
        Assert.Equal(level << 8 | cards.Max(), Hand.Value(cards));
        Hand.Arrange(cards);
        if (level is >= 2 and <= 11)
            Assert.Equal(0, cards[1..4].Sum(static card => Math.Min(card / 4 + 1, 10)) % 10);
    }

    private static T Make<T>(NetCmdType id) where T : NetCmdBase => (T)Activator.CreateInstance(NetCmdMapping.GetTypeInfo(id)!.StructType)!;
}
