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

    private uint m_Come;

    private void Hire()
    {
        foreach (
            var bot in m_Guests.FindAll(guest =>
                guest.Player is null && guest != m_Banker && (guest.Gold < 20_000 || Chance.Next(40) == 0)
            )
        )
            Leave(bot);
        var wanted = Math.Min(Switches.MostBots, Chance.Next(12, 21));
        for (var bots = m_Guests.Count(static guest => guest.Player is null); bots < wanted; bots++)
            Hire(Chance.Next(3) == 0 ? Chance.Next(1, 6) : 0);
        // Lets a rich bot queue to be the banker, but only now and then and if nobody else does: players shall not wait
        // long.
        if (
            m_Queue.Count == 0
            && !Switches.ServesBankersFirst
            && Chance.Next(3) == 0
            && m_Guests.Find(guest => guest.Player is null && guest.Gold >= Rules.JoinBankerGlobelSum) is { } rich
            && Queue(rich)
        )
            TellQueue();
        m_HasGivenUp |= m_Banker is { Player: null } && Chance.Next(3) == 0;
    }

    private void Hire(int vipLevel)
    {
        // A bot has from 100,000 to 50 million gold, but few bots are rich.
        var gold = (uint)(100_000 * Math.Pow(500, Chance.NextDouble()));
        var bot = new BankerGuest<T>(
            new()
            {
                dwUserID = FirstBot + (uint)m_Numbers.Commands * 10_000 + m_Come++ % 10_000,
                dwFaceID = (uint)Chance.Next(24),
                GlobelSum = gold / 1000 * 1000,
                NickName = NewName(),
                VipLevel = (byte)vipLevel,
            },
            null,
            Totals.Length
        );
        m_Guests.Add(bot);
        if (
            vipLevel > 0
            && Array.IndexOf(m_Seats, null) is >= 0 and var seat
            && m_Seats.Count(static guest => guest is null) > 2
        )
            Sit(bot, seat);
    }

    /// <summary>
    /// Gives the bots new names if the language has changed. Called when a player enters the hall, which he does again
    /// to change the language.
    /// </summary>
    private void RenameBots()
    {
        foreach (var bot in m_Guests)
            if (bot.Player is null && char.IsAscii(bot.Info.NickName[0]) != Hall.SpeaksEnglish)
                bot.Info.NickName = NewName();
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

    private void PlanBots()
    {
        var length = Length(Rules.BeginWriteSec);
        foreach (var bot in m_Guests)
        {
            bot.BetTimes.Clear();
            if (bot.Player is null && bot != m_Banker)
                foreach (
                    var moment in Enumerable
                        .Range(0, Chance.Next(1, 5))
                        .Select(_ => Now + (long)(1000 * length * (0.05f + 0.9f * Chance.NextSingle())))
                        .Order()
                )
                    bot.BetTimes.Enqueue(moment);
        }
    }

    /// <summary>
    /// Lets a bot throw a gift, such as a rose or a stink bomb, at the banker, a player, or a bot on a VIP seat.
    /// </summary>
    protected void ThrowGift()
    {
        BankerGuest<T>?[] seen =
        [
            .. m_Seats,
            m_Banker,
            .. m_Guests.Where(static guest => guest is { IsHere: true, Player: not null }),
        ];
        BankerGuest<T>[] bots = [.. m_Guests.Where(static guest => guest.Player is null)];
        if (
            bots.Length == 0
            || seen[Chance.Next(seen.Length)] is not { } lucky
            || bots[Chance.Next(bots.Length)] is var giver && giver == lucky
        )
            return;
        var gift = new LC_Cmd_TableRoleCharmInfo
        {
            SrcUserID = giver.ID,
            DestUserID = lucky.ID,
            CharmIndex = (byte)Chance.Next(Hall.Config.m_CharmInfo.CharmIndexMap.Count),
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
        var part = m_Banker?.Player is null ? 15 : 300;
        foreach (var bot in m_Guests)
            while (bot.BetTimes.TryPeek(out var moment) && moment <= Now)
            {
                bot.BetTimes.Dequeue();
                var chips = ChipRow.Values.Count(chip => chip <= bot.Gold / part);
                var amount = ChipRow.Values[Chance.Next(Math.Max(0, chips - 3), Math.Max(1, chips))];
                var area = Odds.Draw(Enumerable.Range(0, Totals.Length).Select(Appeal), Chance);
                var fee = bot.Fee;
                if (Bet(bot, area, amount))
                    Charge(bot, area, amount, bot.Fee - fee);
            }
    }
}
