/*
 * Plays the card, wheel and car tables against a local hall and checks bets, the line for the
 * bank, and who has how much gold at which moment. BankerSwitches makes the rounds predictable: it
 * sets the length of a phase, the number of bots, the order of bankers and the result. Sit gives a
 * player an exact purse and a place at the card table; Join, JoinQueue, GoToFront and Bet each
 * send one request and return the answer, and Step lets the hall's time pass. The tables have
 * different command types, so BankerNumbers and Make translate the card table's commands for the
 * other two.
 */
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Banker;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests the hall's side of the three tables with a banker.</summary>
public sealed class BankerTablesTests : IDisposable
{
    private const uint Purse = 2_000_000_000;

    /// <summary>
    /// The fixed seed keeps chance the same from run to run, since several tests leave the results
    /// open.
    /// </summary>
    private readonly TestHall m_Hall = new(seed: 5);

    /// <summary>
    /// These switches belong to m_Hall. They don't reach a hall that a test opens for itself.
    /// </summary>
    private BankerSwitches Switches => m_Hall.Hall.Get<BankerSwitches>();

    public void Dispose() => m_Hall.Dispose();

    /// <summary>
    /// Adds up the changes of gold that the hall reports and compares the sum with the purse. If
    /// one change were missing or reported twice, the two would differ at the end.
    /// </summary>
    [Theory]
    [InlineData(MainCmdType.CMD_Main_Brolla)]
    [InlineData(MainCmdType.CMD_Main_Dial)]
    [InlineData(MainCmdType.CMD_Main_Car)]
    public void After_many_rounds_the_player_has_what_he_was_told(MainCmdType table)
    {
        var numbers = NumbersOf(table);
        Switches.PhaseSeconds = 0.3f;
        var player = m_Hall.LogOn();
        m_Hall.Do(() => player.Player.Give(Goods.Gold, Purse));
        // The gift is already part of the sum that told starts with, so its message must go, or it
        // would be counted twice.
        player.Heard.Clear();
        var told = (long)player.Player.Count(Goods.Gold);
        Assert.True(Join(player, numbers).Result);

        var rounds = 0;
        var banked = 0;
        var bets = 0;
        while (rounds < 1000)
        {
            m_Hall.Step(0.1f);
            // Copies and empties the list first, because Send below may add to it. Changing a list
            // while it is being read would throw, and new messages are left for the next turn.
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
                bet.Index = (byte)(rounds % 4);
                bet.AddGlobel = 10_000;
                player.Send(numbers.Of(CMD_CL_RoleBetGlobel), bet);
                // Asks for the bank ten times, in rounds 50, 150 and so on up to 950.
                if (rounds % 100 == 50)
                {
                    var queue = numbers.Of(CMD_CL_RoleJoinBankerList);
                    player.Send(queue, Make<NetCmdBase>(queue));
                }
            }
        }
        // Messages that came after the last copy was made belong to the sum as well.
        told += player.Heard.OfType<LC_Cmd_ChangeRoleGlobe>().Sum(static gold => (long)gold.dwGlobeNum);
        Assert.Equal(player.Player.Balances.Gold, told);
        // The sum would prove little if nothing had happened. So bets must have been accepted,
        // though not in every round, and more than ten changes of banker must have been reported.
        Assert.InRange(bets, 500, 990);
        Assert.True(banked > 10);
    }

    /// <summary>
    /// The announcement names the table by the number game and the title name. No result is set, so
    /// the player bets 1,000,000 on area 0 until chance brings a win, 300 times at most. A bet that
    /// is refused is simply followed by the next one.
    /// </summary>
    [Theory]
    [InlineData(MainCmdType.CMD_Main_Brolla, 200, "Card Duel")]
    [InlineData(MainCmdType.CMD_Main_Dial, 205, "Animal Wheel")]
    [InlineData(MainCmdType.CMD_Main_Car, 201, "Speed Race")]
    public void The_whole_hall_hears_of_a_great_win(MainCmdType table, byte game, string name)
    {
        var numbers = NumbersOf(table);
        Switches.PhaseSeconds = 0.3f;
        Switches.MostBots = 0;
        var player = m_Hall.LogOn();
        // The listener joins no table. The news must reach him all the same.
        var other = m_Hall.LogOn("ned_land");
        m_Hall.Do(() => player.Player.Give(Goods.Gold, Purse));
        player.Send(numbers.Of(CMD_CL_RoleJoinTable), Make<NetCmdBase>(numbers.Of(CMD_CL_RoleJoinTable)));
        for (var round = 0; round < 300 && !HasHeard(); round++)
        {
            var bet = Make<BankerBetRequest>(numbers.Of(CMD_CL_RoleBetGlobel));
            bet.AddGlobel = 1_000_000;
            player.Send(numbers.Of(CMD_CL_RoleBetGlobel), bet);
            m_Hall.Step(0.5f);
        }
        var news = other.Heard.OfType<LC_Cmd_Fish_GetScoreMessage>().Last(win => win.bGameType == game);
        Assert.Equal(
            (player.Player.Role.NickName, name),
            (Utility.CharToString(news.szNickName), Utility.CharToString(news.szGameName))
        );
        Assert.True(news.iGetScore >= 1_000_000);
        // At the car table: the player has only bet on the first car, so the announced winner must be that one.
        Assert.True(game != 201 || news.usFishType == 0);

        bool HasHeard() => other.Heard.OfType<LC_Cmd_Fish_GetScoreMessage>().Any(win => win.bGameType == game);
    }

    /// <summary>A banker's win isn't announced: he has guessed nothing, and wins the other players' gold.</summary>
    [Fact]
    public void Nobody_hears_of_what_the_banker_wins()
    {
        Switches.PhaseSeconds = 2;
        Switches.MostBots = 0;
        Switches.ServesBankersFirst = true;
        // A set bit lets the banker beat that area of the card table. With four bits set, the bet
        // on area 0 is sure to go to the banker.
        Switches.Result = 0b1111;
        var banker = Sit("joe", 50_000_000);
        var loser = Sit("nemo", 50_000_000);
        Assert.True(JoinQueue(banker));
        m_Hall.Step(6);
        // Outside the betting phase a bet is refused, so it is tried until it is taken.
        while (!Bet(loser, CMD_CL_RoleBetGlobel, 1_000_000))
            m_Hall.Step(0.2f);
        m_Hall.Step(5);
        // Proves that the banker has won more than 900,000. Without such a win, the silence
        // checked next would mean nothing.
        Assert.True(banker.Player.Balances.Gold > 50_900_000);
        Assert.DoesNotContain(loser.Heard.OfType<LC_Cmd_Fish_GetScoreMessage>(), static win => win.bGameType == 200);
    }

    [Fact]
    public void Bets_on_the_table_and_the_price_of_a_place_in_line_are_there_again_when_the_hall_had_to_close()
    {
        var book = Path.GetTempFileName();
        // GetTempFileName also creates the file. It is deleted so that the first hall finds no
        // book at this path.
        File.Delete(book);
        uint before;
        using (var hall = new TestHall(book: book))
        {
            var other = hall.LogOn("ned");
            var player = hall.LogOn();
            // Ned comes first, so that the player has somebody to overtake in the line.
            foreach (var guest in (HallGuest[])[other, player])
            {
                hall.Do(() => guest.Player.Give(Goods.Gold, 60_000_000));
                guest.Send(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
                guest.Send(CMD_CL_RoleJoinBankerList, new CL_Cmd_RoleJoinBankerList());
            }
            before = player.Player.Count(Goods.Gold);
            Assert.True(GoToFront(player));
            player.Send(CMD_CL_DialRoleJoinTable, new CL_Cmd_DialRoleJoinTable());
            Assert.True(Bet(player, CMD_CL_DialRoleBetGlobel, 100_000));
            // 30,000,000 for the place, 100,000 for the bet and 1,000 that the hall takes besides.
            // The second hall must have returned all three.
            Assert.Equal(before - 30_101_000, player.Player.Count(Goods.Gold));
        }
        // The first hall must be disposed before this one opens the same book.
        using (var hall = new TestHall(book: book))
        {
            var player = hall.LogOn();
            Assert.Equal(before, player.Player.Count(Goods.Gold));
            // The returned gold doesn't count as spent, which would earn the player harpoons for the boss hunt.
            Assert.Equal(
                0,
                player.Ask<LC_Pkt_LoadHuntingData>(CMD_CL_LoadHuntingData, new CL_Pkt_LoadHuntingData()).nConsumeReward
            );
        }
        File.Delete(book);
    }

    /// <summary>
    /// The hall sends a result before the gold that it brings: the client holds changes of gold back only once it knows
    /// that there is a result.
    /// </summary>
    [Fact]
    public void Gold_moves_after_its_reason_was_told()
    {
        Switches.PhaseSeconds = 1;
        Switches.MostBots = 0;
        // Bit 0 is clear, so area 0 wins. The bet below names no area and goes there, which gives
        // the hall something to pay after the result.
        Switches.Result = 0b1110;
        var player = m_Hall.LogOn();
        m_Hall.Do(() => player.Player.Give(Goods.Gold, 1_000_000));
        player.Send(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
        player.Heard.Clear();
        player.Send(CMD_CL_RoleBetGlobel, new CL_Cmd_RoleBetGlobel { AddGlobel = 1000 });
        m_Hall.Step(2.5f);
        // The first change of gold is the price of the bet, the second one the win.
        Assert.Equal(
            [
                typeof(LC_Cmd_RoleBetGlobel),
                typeof(LC_Cmd_ChangeRoleGlobe),
                typeof(LC_Cmd_TableStopUpdate),
                typeof(LC_Cmd_TableJoinEnd),
                typeof(LC_Cmd_ChangeRoleGlobe),
            ],
            player.Heard.Where(static cmd => !IsOther(cmd)).Select(static cmd => cmd.GetType())
        );

        static bool IsOther(NetCmdBase cmd) =>
            cmd
                is LC_Cmd_TableUpdate
                    or LC_Cmd_AddSystemMail
                    or LC_Cmd_RoleMessageChange
                    or LC_Cmd_AchievementAllEventFinish;
    }

    [Fact]
    public void A_seat_belongs_to_the_higher_VIP()
    {
        Switches.MostBots = 0;
        var loser = Sit("dory", 1_000_000);
        var winner = Sit("nemo", 1_000_000);
        // Without a VIP level even a free seat is refused.
        Assert.False(Take(loser));
        // Both players become VIPs while they are at the table.
        m_Hall.Do(() =>
        {
            loser.Player.Role.VipLevel = 2;
            winner.Player.Role.VipLevel = 3;
        });
        Assert.True(Take(loser));
        loser.Heard.Clear();
        Assert.True(Take(winner));
        // The loser hears first who has the seat now, and then that he has lost it. With level 2
        // against 3 he can't take it back.
        Assert.Equal(
            [typeof(LC_Cmd_RoleJoinVipSeat), typeof(LC_Cmd_RoleBeLeaveVipSeat)],
            loser.Heard.Select(static cmd => cmd.GetType())
        );
        Assert.False(Take(loser));

        static bool Take(HallGuest guest) =>
            guest
                .Ask<LC_Cmd_RoleJoinVipSeat>(CMD_CL_RoleJoinVipSeat, new CL_Cmd_RoleJoinVipSeat { VipSeatIndex = 5 })
                .Result;
    }

    /// <summary>
    /// At the card table a player can lose five times his bets, so the hall reserves that much of his gold until the
    /// round is over.
    /// </summary>
    [Fact]
    public void Whoever_may_have_to_pay_can_t_move_his_gold_to_a_friend_meanwhile()
    {
        Switches.PhaseSeconds = 2;
        Switches.MostBots = 0;
        Switches.Result = 0b1111;
        var nemo = Sit("nemo", 60_000);
        Assert.True(Bet(nemo, CMD_CL_RoleBetGlobel, 10_000));
        // The bet takes 10,000 and the hall 1,000 more, which leaves 49,000. He can lose 50,000
        // and has paid 10,000 of it, so 40,000 are reserved. Count gives the 9,000 he is free to
        // spend, while Balances.Gold still includes the reserve.
        Assert.Equal(9000u, nemo.Player.Count(Goods.Gold));
        m_Hall.Do(() => Assert.False(nemo.Player.Take(Goods.Gold, 9001)));
        m_Hall.Do(() => Assert.False(nemo.Player.TryPay(9001, 0, 0)));
        m_Hall.Do(() => Assert.True(nemo.Player.Take(Goods.Gold, 9000)));
        // He may go to a fish room, but a shot there can't be paid from the reserve: the 40,000
        // stay as they are.
        Assert.True(nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable()).Result);
        nemo.Send(CMD_BULLET, new NetCmdBullet());
        Assert.Equal(40_000u, nemo.Player.Balances.Gold);

        m_Hall.Step(4);
        Assert.InRange(nemo.Player.Balances.Gold, 0u, 40_000u);
        // Once the round is paid nothing is reserved, so both figures agree again.
        Assert.Equal(nemo.Player.Balances.Gold, nemo.Player.Count(Goods.Gold));
    }

    [Fact]
    public void One_purse_pays_for_all_tables()
    {
        Switches.PhaseSeconds = 3;
        Switches.MostBots = 0;
        Switches.ServesBankersFirst = true;
        var banker = Sit("joe", 25_000_000);
        var winner = Sit("nemo", 2_000_000_000);
        // Joe ends up at all three tables. What he may have to pay as the banker of the cars must
        // be missing from his purse at the other two.
        foreach (var guest in (HallGuest[])[banker, winner])
            Join(guest, BankerNumbers.Cars);
        Join(banker, BankerNumbers.Wheel);
        var queue = new CL_Cmd_CarRoleJoinBankerList();
        Assert.True(banker.Ask<LC_Cmd_CarRoleJoinBankerList>(CMD_CL_CarRoleJoinBankerList, queue).Result);
        m_Hall.Step(8);
        winner.Heard.Clear();
        var all = banker.Player.Balances.Gold + (long)winner.Player.Balances.Gold;
        for (byte car = 0; car < 8; car++)
            Assert.True(Bet(winner, CMD_CL_CarRoleBetGlobel, 500_000, car));
        // Car 7 pays 30 times the bet. The banker has too little gold to pay that for a second bet.
        Assert.False(Bet(winner, CMD_CL_CarRoleBetGlobel, 500_000, 7));
        // Car 7 can cost him 15,000,000, which leaves at most 10,000,000 of his 25,000,000 free.
        // He can't join the line at the card table with that, nor bet the whole rest at the wheel.
        var free = banker.Player.Count(Goods.Gold);
        Assert.InRange(free, 0u, 10_000_000u);
        Assert.False(JoinQueue(banker));
        Assert.False(Bet(banker, CMD_CL_DialRoleBetGlobel, free));
        m_Hall.Step(4);
        // The refused ninth bet has left no trace in the sums.
        Assert.Equal(
            Enumerable.Repeat(500_000ul, 8),
            winner.Heard.OfType<LC_Cmd_CarTableJoinEnd>().First().TableBetAreaGlobel
        );
        // What one of them wins, the other loses. The hall has kept 1,000, taken once for the
        // eight bets together.
        Assert.Equal(all - 1000, banker.Player.Balances.Gold + (long)winner.Player.Balances.Gold);
    }

    [Fact]
    public void Nobody_grows_rich_by_banking_for_bots()
    {
        Switches.PhaseSeconds = 1;
        Switches.ServesBankersFirst = true;
        var nemo = Sit("nemo", 1_000_000_000);
        Join(nemo, BankerNumbers.Wheel);
        // Must be measured before Nemo joins the line, while he isn't the banker.
        var house = BetsOf(40);
        var queue = new CL_Cmd_DialRoleJoinBankerList();
        Assert.True(nemo.Ask<LC_Cmd_DialRoleJoinBankerList>(CMD_CL_DialRoleJoinBankerList, queue).Result);
        m_Hall.Step(4);
        // The bots still bet against a player, but no more than a fifth as much, so there is
        // little to win from them.
        Assert.InRange(BetsOf(9), 1u, house / 5);

        // Averages the bets on all areas over the given number of rounds. Heard is emptied first,
        // so that earlier rounds don't count.
        ulong BetsOf(int rounds)
        {
            nemo.Heard.Clear();
            while (nemo.Heard.OfType<LC_Cmd_DialTableJoinEnd>().Count() < rounds)
                m_Hall.Step(0.1f);
            var sum = 0ul;
            foreach (var end in nemo.Heard.OfType<LC_Cmd_DialTableJoinEnd>())
                foreach (var bet in end.TableBetAreaGlobel)
                    sum += bet;
            return sum / (ulong)rounds;
        }
    }

    /// <summary>
    /// The hall refuses to repeat bets while the result is shown. The round's bets are paid by then, and the refusal
    /// must not mark them as unpaid again: the player would get them back at his next log-on.
    /// </summary>
    [Fact]
    public void Who_wants_to_repeat_his_bets_while_the_result_is_shown_gets_them_no_second_time()
    {
        Switches.PhaseSeconds = 2;
        Switches.MostBots = 0;
        Switches.Result = 0;
        var nemo = Sit("nemo", 1_000_000);
        Join(nemo, BankerNumbers.Wheel);
        Assert.True(Bet(nemo, CMD_CL_DialRoleBetGlobel, 100_000, 1));
        while (!nemo.Heard.OfType<LC_Cmd_DialTableJoinEnd>().Any())
            m_Hall.Step(0.1f);
        var again = new CL_Cmd_DialRoleBetGlobelByLog { betGlobel = [1000, .. new uint[11]] };
        Assert.False(nemo.Ask<LC_Cmd_DialRoleBetGlobelByLog>(CMD_CL_DialRoleBetGlobelByLog, again).Result);
        nemo.Send(CMD_CL_DialRoleLeaveTable, new CL_Cmd_DialRoleLeaveTable());
        m_Hall.Step(8);
        // The bet of 100,000 is lost, and 1,000 was taken with it. Had the refusal marked the bet
        // as unpaid, this log-on would have brought it back.
        Assert.Equal(899_000u, m_Hall.LogOn("nemo").Player.Balances.Gold);
    }

    /// <summary>
    /// He leaves the card table without leaving the line, by a new log-on or by going to a fish
    /// room. Either must remove him from the line.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_banks_where_he_is_not(bool isNewLogOn)
    {
        Switches.PhaseSeconds = 2;
        Switches.MostBots = 0;
        var nemo = Sit("nemo", 50_000_000);
        var ned = Sit("ned", 1_000_000);
        Assert.True(JoinQueue(nemo));
        if (isNewLogOn)
            m_Hall.LogOn("nemo");
        else
            Assert.True(nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable()).Result);
        var queue = ned.Ask<LC_Cmd_GetBankerList>(CMD_CL_GetBankerList, new CL_Cmd_GetBankerList());
        // A user ID of 0 marks an empty place in the list.
        Assert.Equal(0u, queue.TableWriteBankerList[0].dwUserID);
        m_Hall.Step(8);
        Assert.DoesNotContain(ned.Heard.OfType<LC_Cmd_BankerUserChange>(), change =>
            change.BankerUserInfo.dwUserID == nemo.Player.ID
        );
    }

    /// <summary>
    /// The price is 30,000,000. Of 40,000,000 that leaves 10,000,000, too little to bank, while the
    /// 20,000,000 left of 50,000,000 are enough. A refusal costs nothing.
    /// </summary>
    [Theory, InlineData(40_000_000, false), InlineData(50_000_000, true)]
    public void Nobody_pays_for_the_first_place_in_line_who_can_t_bank_then(uint gold, bool isFirst)
    {
        Switches.MostBots = 0;
        var first = Sit("ned", 25_000_000);
        var nemo = Sit("nemo", gold);
        foreach (var guest in (HallGuest[])[first, nemo])
            Assert.True(JoinQueue(guest));
        Assert.Equal(isFirst, GoToFront(nemo));
        Assert.Equal(isFirst ? gold - 30_000_000 : gold, nemo.Player.Balances.Gold);
    }

    /// <summary>
    /// At the end he has lost cost, and isKept tells whether he is still first in line. The price
    /// is lost when he leaves the line himself or is there as the banker when the round is paid;
    /// otherwise it comes back.
    /// </summary>
    [Theory]
    [InlineData("his link breaks", 0, true)]
    [InlineData("his link breaks for too long", 0, false)]
    [InlineData("he logs on anew", 0, false)]
    [InlineData("he is called into a fish room", 0, false)]
    [InlineData("he is too poor by now", 0, false)]
    [InlineData("he leaves the line", 30_000_000, false)]
    // When a player chooses to leave the table, his client leaves the queue first, which costs him the price. Here the
    // client only leaves the table.
    [InlineData("he leaves the table", 0, false)]
    [InlineData("he banks", 30_000_000, false)]
    [InlineData("he banks, and his link breaks", 0, false)]
    [InlineData("he banks, and his link is back before the round is paid", 30_000_000, false)]
    [InlineData("he gives the bank up, and his link is back after the round is paid", 0, false)]
    [InlineData("he banks, and is called into a fish room", 0, false)]
    public void Who_has_paid_for_the_first_place_in_line_banks_or_has_his_gold_back(
        string meanwhile,
        uint cost,
        bool isKept
    )
    {
        Switches.PhaseSeconds = 5;
        Switches.MostBots = 0;
        var first = Sit("ned", 25_000_000);
        var nemo = Sit("nemo", 60_000_000);
        var spent = 0L;
        // Adds up the gold that the hall reports as spent. Paying for the place takes the price
        // from the purse at once, but it isn't reported yet.
        m_Hall.Hall.Spent += (_, gold) => spent += gold;
        foreach (var guest in (HallGuest[])[first, nemo])
            Assert.True(JoinQueue(guest));
        Assert.True(GoToFront(nemo));
        Assert.Equal(30_000_000u, nemo.Player.Balances.Gold);
        Assert.Equal(0, spent);
        switch (meanwhile)
        {
            case "his link breaks" or "his link breaks for too long":
                nemo.HangUp();
                // His place is still kept 50 seconds after the break, but no longer after 70. Ned
                // gets the bank meanwhile, so the absent player doesn't hold up the line.
                m_Hall.Step(isKept ? 50 : 70);
                Assert.Contains(first.Heard.OfType<LC_Cmd_BankerUserChange>(), change =>
                    change.BankerUserInfo.dwUserID == first.Player.ID
                );
                break;
            case "he logs on anew":
                nemo = m_Hall.LogOn("nemo");
                break;
            case "he is called into a fish room":
                nemo.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
                break;
            case "he is too poor by now":
                // Leaves him 10,000,000, too little to bank when his turn comes, so the price is
                // returned: 10 and 30 make 40 million. The gold taken here counts as spent and
                // therefore becomes the cost.
                m_Hall.Do(() => nemo.Player.Take(Goods.Gold, 20_000_000));
                cost = 20_000_000;
                m_Hall.Step(12);
                break;
            case "he leaves the line":
                nemo.Send(CMD_CL_RoleLeaveBankerList, new CL_Cmd_RoleLeaveBankerList());
                break;
            case "he leaves the table":
                nemo.Send(CMD_CL_RoleLeaveTable, new CL_Cmd_RoleLeaveTable());
                break;
            case "he banks":
                Bank();
                m_Hall.Step(20);
                break;
            case "he banks, and his link breaks":
                Bank();
                nemo.HangUp();
                m_Hall.Step(20);
                break;
            case "he banks, and is called into a fish room":
                Bank();
                nemo.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
                m_Hall.Step(20);
                break;
            case "he banks, and his link is back before the round is paid":
                Bank();
                ComeBackAfter(3);
                break;
            case "he gives the bank up, and his link is back after the round is paid":
                Bank();
                nemo.Send(CMD_CL_RoleCanelBankerSeat, new CL_Cmd_RoleCanelBankerSeat());
                // A phase lasts five seconds. The 3 seconds above bring him back before the round
                // is paid, these 8 seconds after it.
                ComeBackAfter(8);
                break;
        }
        // While his place is kept, the price is missing from his purse although nothing is spent:
        // 30,000,000 are left and cost is 0.
        Assert.Equal(isKept ? 30_000_000u : 60_000_000u - cost, nemo.Player.Balances.Gold);
        Assert.Equal(cost, spent);
        var line = first
            .Ask<LC_Cmd_GetBankerList>(CMD_CL_GetBankerList, new CL_Cmd_GetBankerList())
            .TableWriteBankerList;
        Assert.Equal(isKept, line[0].dwUserID == nemo.Player.ID);

        // Waits until the hall names Nemo as the banker. Even at that moment the price isn't spent
        // yet.
        void Bank()
        {
            nemo.Heard.Clear();
            while (!IsBanker())
                m_Hall.Step(0.1f);
            Assert.Equal(0, spent);
        }

        bool IsBanker()
        {
            var changes = nemo.Heard.OfType<LC_Cmd_BankerUserChange>();
            return changes.Any(change => change.BankerUserInfo.dwUserID == nemo.Player.ID);
        }

        // Assigns the returned guest to the captured nemo, so the checks at the end look at the
        // new connection. He must also join the table again.
        void ComeBackAfter(float seconds)
        {
            nemo.HangUp();
            m_Hall.Step(seconds);
            Join(nemo = nemo.Return(), BankerNumbers.Cards);
            m_Hall.Step(20);
        }
    }

    /// <summary>
    /// The first reply may have been lost with the connection. The client would then let the player leave the queue
    /// without a warning.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_comes_back_to_the_line_hears_again_that_he_has_paid_for_his_place(bool hasPaid)
    {
        Switches.MostBots = 0;
        var first = Sit("ned", 25_000_000);
        var nemo = Sit("nemo", 60_000_000);
        foreach (var guest in (HallGuest[])[first, nemo])
            guest.Send(CMD_CL_RoleJoinBankerList, new CL_Cmd_RoleJoinBankerList());
        if (hasPaid)
            nemo.Send(CMD_CL_RoleGetBankerFirstSeat, new CL_Cmd_RoleGetBankerFirstSeat());
        nemo.HangUp();
        Join(nemo = nemo.Return(), BankerNumbers.Cards);
        Assert.Equal(hasPaid, nemo.Heard.OfType<LC_Cmd_RoleGetBankerFirstSeat>().Any(static answer => answer.Result));
    }

    [Fact]
    public void Who_has_bets_on_the_table_comes_back_to_them_with_whatever_he_has_left()
    {
        Switches.MostBots = 0;
        var nemo = Sit("nemo", 20_000);
        Assert.True(Bet(nemo, CMD_CL_RoleBetGlobel, 1000));
        var left = nemo.Player.Balances.Gold;
        nemo.HangUp();
        nemo = m_Hall.LogOn("nemo");
        // The bets are still on the table and will be paid, so the hall doesn't return them at the log-on as well.
        Assert.Equal(left, nemo.Player.Balances.Gold);
        // With nothing left to spend, he is let in because of his bets. 80 seconds later the round
        // is over and he is refused.
        m_Hall.Do(() => Assert.True(nemo.Player.Take(Goods.Gold, nemo.Player.Count(Goods.Gold))));
        Assert.True(Join(nemo, BankerNumbers.Cards).Result);
        nemo.Send(CMD_CL_RoleLeaveTable, new CL_Cmd_RoleLeaveTable());
        m_Hall.Step(80);
        Assert.False(Join(nemo, BankerNumbers.Cards).Result);
    }

    [Fact]
    public void The_list_of_players_doesn_t_tell_the_result_before_the_cards_do()
    {
        Switches.PhaseSeconds = 5;
        Switches.MostBots = 0;
        // With no bit set, area 0 beats the banker. Nemo is sure to win, so the list has something
        // to give away.
        Switches.Result = 0;
        var nemo = Sit("nemo", 1_000_000);
        var ned = Sit("ned", 1_000_000);
        Assert.True(Bet(nemo, CMD_CL_RoleBetGlobel, 10_000));
        // 1,000,000 less the bet and the 1,000 taken with it. The list doesn't deduct what is
        // reserved for a loss.
        Assert.Equal(989_000u, Told());
        while (!ned.Heard.OfType<LC_Cmd_TableJoinEnd>().Any())
            m_Hall.Step(0.1f);
        // The win is in his purse by now, but the list must still show the old sum. Five seconds
        // later it shows the new one.
        m_Hall.Step(2);
        Assert.True(nemo.Player.Balances.Gold > 1_000_000);
        Assert.Equal(989_000u, Told());
        m_Hall.Step(5);
        Assert.Equal(nemo.Player.Balances.Gold, Told());

        uint Told() =>
            ned.Ask<LC_Cmd_GetNormalSeatInfo>(CMD_CL_GetNormalSeatInfo, new CL_Cmd_GetNormalSeatInfo())
                .Array.Single(guest => guest.dwUserID == nemo.Player.ID)
                .GlobelSum;
    }

    /// <summary>A card is a byte: card / 4 is its rank, from 0 for the ace, and card % 4 its suit.</summary>
    [Theory]
    [InlineData(new byte[] { 0, 1, 4, 5, 12 }, 14)] // A A 2 2 4: all below five, and ten points at most
    [InlineData(new byte[] { 32, 33, 34, 35, 4 }, 13)] // four nines
    [InlineData(new byte[] { 40, 41, 44, 48, 51 }, 12)] // only jacks, queens and kings
    [InlineData(new byte[] { 36, 41, 44, 48, 51 }, 11)] // a ten, a jack, a queen and two kings
    [InlineData(new byte[] { 16, 17, 48, 24, 12 }, 2)] // 5 5 K make 20, 7 and 4 leave one point
    [InlineData(new byte[] { 8, 16, 24, 32, 33 }, 1)] // 3 5 7 9 9: no three cards make a multiple of ten
    public void A_hand_is_worth(byte[] cards, int level)
    {
        // The level is in the high byte and the highest card in the low one, so that card decides
        // between hands of the same level. A A 2 2 4 gives 14 * 256 + 12 = 3596.
        Assert.Equal(level << 8 | cards.Max(), Hand.Value(cards));
        Hand.Arrange(cards);
        // Levels 2 to 11 stand for one to ten points beside three cards that make a multiple of
        // ten. Arrange changes the array itself and must put these three in places 1 to 3, for
        // example 5 + 5 + 10 = 20.
        if (level is >= 2 and <= 11)
            Assert.Equal(0, cards[1..4].Sum(static card => Math.Min(card / 4 + 1, 10)) % 10);
    }

    /// <summary>Logs a player on, sets his gold and lets him join the card table.</summary>
    private HallGuest Sit(string name, uint gold)
    {
        var guest = m_Hall.LogOn(name);
        m_Hall.Do(() =>
        {
            // Gives first and then takes what exceeds gold, so the purse is exact whatever he came
            // with. In the other order the uint difference could wrap below zero.
            guest.Player.Give(Goods.Gold, gold);
            guest.Player.Take(Goods.Gold, guest.Player.Count(Goods.Gold) - gold);
        });
        Assert.True(Join(guest, BankerNumbers.Cards).Result);
        return guest;
    }

    /// <summary>
    /// Single throws unless exactly one of the three tables has this main command.
    /// </summary>
    private static BankerNumbers NumbersOf(MainCmdType table)
    {
        BankerNumbers[] all = [BankerNumbers.Cards, BankerNumbers.Wheel, BankerNumbers.Cars];
        return all.Single(numbers => numbers.Commands == table);
    }

    private static BankerJoinReply Join(HallGuest guest, BankerNumbers table) =>
        guest.Ask<BankerJoinReply>(table.Of(CMD_CL_RoleJoinTable), Make<NetCmdBase>(table.Of(CMD_CL_RoleJoinTable)));

    /// <summary>Lets a player at the card table queue to be the banker.</summary>
    private static bool JoinQueue(HallGuest guest) =>
        guest.Ask<LC_Cmd_RoleJoinBankerList>(CMD_CL_RoleJoinBankerList, new CL_Cmd_RoleJoinBankerList()).Result;

    /// <summary>Lets a player pay for the first position in the card table's queue.</summary>
    private static bool GoToFront(HallGuest guest)
    {
        var request = new CL_Cmd_RoleGetBankerFirstSeat();
        return guest.Ask<LC_Cmd_RoleGetBankerFirstSeat>(CMD_CL_RoleGetBankerFirstSeat, request).Result;
    }

    /// <summary>
    /// The command passed as table decides where the bet goes, and the guest must have joined that
    /// table. Returns false if the hall refuses.
    /// </summary>
    private static bool Bet(HallGuest guest, NetCmdType table, uint amount, byte area = 0)
    {
        var bet = Make<BankerBetRequest>(table);
        bet.Index = area;
        bet.AddGlobel = amount;
        return guest.Ask<BankerBetReply>(table, bet).Result;
    }

    /// <summary>
    /// Creates the class that NetCmdMapping has for this ID, so a caller can fill in a bet through
    /// the base class without knowing the table. The ID must be mapped, to a T with a parameterless
    /// constructor, or this throws.
    /// </summary>
    private static T Make<T>(NetCmdType id)
        where T : NetCmdBase => (T)Activator.CreateInstance(NetCmdMapping.GetTypeInfo(id)!.StructType)!;
}
