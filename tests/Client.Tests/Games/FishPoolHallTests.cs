/*
 * Drives a TestHall through guests who send fish pool commands, and checks the result codes, the
 * gold in pools and purses, and the log. Look, Feed, Sell and Clean each wrap one request and pass
 * back the figure that the asserts compare. Waits and daily limits are passed by stepping the hall
 * with Step and StepToNextDay. Each test starts a hall of its own; just the restart test hands a
 * book file from one hall to the next.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.FishPool;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests how the hall moves gold between players and their fish pools.</summary>
public sealed class FishPoolHallTests : IDisposable
{
    /// <summary>
    /// No test logs this account on, yet its pool can be looked at, fed, robbed and cleaned.
    /// </summary>
    private const uint OldBen = 9_000_001;

    /// <summary>Gold that each pool begins with.</summary>
    private const int First = 50_000;

    /// <summary>
    /// xUnit makes a new instance for each test, so no two tests share a file. Where no hall was
    /// given the book, File.Delete finds nothing and doesn't throw.
    /// </summary>
    private readonly string m_Book = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.db");

    public void Dispose() => File.Delete(m_Book);

    [Fact]
    public void Gold_only_moves_and_after_a_restart_pools_and_logs_are_as_they_were()
    {
        // Declared outside the first hall's scope to carry the expected pools over the restart.
        // That hall must be disposed before the second opens the same book.
        long home,
            away;
        using (var hall = new TestHall(book: m_Book))
        {
            var nemo = hall.LogOn();
            var ann = hall.LogOn("ann");
            // Ann's feed lifts Nemo's pool above the 50,000 that can't be sold. Without it the
            // sale below would be refused.
            hall.Do(() => ann.Player.Give(Goods.Gold, 1_000_000));
            ann.Send(
                CMD_CL_FeedSafeBox,
                new CL_Pkt_FeedSafeBox { dwOtherUserID = nemo.Player.ID, dwFeedGlobel = 200_000 }
            );
            home = Look(nemo, nemo.Player.ID);
            away = Look(nemo, OldBen);

            var sale = nemo.Ask<LC_Pkt_SellSafeBox>(
                CMD_CL_SellSafeBox,
                new CL_Pkt_SellSafeBox { dwSellGlobel = 100_000 }
            );
            Assert.Equal(0u, sale.dwResult);
            Assert.Equal(home - 100_000, sale.nSafeBoxGlobel);
            // Nemo began with 20,000, and the whole 100,000 arrives: a sale isn't taxed as a feed
            // is.
            Assert.Equal(120_000u, nemo.Player.Balances.Gold);

            // Ben's pool gets less than the player pays: a part is tax, which depends on the higher VIP level of the
            // two.
            var feed = nemo.Ask<LC_Pkt_FeedSafeBox>(
                CMD_CL_FeedSafeBox,
                new CL_Pkt_FeedSafeBox { dwOtherUserID = OldBen, dwFeedGlobel = 100_000 }
            );
            Assert.Equal((0u, 20_000u), (feed.dwResult, nemo.Player.Balances.Gold));
            Assert.InRange(feed.nSafeBoxGlobel - away, 95_000, 99_000);

            var theft = nemo.Ask<LC_Pkt_StealSafeBox>(
                CMD_CL_StealSafeBox,
                new CL_Pkt_StealSafeBox { dwOtherUserID = OldBen }
            );
            // A theft brings a hundredth of the pool, rounded down, but at most 10,000: a pool of
            // 300,000 would lose 3,000.
            Assert.Equal((0u, Math.Min(feed.nSafeBoxGlobel / 100, 10_000)), (theft.dwResult, theft.dwStealGlobel));
            // In this reply nSafeBoxGlobel is the thief's own pool, whereas the reply to a feed
            // gives the pool that was fed. So Ben's new amount has to be worked out below.
            Assert.Equal(sale.nSafeBoxGlobel + theft.dwStealGlobel, theft.nSafeBoxGlobel);
            home = theft.nSafeBoxGlobel;
            away = feed.nSafeBoxGlobel - theft.dwStealGlobel;
        }
        using (var hall = new TestHall(book: m_Book))
        {
            var nemo = hall.LogOn();
            Assert.Equal((home, away), (Look(nemo, nemo.Player.ID), Look(nemo, OldBen)));
            var log = nemo.Ask<LC_Pkt_LoadSafeBoxLog>(
                CMD_CL_LoadSafeBoxLog,
                new CL_Pkt_LoadSafeBoxLog { dwOtherUserID = nemo.Player.ID }
            );
            // Asking with his own ID gives Nemo what he did himself, oldest first: sale (1), feed
            // (0), theft (2). Ann's feed isn't among them, although it changed his pool.
            Assert.Equal(
                [(nemo.Player.ID, 1u), (OldBen, 0u), (OldBen, 2u)],
                log.logs.Take((int)log.dwLogNum).Select(static entry => (entry.dwUserID, entry.dwActionType))
            );
        }
    }

    /// <summary>
    /// Otherwise somebody could create accounts and sell the gold that each of their pools begins with.
    /// </summary>
    [Fact]
    public void What_a_pool_begins_with_is_never_sold()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ann = hall.LogOn("ann");
        hall.Do(() => ann.Player.Give(Goods.Gold, 1_000_000));
        ann.Send(CMD_CL_FeedSafeBox, new CL_Pkt_FeedSafeBox { dwOtherUserID = nemo.Player.ID, dwFeedGlobel = 200_000 });
        var onTop = (uint)Look(nemo, nemo.Player.ID) - First;
        // C# evaluates the tuple from left to right, and the order matters: one gold too many is
        // refused and takes nothing, the exact surplus is sold, and then nothing is left to sell.
        Assert.Equal((1u, 0u, 2u), (Sell(nemo, onTop + 1), Sell(nemo, onTop), Sell(nemo, 100_000)));
        Assert.Equal(First, Look(nemo, nemo.Player.ID));
    }

    [Fact]
    public void Nobody_takes_more_than_there_is_nor_more_often_than_he_may()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.Equal(-1, Look(nemo, 12345));
        Assert.Equal(2u, Sell(nemo, 100_000));
        // Nemo has 20,000 gold, so this feed is more than he can pay. The next one he could pay,
        // but the pool is his own.
        Assert.Equal(1u, Feed(nemo, OldBen, 50_000));
        Assert.Equal(3u, Feed(nemo, nemo.Player.ID, 10_000));

        // Nothing can be sold if the player has no room for more gold.
        hall.Do(() => nemo.Player.Give(Goods.Gold, uint.MaxValue));
        // The same sale from the same pool got 2 above, so a full purse is noticed before the lack
        // of anything to sell.
        Assert.Equal(3u, Sell(nemo, 100_000));
        Assert.Equal(First, Look(nemo, nemo.Player.ID));

        var results = new List<uint>();
        // The second try in each pass comes too soon; a step of 61 outlasts that wait. Five
        // cleanings use up the day's allowance, so passes six and seven fail at the first try too.
        for (var i = 0; i < 7; i++)
        {
            results.Add(Clean(nemo));
            Assert.Equal(3u, Clean(nemo));
            hall.Step(61);
        }
        Assert.Equal([0, 0, 0, 0, 0, 3, 3], results);
        hall.StepToNextDay();
        Assert.Equal(0u, Clean(nemo));
    }

    /// <summary>
    /// One person can have many accounts. So the hall also limits how often all players together can steal from a pool.
    /// </summary>
    [Fact]
    public void However_many_thieves_there_are_a_pool_loses_little_in_a_day_and_no_more_while_its_owner_is_away()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() => nemo.Player.Give(Goods.Gold, 110_000_000));
        var ned = hall.LogOn("ned_land");
        Assert.Equal(0u, Feed(nemo, ned.Player.ID, 100_000_000));
        var before = Look(ned, ned.Player.ID);
        Assert.Equal(10, Rob());
        // Each theft takes 10,000 gold, the most that a theft can bring.
        Assert.Equal(before - 100_000, Look(ned, ned.Player.ID));
        ned.HangUp();
        hall.StepToNextDay();
        Assert.Equal(0, Rob());
        hall.LogOn("ned_land");
        Assert.Equal(10, Rob());
        hall.LogOn("ned_land");
        // A second log-on in one day opens nothing. Five of the thieves got nothing in the last
        // round, so it's the pool's limit that stops them, not their own.
        Assert.Equal(0, Rob());

        // Fifteen accounts try, more than the ten that the pool allows, so a result of 10 shows
        // the limit and not a lack of thieves.
        int Rob()
        {
            var thefts = 0;
            for (var i = 0; i < 15; i++)
            {
                var thief = hall.LogOn($"thief_{i}");
                var theft = new CL_Pkt_StealSafeBox { dwOtherUserID = ned.Player.ID };
                if (thief.Ask<LC_Pkt_StealSafeBox>(CMD_CL_StealSafeBox, theft).dwResult == 0)
                    thefts++;
            }
            return thefts;
        }
    }

    [Fact]
    public void An_answer_that_went_down_with_the_link_comes_again_and_not_at_a_new_log_on()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() => nemo.Player.Give(Goods.Gold, 1_000_000));
        // Unlike Ask, Send doesn't wait for the reply, so the link can drop before Nemo has heard
        // it.
        nemo.Send(CMD_CL_FeedSafeBox, new CL_Pkt_FeedSafeBox { dwOtherUserID = OldBen, dwFeedGlobel = 100_000 });
        nemo.HangUp();
        Assert.Equal(0u, nemo.Return().Hear<LC_Pkt_FeedSafeBox>().dwResult);
        nemo = hall.LogOn();
        nemo.HangUp();
        Assert.Empty(nemo.Return().Heard.OfType<LC_Pkt_FeedSafeBox>());
    }

    [Fact]
    public void Regulars_drop_in_and_the_log_comes_in_pages_from_the_oldest_on()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        for (var i = 0; i < 23; i++)
        {
            hall.Do(() => hall.Hall.Get<FishPools>().DropIn(nemo.Player));
            hall.Step(1);
        }
        var entries = new List<SSafeBoxLog>();
        // A full page of ten means that more may follow. The 23 entries come as 10, 10 and 3, and
        // the short page ends the loop. With dwOtherUserID left at 0, the log holds what others
        // did.
        for (uint count = 10; count == 10;)
        {
            var page = nemo.Ask<LC_Pkt_LoadSafeBoxLog>(
                CMD_CL_LoadSafeBoxLog,
                new CL_Pkt_LoadSafeBoxLog { dwBeginLogID = (uint)entries.Count }
            );
            count = page.dwLogNum;
            entries.AddRange(page.logs.Take((int)count));
        }
        Assert.Equal(23, entries.Count);
        Assert.All(entries, entry => Assert.NotEqual("", entry.szNickName));
        Assert.Equal(entries.OrderBy(static entry => entry.tmActionTime), entries);
        var fed = entries.Where(static entry => entry.dwActionType == 0).Sum(static entry => entry.dwActionGlobel);
        // This holds because the log gives the gold that reached the pool, and visits of other
        // kinds leave the pool's gold alone.
        Assert.Equal(First + fed, Look(nemo, nemo.Player.ID));
    }

    private static long Look(HallGuest guest, uint owner) =>
        guest
            .Ask<LC_Pkt_LoadSafeBox>(CMD_CL_LoadSafeBox, new CL_Pkt_LoadSafeBox { dwOtherUserID = owner })
            .nSafeBoxGlobel;

    private static uint Feed(HallGuest guest, uint owner, uint gold)
    {
        var feed = new CL_Pkt_FeedSafeBox { dwOtherUserID = owner, dwFeedGlobel = gold };
        return guest.Ask<LC_Pkt_FeedSafeBox>(CMD_CL_FeedSafeBox, feed).dwResult;
    }

    private static uint Sell(HallGuest guest, uint gold) =>
        guest.Ask<LC_Pkt_SellSafeBox>(CMD_CL_SellSafeBox, new CL_Pkt_SellSafeBox { dwSellGlobel = gold }).dwResult;

    private static uint Clean(HallGuest guest) =>
        guest
            .Ask<LC_Pkt_CleanSafeBox>(CMD_CL_CleanSafeBox, new CL_Pkt_CleanSafeBox { dwOtherUserID = OldBen })
            .dwResult;
}
