using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games;

/// <summary>The day's greatest wins at a slot.</summary>
internal abstract class SlotRanks
{
    private const int Most = 20, Regulars = 6;

    public int Day { get; set; }

    public List<SlotWin> Wins { get; set; } = [];

    /// <summary>What those who are always here win.</summary>
    protected abstract ushort UsualKind { get; }

    /// <summary>A new day begins with the wins of the regulars: others at each slot, at bets that it takes, and such as it pays.</summary>
    /// <param name="greatPays">For each gold on a line.</param>
    public void Open(Hall hall, ICollection<uint> lineBets, params ReadOnlySpan<uint> greatPays)
    {
        if (Day == hall.Day && Wins.Count > 0)
        {
            Wins = [.. Wins.Select(win => win.Player == 0 ? win with { Name = TableBots.NameIn(win.Name, hall.SpeaksEnglish) } : win)];
            return;
        }
        (Day, Wins) = (hall.Day, []);
        var chance = new Random(Day * byte.MaxValue + UsualKind);
        uint[] bets = [.. lineBets];
        for (var i = 0; i < Regulars; i++)
        {
            var bet = (int)bets[chance.Next(bets.Length)];
            Add(new(TableBots.AnyName(chance, hall.SpeaksEnglish), 0, bet, bet * (long)greatPays[chance.Next(greatPays.Length)], UsualKind, hall.Now - chance.Next(600, 7200)));
        }
    }

    public void Add(SlotWin win) => Wins = [.. Wins.Append(win).OrderByDescending(static one => one.Gold).Take(Most)];
}
