/*
 * Registers samples of the wheel game, from the table through the bets to the verdict. The methods
 * build on each other: Join sits the player at a running table, Bet joins and places bets, and
 * Show bets, ends the betting and lets the wheel run. Nothing comes from a server; Hear hands the
 * client finished messages. The sums in these messages have to fit together, because Show sends
 * totals that already include the bets.
 */
using Dorvane.Client.Games.Wheel;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Wheel : Sample
{
    /// <summary>
    /// There are 24 entries here and 12 in m_Rates, which has as many as there are sums in
    /// TableBetAreaGlobel.
    /// </summary>
    private static readonly byte[] m_Lights = [0, 8, 4, 8, 8, 4, 8, 0, 8, 4, 8, 4, 8, 0, 8, 4, 8, 4, 8, 0, 4, 8, 4, 8];

    private static readonly byte[] m_Rates = [24, 16, 10, 48, 16, 11, 7, 32, 10, 7, 5, 20];

    public Wheel()
    {
        Prepare<GameWendrelUI>(_ => Join());
        Scene("WheelTable", () =>
        {
            Join();
            Tap("WendrelPartyWnd/Trend");
        });
        Scene("WheelBetting", Bet);
        // Three moments of one and the same spin, in seconds after the betting has ended.
        Scene("WheelSpin", () => Show(7));
        Scene("WheelBow", () => Show(14.4f));
        Scene("WheelVerdict", () => Show(18.5f));
        Scene("WheelQueue", () =>
        {
            Join();
            Tap("WendrelPartyWnd/Banker/Queue");
        });
        Scene("WheelHelp", () =>
        {
            Join();
            Tap("WendrelPartyWnd/Help");
        });
    }

    private static DialRoleInfo Guest(int number) => BankerGuests.Of<DialRoleInfo>(number);

    private static void Join()
    {
        Play();
        // The player's number differs from the banker's, 9, so he is a guest at this table. It is
        // set before the message that the client compares or shows it with.
        PlayerRole.Instance.RoleMe.RoleInfo!.dwUserID = 7;
        // The table has twelve bet areas and eight VIP seats, of which the second and the seventh
        // are empty. The seat list of Show's message must stay just as long.
        Hear(CMD_LC_DialRoleJoinTable, new LC_Cmd_DialRoleJoinTable
        {
            Result = true,
            TableStates = 1,
            TableStatesUpdateSec = 17,
            TableBetAreaGlobel =
            [
                1_200_000, 640_000, 86_000, 2_455_000, 10_000, 0, 1_000_000, 35_000, 880_000, 20_000, 5_123_000,
                100_000,
            ],
            TableAreaData = m_Lights,
            TableAreaDataRate = m_Rates,
            TableBankerInfo = new()
            {
                dwUserID = 9,
                NickName = "Captain Joe",
                dwFaceID = 9,
                GlobelSum = 46_110_400,
                byVipLevel = 4,
            },
            TableBankerUseGameSum = 3,
            TableWriteBankerList = [Guest(11), Guest(14), Guest(15)],
            VipSeatList = [Guest(1), new(), Guest(3), Guest(4), Guest(6), Guest(7), new(), Guest(8)],
            TableGameSum = 7,
            TableResultLog = 0x5a3086f,
            TableResultIndex = 0x0203,
        });
    }

    private static void Bet()
    {
        Join();
        Tap("WendrelPartyWnd/Bet");
        // Area 11 gets two bets of 500,000, so the sample also covers a second bet on the same
        // area.
        foreach (var (area, bet) in ((byte, uint)[])[(0, 100_000), (5, 15_000), (11, 500_000), (11, 500_000)])
            Hear(CMD_LC_DialRoleBetGlobel, new LC_Cmd_DialRoleBetGlobel
            {
                Index = area,
                AddGlobel = bet,
                Result = true,
            });
    }

    private static void Show(float seconds)
    {
        Bet();
        // The totals go on from Join and Bet: area 0 has 1,200,000 + 100,000 = 1,300,000, area 5
        // has 0 + 15,000, and area 11 has 100,000 + 2 * 500,000 = 1,100,000. Whoever changes a bet
        // must change them too. The result log keeps its seven hex digits and gets an eighth in
        // front, as TableGameSum goes from 7 to 8.
        Hear(CMD_LC_DialTableJoinEnd, new LC_Cmd_DialTableJoinEnd
        {
            WinOrLost = 18_885_000,
            TableBetAreaGlobel =
            [
                1_300_000, 655_000, 86_000, 2_455_000, 10_000, 15_000, 1_000_000, 35_000, 880_000, 20_000,
                5_123_000, 1_100_000,
            ],
            TableResultIndex = 0x0e04,
            TableGameSum = 8,
            TableResultLog = 0xb5a3086f,
            BankerUserGlobelInfo = new() { dwUserID = 9, dwGlobelSum = 42_000_000 },
            BankerListGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new DialUserGlobelInfo())],
            VipGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new DialUserGlobelInfo())],
        });
        Step(seconds);
    }
}
