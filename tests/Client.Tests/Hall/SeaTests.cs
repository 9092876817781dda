/*
 * Tests the fishing game on two levels. Some tests build a bare Sea with NewSea, run it for
 * minutes or an hour of simulated time with Step, and count what swims or is launched. The others
 * seat a guest in a TestHall, set his gold with hall.Do and check relief gold and a lent cannon by
 * the messages he hears. Neither waits for real time: the sea and the hall move only as far as the
 * test steps them.
 */
using System.Numerics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Config;
using Dorvane.Engine.Scene;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests which fish swim at a table, and what the hall does for the players there.</summary>
public class SeaTests
{
    /// <summary>Schools that follow each other must not overlap.</summary>
    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void Schools_keep_out_of_each_others_way(byte room)
    {
        var sea = NewSea(room);
        var pairs = 0;
        var meetings = 0;
        // Looks at the sea 90 times, 3 seconds apart, which makes four and a half minutes.
        for (var i = 0; i < 90; i++)
        {
            // Only small fish that are already on their way count. Reach is half a fish's width on
            // the screen: its size times its scale, and times the lens factor for its depth.
            Step(sea, 3);
            (Vector2 At, float Reach, int Layout)[] small =
            [
                .. sea
                    .Fish.FishList.Where(static fish => fish is { Gold: < 12, IsDelay: false, Time: > 0 })
                    .Select(static fish =>
                        (
                            fish.ScreenPos,
                            fish.Data.Size.X * fish.Scale * Lens.Scale(fish.Position.Z) / 2,
                            (int)fish.Place.GroupID
                        )
                    ),
            ];
            foreach (var one in small)
                foreach (var other in small)
                    if (one.Layout < other.Layout)
                    {
                        pairs++;
                        // Reach is half a width already and is halved again here, so a light touch
                        // doesn't count: fish with reaches of 40 and 20 meet below a distance of
                        // 30, not 60.
                        meetings += Vector2.Distance(one.At, other.At) < (one.Reach + other.Reach) / 2 ? 1 : 0;
                    }
        }
        // Up to 4 meetings in 1,000 pairs are tolerated. Without any pairs, 0 / 0.0 gives NaN,
        // which sorts below 0 and fails, so an empty sea can't pass.
        Assert.InRange(meetings / (double)pairs, 0, 0.004);
    }

    /// <summary>
    /// Each room has fish of its own, which give it its character. Where shots are cheap, red packets would be empty,
    /// so there are none.
    /// </summary>
    [Theory]
    [InlineData(0, 13, 25, false)]
    [InlineData(2, 11, 13, true)]
    [InlineData(3, 24, 11, true)]
    public void Each_room_has_its_own_guests(byte room, byte host, byte stranger, bool hasPackets)
    {
        var seen = new HashSet<byte>();
        var sea = NewSea(room);
        // Counting launches over 20 minutes also catches fish that come and go between two looks
        // at the list. The handler has to be attached before the first step.
        sea.Fish.Launched += fish => seen.Add(fish.FishType);
        Step(sea, 1200);

        Assert.Contains(host, seen);
        // The stranger of room 2 is the host of room 0, and that of room 3 is the host of room 2,
        // so the rooms are also told apart from each other.
        Assert.DoesNotContain(stranger, seen);
        Assert.Equal(hasPackets, seen.Overlaps(TableGuest.Rules.Fish.HongBaoFishID.Select(static kind => (byte)kind)));
    }

    /// <summary>As long as a boss is swimming, the client plays the bosses' music in place of the room's.</summary>
    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5)]
    public void Great_fish_leave_each_room_time_for_its_own_tune(byte room)
    {
        var sea = NewSea(room);
        var calm = 0;
        for (var second = 0; second < 3600; second++)
        {
            Step(sea, 1);
            calm += sea.Fish.FishList.Any(static fish => fish.IsBossFish) ? 0 : 1;
        }
        // The lower bound leaves the room's tune a quarter of the hour. The upper one demands
        // bosses for at least a tenth of it, so a sea without any fails too.
        Assert.InRange(calm / 3600.0, 0.25, 0.9);
    }

    [Fact]
    public void The_first_sea_has_all_fish_that_tasks_send_a_beginner_for()
    {
        // Collects the kinds of fish that catching tasks below level 10 name, and leaves out those
        // whose BindParam is 255. Each launch strikes its kind off, so whatever remains is a fish
        // that a beginner would wait for in vain.
        var wanted = ShippedTables
            .FishConfig()
            .m_TaskInfo.m_TaskMap.Values.Where(static task =>
                task.JoinLevel < 10
                && task.TaskEventInfo is { EventID: (byte)EventTargetType.ET_CatchFish, BindParam: not 255 }
            )
            .Select(static task => (byte)task.TaskEventInfo.BindParam)
            .ToHashSet();
        var sea = NewSea(0);
        sea.Fish.Launched += fish => wanted.Remove(fish.FishType);
        Step(sea, 1200);
        Assert.Empty(wanted);
    }

    [Fact]
    public void Relief_gold_is_for_the_poor_who_ask_a_few_times_a_day()
    {
        using var hall = new TestHall();
        hall.Hall.Rooms.Switches.MostBots = 0;
        var guest = hall.LogOn();
        guest.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        // A guest who still has his starting gold isn't poor and gets nothing.
        Assert.False(Claims());

        var given = new List<bool>();
        for (var i = 0; i < 5; i++)
        {
            // Leaves exactly 99 gold, whatever a gift has added. In the rounds without a gift he
            // still has 99, and 99 - 99 takes nothing.
            hall.Do(() => guest.Player.Take(Goods.Gold, guest.Player.Count(Goods.Gold) - 99));
            given.Add(Claims());
            // A second request at once is refused in each round. The 200 seconds that follow are
            // enough for the next claim, so in rounds four and five only the daily limit of three
            // stands in the way.
            Assert.False(Claims());
            hall.Step(200);
        }
        Assert.Equal([true, true, true, false, false], given);

        hall.StepToNextDay();
        // The new day has reset the count. The last gift now seems to lie about three years in the
        // future, and a plain wait until that time would shut him out for as long.
        hall.Do(() => guest.Player.Role.benefitTime = (uint)hall.Hall.Now + 100_000_000);
        hall.Do(() => guest.Player.Take(Goods.Gold, guest.Player.Count(Goods.Gold)));
        Assert.True(Claims(), "The clock was wrong once, and he waits for years.");

        bool Claims()
        {
            // Old answers are dropped first. The hall has dealt with the request when Send
            // returns, so a missing answer means a refusal.
            guest.Heard.Clear();
            guest.Send(CMD_CL_RoleProtect, new CL_Cmd_RoleProtect());
            return guest.Heard.OfType<LC_Cmd_RoleProtect>().Any();
        }
    }

    [Theory, InlineData(2, 10), InlineData(3, 2)]
    public void Relief_gold_is_not_gone_with_one_shot_where_shots_are_dear(byte room, int shots)
    {
        using var hall = new TestHall();
        hall.Hall.Rooms.Switches.MostBots = 0;
        var guest = hall.LogOn();
        hall.Do(() =>
        {
            // Setting all the bits opens every rate in these two bytes, and the gold is ample, so
            // the dearer rooms let him in.
            guest.Player.Role.RateValue.Value[0] = guest.Player.Role.RateValue.Value[1] = 0xFF;
            guest.Player.Give(Goods.Gold, 100_000_000);
        });
        Assert.True(
            guest.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable { bTableType = room }).Result
        );
        hall.Do(() => guest.Player.Take(Goods.Gold, guest.Player.Count(Goods.Gold)));
        guest.Ask<LC_Cmd_RoleProtect>(CMD_CL_RoleProtect, new CL_Cmd_RoleProtect());
        // Each shot must come back as a bullet before the next is fired. The relief gold therefore
        // has to pay for ten shots in room 2 and two in room 3.
        for (; shots > 0; shots--)
            guest.Ask<NetCmdBullet>(CMD_BULLET, new NetCmdBullet());
    }

    [Fact]
    public void A_lent_cannon_goes_back_when_its_time_is_over()
    {
        using var hall = new TestHall();
        hall.Hall.Rooms.Switches.MostBots = 0;
        var guest = hall.LogOn();
        guest.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        hall.Do(() => guest.Player.Give(1304, 1, minutes: 2));
        hall.Step(2);
        // Bit n + 1 stands for cannon n: bit 1 for cannon 0, which he has anyway, and bit 4 for
        // the lent cannon 3. The answer to his choice is the same 3 with 0x80 added.
        Assert.Equal(0b10010u, guest.Hear<LC_Cmd_LauncherData>().LauncherData);
        var choice = new NetCmdChangeLauncherType { LauncherType = 3 };
        Assert.Equal(0x83, guest.Ask<NetCmdChangeLauncher>(CMD_CHANGE_LAUNCHER_TYPE, choice).LauncherType);

        guest.Heard.Clear();
        // Two minutes are 120 seconds, and 140 go well beyond them. The hall must then take the
        // bit away and also put cannon 0 back into his hands, as he was holding the lent one.
        hall.Step(140);
        Assert.Equal(0b10u, guest.Hear<LC_Cmd_LauncherData>().LauncherData);
        Assert.Equal(0x80, guest.Hear<NetCmdChangeLauncher>().LauncherType);
    }

    /// <summary>
    /// The fixed seed gives the same fish in each run, so the bounds in the tests don't fail by
    /// chance. The room must exist in the rules, and the two callbacks ignore what the sea reports.
    /// </summary>
    private static Sea NewSea(byte room, int seed = 1) =>
        new(TableGuest.Rules, TableGuest.Rules.Room(room)!, new Random(seed), static _ => { }, static (_, _) => { });

    private static void Step(Sea sea, float seconds)
    {
        // Twenty steps of 0.05 seconds make one second, so 3 seconds take 60 steps. Small steps
        // keep fish from jumping past the moments that the tests look at.
        for (var i = 0; i < seconds * 20; i++)
            sea.Step(0.05f);
    }
}
