using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>
/// The bots at the table: they come and go, bet at random moments, and sometimes one of them is the banker.
/// </summary>
internal abstract partial class BankerTable<T>
{
    /// <summary>
    /// The lowest user ID of these bots, above those of all players and of the bots in the fish rooms.
    /// </summary>
    private const uint FirstBot = 9_000_000;

    private uint m_HiredBots;

    /// <summary>Lets some bots leave and others come, as happens between two rounds.</summary>
    private void ReplaceBots()
    {
        var leaving = new List<BankerGuest<T>>();
        foreach (var guest in m_Guests)
        {
            if (guest.Player is not null || guest == m_Banker)
                continue;
            // A poor bot always leaves, any other one now and then.
            var isLeaving = guest.Gold < 20_000;
            if (!isLeaving)
                isLeaving = Chance.Next(40) == 0;
            if (isLeaving)
                leaving.Add(guest);
        }
        leaving.ForEach(Leave);

        var wanted = Math.Min(Switches.MostBots, Chance.Next(12, 21));
        var bots = m_Guests.Count(static guest => guest.Player is null);
        var missing = wanted - bots;
        for (var i = 0; i < missing; i++)
        {
            var isVip = Chance.Next(3) == 0;
            var vipLevel = isVip ? Chance.Next(1, 6) : 0;
            HireBot(vipLevel);
        }
        QueueRichBot();
        if (m_Banker is { Player: null })
        {
            var givesUp = Chance.Next(3) == 0;
            m_HasGivenUp |= givesUp;
        }
    }

    private void HireBot(int vipLevel)
    {
        // A bot has from 100,000 to 50 million gold, but few bots are rich.
        var gold = (uint)(100_000 * Math.Pow(500, Chance.NextDouble()));
        var face = Chance.Next(24);
        var info = new T
        {
            dwUserID = NewUserID(),
            dwFaceID = (uint)face,
            GlobelSum = gold / 1000 * 1000,
            NickName = NewName(),
            VipLevel = (byte)vipLevel,
        };
        var bot = new BankerGuest<T>(info, player: null, Totals.Length);
        m_Guests.Add(bot);

        // Bots leave two VIP seats free.
        var freeSeats = m_Seats.Count(static guest => guest is null);
        if (vipLevel > 0 && freeSeats > 2)
            TakeSeat(bot, Array.IndexOf(m_Seats, null));
    }

    /// <summary>The next user ID for a bot. Each table has 10,000 of its own; after the last comes the first.</summary>
    private uint NewUserID()
    {
        const uint idsOfTable = 10_000;
        var firstOfTable = FirstBot + ((uint)m_Numbers.Commands * idsOfTable);
        var id = firstOfTable + (m_HiredBots % idsOfTable);
        m_HiredBots++;
        return id;
    }

    /// <summary>
    /// Lets a rich bot queue to be the banker, but only now and then and if nobody else does: players shall not wait
    /// long.
    /// </summary>
    private void QueueRichBot()
    {
        if (m_Queue.Count > 0 || Switches.ServesBankersFirst)
            return;
        var wantsBank = Chance.Next(3) == 0;
        if (!wantsBank)
            return;

        var rich = m_Guests.Find(guest => guest.Player is null && guest.Gold >= Rules.JoinBankerGlobelSum);
        if (rich is null)
            return;
        if (TryQueue(rich))
            TellQueue();
    }

    /// <summary>
    /// Gives the bots new names if the language has changed. Called when a player enters the hall, which he does again
    /// to change the language.
    /// </summary>
    private void RenameBots()
    {
        foreach (var guest in m_Guests)
        {
            if (guest.Player is not null)
                continue;
            var isEnglish = char.IsAscii(guest.Info.NickName[0]);
            if (isEnglish != Hall.SpeaksEnglish)
                guest.Info.NickName = NewName();
        }
    }

    /// <summary>
    /// A random name that nobody at the table has. There may be more guests than names, so a number is added if needed.
    /// </summary>
    private string NewName()
    {
        var first = TableBots.AnyName(Chance, Hall.SpeaksEnglish);
        var name = first;
        while (m_Guests.Exists(guest => guest.Info.NickName == name))
            name = first + Chance.Next(10, 100);
        return name;
    }

    /// <summary>Draws when each bot will bet in the round that begins: one to four times.</summary>
    private void PlanBots()
    {
        var length = PhaseLength(Rules.BeginWriteSec);
        foreach (var bot in m_Guests)
        {
            bot.BetTimes.Clear();
            if (bot.Player is not null || bot == m_Banker)
                continue;

            var bets = Chance.Next(1, 5);
            var times = new long[bets];
            for (var i = 0; i < times.Length; i++)
            {
                var progress = 0.05f + (0.9f * Chance.NextSingle());
                times[i] = Now + (long)(1000 * length * progress);
            }
            Array.Sort(times);
            foreach (var time in times)
                bot.BetTimes.Enqueue(time);
        }
    }

    /// <summary>
    /// Lets a bot throw a gift, such as a rose or a stink bomb, at the banker, a player, or a bot on a VIP seat.
    /// </summary>
    protected void ThrowGift()
    {
        var players = m_Guests.Where(static guest => guest is { IsHere: true, Player: not null });
        BankerGuest<T>?[] targets = [.. m_Seats, m_Banker, .. players];
        BankerGuest<T>[] bots = [.. m_Guests.Where(static guest => guest.Player is null)];
        if (bots.Length == 0)
            return;

        // Null for an empty seat, and if the house is the banker.
        var target = targets[Chance.Next(targets.Length)];
        if (target is null)
            return;
        var giver = bots[Chance.Next(bots.Length)];
        if (giver == target)
            return;

        var kind = Chance.Next(Hall.Config.m_CharmInfo.CharmIndexMap.Count);
        var gift = new LC_Cmd_TableRoleCharmInfo
        {
            SrcUserID = giver.ID,
            DestUserID = target.ID,
            CharmIndex = (byte)kind,
            ItemSum = 1,
        };
        foreach (var guest in m_Guests)
            if (guest.IsHere)
                guest.Player?.Send(NetCmdType.CMD_LC_TableRoleCharmInfo, gift);
    }

    private void PlayBots()
    {
        // The largest part of its gold that a bot bets at once: 1/15, but only 1/300 if a player is the banker. A poor
        // bot still bets the smallest chip. The bots' gold comes from nowhere, and in most of these games the bank has
        // the edge: with larger bets, a player would earn millions by being the banker all day.
        var divisor = m_Banker?.Player is null ? 15 : 300;
        foreach (var bot in m_Guests)
            while (bot.BetTimes.TryPeek(out var time) && time <= Now)
            {
                bot.BetTimes.Dequeue();
                PlaceBet(bot, most: bot.Gold / divisor);
            }
    }

    /// <summary>Bets one of the three largest chips that are worth <paramref name="most"/> gold or less.</summary>
    private void PlaceBet(BankerGuest<T> bot, long most)
    {
        // The chips are in ascending order. If even the smallest is worth more, bets that one.
        var allowedChips = Math.Max(1, ChipRow.Values.Count(chip => chip <= most));
        var firstChip = Math.Max(0, allowedChips - 3);
        var amount = ChipRow.Values[Chance.Next(firstChip, allowedChips)];
        var weights = Enumerable.Range(0, Totals.Length).Select(WeightForBots);
        var area = Odds.Draw(weights, Chance);
        // With the first bet of a round, TryBet adds the table's fee to bot.Fee.
        var feeBefore = bot.Fee;
        var isTaken = TryBet(bot, area, amount);
        var addedFee = bot.Fee - feeBefore;
        if (isTaken)
            Charge(bot, area, amount, addedFee);
    }
}
