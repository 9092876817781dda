using System.Xml.Linq;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall.Games.Runner;

/// <summary>The day's longest runs, one per player, and the prize pool that the fees have filled.</summary>
internal sealed class RunRanks
{
    /// <summary>Number of bots in the ranking, and of the runs for which each of them has paid into the pool.</summary>
    private const int Bots = 30;
    private const int RunsPerBot = 10;

    private const int ShortestBotRun = 25;
    private const int LongestBotRun = 1300;

    public int Day { get; set; }

    public long Pool { get; set; }

    /// <summary>Longest first.</summary>
    public List<Run> Runs { get; set; } = [];

    /// <summary>Starts a new day's ranking with runs of bots. Gold that is left in the pool stays there.</summary>
    /// <param name="isNew">False if this day has begun before, as after a change of the clock: the bots don't pay
    /// again.</param>
    public void Begin(Hall hall, bool isNew)
    {
        Day = hall.Day;
        Runs = [];
        if (isNew)
            Pool += (long)Bots * RunsPerBot * hall.Config.m_Skellan.TableFee;
        var chance = new Random(Day);
        var bots = hall.Get<Contests.Contests>().Crowd.Draw(chance, Bots);
        foreach (var bot in bots)
        {
            // The exponent makes short runs much more frequent than long ones.
            var luck = Math.Pow(chance.NextDouble(), 2.5);
            var distance = ShortestBotRun + (int)(luck * LongestBotRun);
            var time = hall.Now - chance.Next(600, 7200);
            var run = new Run(bot.dwUserID, bot.NickName, distance, time);
            Add(run);
        }
    }

    /// <summary>
    /// Adds a run, unless the player has a longer one already. Of two equal distances, the later run ranks higher.
    /// </summary>
    /// <returns>The run's rank, from 1. If it isn't added, the rank that it would have without the player's longer
    /// run.</returns>
    public int Add(Run run)
    {
        var index = Runs.TakeWhile(other => other.Distance > run.Distance).Count();
        var ownIndex = Runs.FindIndex(other => other.Player == run.Player);
        var hasLonger = ownIndex >= 0 && ownIndex < index;
        if (hasLonger)
            return index; // not index + 1: one of the longer runs is the player's own
        if (ownIndex >= 0)
            Runs.RemoveAt(ownIndex);
        Runs.Insert(index, run);
        return index + 1;
    }

    /// <summary>Writes the ranking file that clients download: the pool, and the ranks that earn a prize.</summary>
    public byte[] Write(Hall hall)
    {
        var list = new XElement("SkellanRank", new XAttribute("TotalReward", Pool));
        var ranked = Runs.Take((int)hall.Config.m_Skellan.RankGetRewardIndex);
        foreach (var (index, run) in ranked.Index())
        {
            var runner = hall.Get<People>().Find(run.Player);
            var name = runner?.NickName ?? run.Name;
            var row = RankRow.Write(
                index,
                run.Player,
                name,
                new XAttribute("Time", run.Time),
                new XAttribute("Distance", run.Distance)
            );
            list.Add(row);
        }
        return ListFile.Write(new XElement("SkellanRanks", list));
    }
}

internal sealed record Run(uint Player, string Name, int Distance, long Time);
