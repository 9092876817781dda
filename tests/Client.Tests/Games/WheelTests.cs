/*
 * Drives a simulated client through rounds of the animal wheel and checks what it shows, and when.
 * Most tests seat a player with Sit, feed him the hall's messages through Bet and End, let time
 * pass with Step, and then read texts and windows from the stage. No hall answers here, so a test
 * must deliver the replies itself, in the order in which a hall would send them. The first test
 * needs no client and turns two WheelSpin objects directly.
 */
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Games.Wheel;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

public class WheelTests
{
    /// <summary>
    /// Gold is shown in units of 10,000, marked W, so this purse less a bet of 10,000 reads 99.0 W.
    /// </summary>
    private const uint Purse = 1_000_000;

    /// <summary>
    /// A result: light 2, which is red, and the animal at position 2 of the ring, a panda. Area 0 wins.
    /// </summary>
    private const ushort RedPanda = 2 << 8 | 2;

    /// <summary>
    /// Light 2 and every third one after it belong to area 0, the others to area 8. RedPanda
    /// therefore pays Rates[0], which is 24.
    /// </summary>
    private static readonly byte[] m_Lights =
    [
        .. Enumerable.Range(0, 24).Select(static light => (byte)(light % 3 == 2 ? 0 : 8)),
    ];

    [Theory, InlineData(0.05f), InlineData(1 / 60f), InlineData(1 / 144f), InlineData(0.9f)]
    public void Pointer_and_ring_stop_at_every_result_from_every_other_while_it_is_still_shown(float frame)
    {
        WheelSpin pointer = new(80),
            ring = new(90, 220);
        var last = default(WheelResult);
        for (var i = 0; i < 24 * 24; i++)
        {
            // Takes each pair of light and position once: 7 and 24 have no common factor, so 24
            // steps pass through all lights while the position stays the same. For i = 25 it is
            // light 7 (175 % 24) at position 1.
            var result = new WheelResult((ushort)(i * 7 % 24 << 8 | i / 24));
            // The pointer's angle runs against its yaw, the ring's along with it. Each spin starts
            // where the last result left it, give or take full turns.
            pointer.Begin(-last.PointerYaw, 360 - result.PointerYaw);
            ring.Begin(last.RingYaw - 360, result.RingYaw);
            var seconds = 0f;
            for (; pointer.IsTurning || ring.IsTurning; seconds += frame)
            {
                pointer.Step(frame);
                ring.Step(frame);
            }
            // 1800 is five full turns. They keep the difference from going below zero, where %
            // would give a negative remainder. The comparison is exact: however long the frames
            // are, a spin must end on its target and not near it.
            Assert.Equal((result.PointerYaw, result.RingYaw), ((1800 - pointer.Angle) % 360, ring.Angle % 360));
            Assert.InRange(seconds, 7, 18);
            last = result;
        }
    }

    [Fact]
    public void The_news_wait_while_the_bets_lie_open()
    {
        using var role = Sit();
        role.Client.Player.Tap("WendrelPartyWnd/Bet");
        role.Client.Player.Step(1);
        Assert.False(Speakers.Instance.MaySpeak(Speaker.News));

        role.Client.Player.Tap("Bets/Close");
        role.Client.Player.Step(1);
        Assert.True(Speakers.Instance.MaySpeak(Speaker.News));
    }

    [Fact]
    public void Nothing_tells_the_result_before_the_wheel_does()
    {
        using var role = Sit();
        Bet(role, area: 0, 10_000);
        role.Client.Player.Step(1);
        Assert.Equal("99.0 W", Gold(role));

        End(role, won: 230_000);
        // The hall has sent the gold by now, but the client must hold it back. 22 seconds after
        // the result it is there: 990,000 and 240,000 make 123.0 W.
        role.Client.Player.Step(9);
        Assert.Equal("99.0 W", Gold(role));
        Assert.False(Sees(role, "Verdict"));
        role.Client.Player.Tap("WendrelPartyWnd/CloseBtn");
        Assert.Contains("wait until it is over", role.Box);

        role.Client.Player.Step(13);
        Assert.Equal("123.0 W", Gold(role));
        Assert.Equal(["+23W"], role.Client.Player.Texts("Verdict/Win"));
        Assert.Equal("24", role.Client.Player.Texts("Verdict/ResultWinBet")[0]);
    }

    [Fact]
    public void Who_comes_back_when_the_wheel_has_stopped_finds_what_his_bets_have_brought()
    {
        using var role = Sit();
        Bet(role, area: 0, 10_000);
        // No message about the end of the round comes here, so the win must follow from this
        // reply: 10,000 at the rate 24 brings 240,000, which is 23 W more than the stake.
        role.Receive(CMD_LC_DialRoleJoinTable, new LC_Cmd_DialRoleJoinTable
        {
            Result = true,
            TableStates = 2,
            TableStatesUpdateSec = 20,
            TableBetAreaGlobel = [10_000],
            TableAreaData = m_Lights,
            TableAreaDataRate = Rates,
            TableGameSum = 1,
            TableResultIndex = RedPanda,
        });
        role.Client.Player.Step(1);
        Assert.Equal(["+23W"], role.Client.Player.Texts("Verdict/Win"));
    }

    /// <summary>
    /// The hall doesn't wait for a slow client: if the next round begins while the wheel is still turning, the client
    /// ends the show.
    /// </summary>
    [Fact]
    public void The_next_round_ends_the_show_of_the_last_one()
    {
        using var role = Sit();
        End(role, won: 0);
        role.Client.Player.Step(5);
        role.Receive(
            CMD_LC_DialTableJoinBegin,
            new LC_Cmd_DialTableJoinBegin { TableAreaData = m_Lights, TableAreaDataRate = Rates }
        );
        role.Client.Player.Step(2);
        Assert.True(Sees(role, "Bets"));
        Bet(role, area: 3, 10_000);
        // 22 seconds have now passed since the result, enough for the verdict in an undisturbed
        // show. A show that was merely hidden would come up again here.
        role.Client.Player.Step(15);
        Assert.True(Sees(role, "Bets"));
        Assert.False(Sees(role, "Verdict"));
        Assert.Equal("99.0 W", Gold(role));
    }

    /// <summary>
    /// The player taps the chip chosen, but has only gold left when he bets. With 99,999, chip 2
    /// gives way to chip 1; with 900,000, chip 1 stays. If he can't afford the cheapest chip, the
    /// tip is expected and the argument chip isn't read.
    /// </summary>
    [Theory, InlineData(2, 99_999, 1), InlineData(4, 5000, 0), InlineData(3, 999, 3), InlineData(1, 900_000, 1)]
    public void A_chip_that_is_too_dear_gives_way(int chosen, int gold, int chip)
    {
        using var role = Sit();
        role.Client.Player.Tap("WendrelPartyWnd/Bet");
        role.Client.Player.Step(0.5f);
        role.Client.Player.Tap($"Bets/Chips/Chip{chosen}");
        // The hall sends changes and not totals: 99,999 - 1,000,000 = -900,001.
        role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = gold - (int)Purse });
        role.Client.Player.Step(0.1f);
        role.Client.Player.Tap("Bets/Areas/Area5");
        if (gold >= ChipRow.Values[0])
            Assert.Equal(ChipRow.Values[chip], role.FindSent<CL_Cmd_DialRoleBetGlobel>().AddGlobel);
        else
            Assert.Equal("You don't have that much gold.", role.Tip);
    }

    [Fact]
    public void Bets_are_repeated_once_though_the_line_is_slow()
    {
        using var role = Sit();
        role.Me.SetVipLevel((byte)RoleDial.Instance.Config.ContinueVipLevel);
        Bet(role, area: 0, 10_000);
        End(role, won: 0);
        role.Receive(
            CMD_LC_DialTableJoinBegin,
            new LC_Cmd_DialTableJoinBegin { TableAreaData = m_Lights, TableAreaDataRate = Rates }
        );
        role.Client.Player.Step(2);
        role.Client.Player.Tap("Bets/Repeat");
        // A whole second passes without a reply, so the second tap is no double-click. The request
        // still waiting for its answer must be enough to stop it.
        role.Client.Player.Step(1);
        role.Client.Player.Tap("Bets/Repeat");
        Assert.Equal(1, role.CountSent<CL_Cmd_DialRoleBetGlobelByLog>());

        // The second click of a double-click may come after the reply. It is ignored, so the player gets no tip that
        // there are no bets left to repeat.
        role.Receive(
            CMD_LC_DialRoleBetGlobelByLog,
            new LC_Cmd_DialRoleBetGlobelByLog { Result = true, betGlobel = [10_000] }
        );
        role.Client.Player.Tap("Bets/Repeat");
        Assert.Null(role.Tip);
    }

    private static byte[] Rates => [24, 16, 10, 48, 16, 11, 7, 32, 10, 7, 5, 20];

    private static TestRole Sit()
    {
        var role = new TestRole(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = Purse });
        role.Receive(CMD_LC_DialRoleJoinTable, new LC_Cmd_DialRoleJoinTable
        {
            Result = true,
            TableStates = 1,
            TableStatesUpdateSec = 20,
            TableAreaData = m_Lights,
            TableAreaDataRate = Rates,
        });
        role.Client.Player.Step(0.5f);
        return role;
    }

    /// <summary>
    /// Plays the hall's part of a bet: first the reply that accepts it, then the gold that it
    /// costs.
    /// </summary>
    private static void Bet(TestRole role, byte area, uint sum)
    {
        role.Receive(CMD_LC_DialRoleBetGlobel, new LC_Cmd_DialRoleBetGlobel
        {
            Index = area,
            AddGlobel = sum,
            Result = true,
        });
        role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = -(int)sum });
    }

    private static void End(TestRole role, int won)
    {
        role.Receive(CMD_LC_DialTableJoinEnd, new LC_Cmd_DialTableJoinEnd
        {
            TableResultIndex = RedPanda,
            WinOrLost = won,
            BankerUserGlobelInfo = new(),
            BankerListGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new DialUserGlobelInfo())],
            VipGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new DialUserGlobelInfo())],
        });
        // The stake comes back with the win. The 10,000 assume that the test has bet just that
        // much. The result has to go out first, or the client wouldn't know that this gold must be
        // held back.
        if (won > 0)
            role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = won + 10_000 });
    }

    private static string Gold(TestRole role) => role.Client.Player.Texts("Own/Gold")[0];

    private static bool Sees(TestRole role, string part) =>
        role.Client.Stage.Find($"WendrelPartyWnd/{part}") is not null;
}
