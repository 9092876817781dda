using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games;

/// <summary>The day's greatest wins at a slot.</summary>
internal abstract class SlotRanks
{
    private const int MostWins = 20;
    private const int BotWins = 6;

    public int Day { get; set; }

    public List<SlotWin> Wins { get; set; } = [];

    /// <summary><see cref="SlotWin.Kind"/> of the bots' wins.</summary>
    protected abstract ushort UsualKind { get; }

    /// <summary>
    /// Starts a new day's list with made-up wins of bots, which differ from slot to slot. On the same day it only puts
    /// the bots' names into the hall's language.
    /// </summary>
    /// <param name="lineBets">The bets on a line that the slot allows.</param>
    /// <param name="greatPays">What the slot's great wins pay for each gold on a line.</param>
    public void Open(Hall hall, ICollection<uint> lineBets, params ReadOnlySpan<uint> greatPays)
    {
        if (Day == hall.Day && Wins.Count > 0)
        {
            Wins = Wins.ConvertAll(Translate);
            return;
        }

        Day = hall.Day;
        Wins = [];
        // Each day and each slot has a seed of its own, so that their winners differ. No two slots have the same
        // UsualKind.
        var seed = (Day * byte.MaxValue) + UsualKind;
        var chance = new Random(seed);
        uint[] bets = [.. lineBets];
        for (var i = 0; i < BotWins; i++)
        {
            var bet = (int)bets[chance.Next(bets.Length)];
            var name = TableBots.AnyName(chance, hall.SpeaksEnglish);
            long pays = greatPays[chance.Next(greatPays.Length)];
            var time = hall.Now - chance.Next(600, 7200);
            var win = new SlotWin(name, Player: 0, bet, Gold: bet * pays, UsualKind, time);
            Add(win);
        }

        SlotWin Translate(SlotWin win) =>
            win with { Name = TableBots.RankedName(win.Player, win.Name, hall.SpeaksEnglish) };
    }

    public void Add(SlotWin win)
    {
        var ordered = Wins.Append(win).OrderByDescending(static other => other.Gold);
        Wins = [.. ordered.Take(MostWins)];
    }
}
