/*
 * Registers scenes of the car betting game, each built by sending the client the messages of one
 * round and letting time pass. The helpers build on each other: Join starts the player and brings
 * him to the table, Bet calls Join and adds bets, and Show calls Bet and ends the round. The Show
 * scenes differ only in how long they run after the result, from 3 to 9.2 seconds.
 */
using Dorvane.Client.Games.Cars;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Cars : Sample
{
    public Cars()
    {
        Prepare<GameCarUI>(_ => Join());
        Scene("CarsBetting", Bet);
        Scene("CarsRun", () => Show(3));
        Scene("CarsCrawl", () => Show(4.5f));
        Scene("CarsParade", () => Show(6.9f));
        Scene("CarsWon", () => Show(9.2f));
        Scene("CarsQueue", () =>
        {
            Join();
            Tap("Car/Banker/Queue");
        });
    }

    private static CarRoleInfo Guest(int number) => BankerGuests.Of<CarRoleInfo>(number);

    private static void Join()
    {
        Play();
        // The ID 7 differs from the banker's 9 and from 11, 14 and 15 in the banker list, so the
        // player is neither.
        PlayerRole.Instance.RoleMe.RoleInfo!.dwUserID = 7;
        Hear(CMD_LC_CarRoleJoinTable, new LC_Cmd_CarRoleJoinTable
        {
            Result = true,
            TableStates = 1,
            TableStatesUpdateSec = 17,
            TableBetAreaGlobel = [1_200_000, 640_000, 86_000, 2_455_000, 10_000, 0, 1_000_000, 35_000],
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
            VipSeatList = [],
            TableGameSum = 7,
            TableResultLog = 0x5a3016f & 0x7777777,
            TableResultIndex = 9,
        });
    }

    private static void Bet()
    {
        Join();
        Step(8);
        foreach (var (area, bet) in ((byte, uint)[])[(0, 100_000), (5, 15_000), (6, 500_000), (6, 500_000)])
            Hear(CMD_LC_CarRoleBetGlobel, new LC_Cmd_CarRoleBetGlobel
            {
                Index = area,
                AddGlobel = bet,
                Result = true,
            });
        Step(0.3f);
    }

    private static void Show(float seconds)
    {
        Bet();
        // The result log extends the one in Join. There, 0x5a3016f & 0x7777777 clears the top bit
        // of each hex digit and gives 0x5230167; here a 6 stands in front of it, while
        // TableGameSum goes from 7 to 8. Area 5 ends at 0 + 15,000, the bet sent in Bet.
        Hear(CMD_LC_CarTableJoinEnd, new LC_Cmd_CarTableJoinEnd
        {
            TableBetAreaGlobel = [1_300_000, 655_000, 86_000, 2_455_000, 10_000, 15_000, 2_000_000, 35_000],
            TableResultIndex = 14,
            TableGameSum = 8,
            TableResultLog = 0x65230167,
            BankerUserGlobelInfo = new() { dwUserID = 9, dwGlobelSum = 2_610_400 },
            BankerListGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new CarUserGlobelInfo())],
            VipGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new CarUserGlobelInfo())],
        });
        Step(seconds);
    }
}
