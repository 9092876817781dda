/*
 * Brings a card table to chosen moments by feeding it server messages and moving time on. The
 * helpers build on each other: Join opens the table, Sit joins and places four bets, and Show sits
 * for 6 seconds and then ends the round. The scenes for panels sit for one second and tap a
 * button. Numbers in the messages agree with each other, so a change in one needs a change in its
 * partners.
 */
using Dorvane.Client.Games.Cards;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Cards : Sample
{
    public Cards()
    {
        Prepare<GameBrollaUI>(_ => Join());
        Scene("CardsBetting", () => Sit(6));
        Scene("CardsShow", () => Show(11.2f));
        Scene("CardsPaid", () => Show(19.6f));
        Scene("CardsQueue", () =>
        {
            Sit(1);
            Tap("Brolla/Banker/Queue");
        });
        Scene("CardsPlayers", () =>
        {
            Sit(1);
            Tap("Brolla/Players");
            // The guests arrive in a message after the tap, and the step that follows gives the
            // panel time to show them.
            Hear(
                CMD_LC_GetNormalSeatInfo,
                new LC_Cmd_GetNormalSeatInfo { TotalRoleSum = 17, Array = [.. Enumerable.Range(20, 6).Select(Guest)] }
            );
            Step(0.4f);
        });
        Scene("CardsSeat", () =>
        {
            Sit(1);
            Tap("Brolla/Seat2/Head");
        });
        Scene("CardsTrend", () =>
        {
            Sit(1);
            Tap("Brolla/Trend");
        });
        Scene("CardsHelp", () =>
        {
            Sit(1);
            Tap("Brolla/Help");
        });
    }

    private static BrollaRoleInfo Guest(int number) => BankerGuests.Of<BrollaRoleInfo>(number);

    private static void Join()
    {
        Play();
        // User 7 also stands in VipSeatList below, so the player has a seat there. This comes
        // after Play, since RoleInfo is used without a check for null.
        PlayerRole.Instance.RoleMe.RoleInfo!.dwUserID = 7;
        Hear(CMD_LC_RoleJoinTable, new LC_Cmd_RoleJoinTable
        {
            Result = true,
            TableStates = 1,
            TableStatesUpdateSec = 17,
            TableBetAreaGlobel = [1_200_000, 640_000, 86_000, 2_455_000],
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
            TableResultLog = 0x5a3c96f,
        });
    }

    private static void Sit(float seconds)
    {
        Join();
        foreach (var (area, bet) in ((byte, uint)[])[(0, 100_000), (1, 10_000), (3, 500_000), (3, 500_000)])
            Hear(CMD_LC_RoleBetGlobel, new LC_Cmd_RoleBetGlobel { Index = area, AddGlobel = bet, Result = true });
        Step(seconds);
    }

    private static void Show(float seconds)
    {
        Sit(6);
        // The totals are those of Join plus the bets of Sit: area 0 grows by 100,000, area 1 by
        // 10,000 and area 3 by twice 500,000. VipGlobelInfo keeps the order of VipSeatList, with
        // user 0 where a seat is empty. Index 5 is user 7, who is left with 7 * 900,000 =
        // 6,300,000 and loses 51,000, as odd indexes do.
        Hear(CMD_LC_TableJoinEnd, new LC_Cmd_TableJoinEnd
        {
            TableBetAreaGlobel = [1_300_000, 650_000, 86_000, 3_455_000],
            TableBrandArray =
            [8, 50, 20, 12, 0, 21, 44, 24, 9, 4, 10, 33, 16, 25, 32, 1, 51, 28, 5, 2, 47, 45, 41, 49, 42],
            TableBrandResult = [5 * 256 + 50, 9 * 256 + 44, 1 * 256 + 33, 3 * 256 + 51, 12 * 256 + 49],
            TableGameSum = 8,
            TableResultLog = 0x65a3c96f,
            BankerUserGlobelInfo = new() { dwUserID = 9, dwGlobelSum = 42_000_000 },
            BankerListGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new BrollaUserGlobelInfo())],
            VipGlobelInfo =
            [
                .. ((uint[])[1, 0, 3, 4, 6, 7, 0, 8]).Select(static (user, seat) => new BrollaUserGlobelInfo
                {
                    dwUserID = user,
                    dwGlobelSum = user * 900_000,
                    iAddGlobel = seat % 2 == 0 ? 230_000 : -51_000,
                }),
            ],
        });
        Step(seconds);
    }
}
