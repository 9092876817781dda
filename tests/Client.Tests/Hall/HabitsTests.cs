/*
 * Checks that a simulated hall keeps a player's choices and company from one visit to the next,
 * and pays diamonds for play. Every test builds its own TestHall. Those with a player log on a
 * HallGuest, act through its Send and Ask, and move the hall on with Step. They judge by the
 * commands in Heard or by the account behind Player, which a test may also change inside hall.Do.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Tests what makes players come back: the hall remembers their choices, and rewards them for playing on.
/// </summary>
public class HabitsTests
{
    [Fact]
    public void A_room_opens_with_the_rate_and_the_cannon_that_were_chosen_last()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        LC_Cmd_JoinTableResult Join() => nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());

        var first = Join().RateIndex;
        // The first rate must be above 1, or choosing rate 1 next would prove nothing, nor would
        // the fall to rate 0 at the end.
        Assert.True(first > 1);
        nemo.Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { RateIndex = 1 });
        hall.Do(() => nemo.Player.Account.Cannons = 0b10010);
        Join();
        nemo.Send(CMD_CHANGE_LAUNCHER_TYPE, new NetCmdChangeLauncherType { LauncherType = 3 });
        var again = Join();
        Assert.Equal((1, 0x83), (again.RateIndex, again.LauncherType));

        // When a lent cannon expires, the player gets the one that he chose before, now and on his next visit.
        hall.Do(() => nemo.Player.Give(1305, 1, minutes: 1));
        hall.Step(2);
        nemo.Send(CMD_CHANGE_LAUNCHER_TYPE, new NetCmdChangeLauncherType { LauncherType = 4 });
        var lent = Join();
        Assert.Equal(0x84, lent.LauncherType);
        // The cannon was lent for one minute, and 2 + 70 seconds have now passed.
        hall.Step(70);
        // Other seats can change cannons too, so the seat number picks out the player's own last
        // change.
        Assert.Equal(
            0x83,
            nemo.Heard.OfType<NetCmdChangeLauncher>().Last(change => change.Seat == lent.SeatID).LauncherType
        );
        Assert.Equal(0x83, Join().LauncherType);

        // The player gets a lower rate if he can't afford the one that he chose.
        nemo.Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { RateIndex = first });
        // The choice is sent while he still has his gold, so only the next join meets the
        // shortage.
        hall.Do(() => nemo.Player.Role.dwGlobeNum = 10);
        Assert.Equal(0, Join().RateIndex);
    }

    [Fact]
    public void Whoever_comes_right_back_finds_his_neighbours_as_they_were()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        uint[] Neighbours()
        {
            nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
            // Ask has emptied Heard, so these joins belong to this visit; sorting makes the order
            // of arrival irrelevant.
            return [.. nemo.Heard.OfType<NetCmdPlayerJoin>().Select(static join => join.PlayerInfo.ID).Order()];
        }
        var before = Neighbours();
        nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        hall.Step(2);
        // Two empty lists would be equal as well.
        Assert.NotEmpty(before);
        Assert.Equal(before, Neighbours());
    }

    [Fact]
    public void A_link_that_players_pass_on_leads_to_a_page()
    {
        using var hall = new TestHall();
        Assert.StartsWith("<!doctype html>", hall.Browse("/"));
        Assert.Contains("6. The hall keeps your account", hall.Browse("/agreement.html"));
    }

    [Fact]
    public void Great_fish_new_levels_and_each_days_first_catch_bring_diamonds()
    {
        using var hall = new TestHall();
        hall.Hall.Rooms.Switches.EveryHitCatches = true;
        var nemo = hall.LogOn();
        nemo.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        void Play(Func<bool> until)
        {
            for (var shot = 0; shot < 2000 && !until(); shot++)
            {
                // The angle moves on by 997 and wraps below 20,000, which fits a short: shot 20
                // gives 19,940 and shot 21 gives 937.
                nemo.Send(CMD_BULLET, new NetCmdBullet { Degree = (short)(shot * 997 % 20_000) });
                hall.Step(0.2f);
            }
            Assert.True(until());
        }
        Play(() => nemo.Player.Role.dwCurrencyNum >= 110);
        Assert.Contains("10 diamonds", nemo.Hear<LC_Cmd_SendMessage>().Message);
        // The message about the catch contains the diamonds, so everybody at the table sees them fly.
        Assert.Contains(nemo.Heard.OfType<NetCmdCatched>().SelectMany(static caught => caught.Fishs!), static fish =>
            fish.nReward is 1610 or 1611
        );
        Play(() => nemo.Player.Role.wLevel >= 5);
        // 118 is 8 more than the first round of play waited for.
        Assert.True(nemo.Player.Role.dwCurrencyNum >= 118);
        Assert.True(nemo.Player.Count(902) > 0);

        var before = nemo.Player.Role.dwCurrencyNum;
        hall.StepToNextDay();
        nemo.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        Play(() => nemo.Player.Role.dwCurrencyNum >= before + 10);
    }
}
