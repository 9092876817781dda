using System.Globalization;
using System.Xml.Linq;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall.Games.Runner;

/// <summary>The day's longest runs, one per player, and the prize pool that the fees have filled.</summary>
internal sealed class RunRanks
{
    /// <summary>Number of bots in the ranking, and of the runs for which each of them has paid into the pool.</summary>
    private const int Regulars = 30;
    private const int RunsOfRegular = 10;

    private const int ShortestRun = 25;
    private const int LongestRun = 1300;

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
            Pool += (long)Regulars * RunsOfRegular * hall.Config.m_Skellan.TableFee;
        var chance = new Random(Day);
        // The exponent makes short runs much more frequent than long ones.
        foreach (var regular in hall.Get<Contests.Contests>().Crowd.Draw(chance, Regulars))
            Add(
                new(
                    regular.dwUserID,
                    regular.NickName,
                    ShortestRun + (int)(Math.Pow(chance.NextDouble(), 2.5) * LongestRun),
                    hall.Now - chance.Next(600, 7200)
                )
            );
    }

    /// <summary>
    /// Adds a run, unless the player has a longer one already. Of two equal distances, the later run ranks higher.
    /// </summary>
    /// <returns>The run's rank, from 1. If it isn't added, the rank that it would have without the player's longer
    /// run.</returns>
    public int Add(Run run)
    {
        var place = Runs.TakeWhile(one => one.Distance > run.Distance).Count();
        if (Runs.FindIndex(one => one.Player == run.Player) is var own and >= 0)
        {
            if (own < place)
                return place;
            Runs.RemoveAt(own);
        }
        Runs.Insert(place, run);
        return place + 1;
    }

    /// <summary>Writes the ranking file that clients download: the pool, and the ranks that earn a prize.</summary>
    public byte[] Write(Hall hall) =>
        ListFile.Write(
            new XElement(
                "SkellanRanks",
                new XElement(
                    "SkellanRank",
                    Say("TotalReward", Pool),
                    Runs.Take((int)hall.Config.m_Skellan.RankGetRewardIndex)
                        .Select(
                            (run, place) =>
                                new XElement(
                                    "Rank",
                                    Say("Index", place),
                                    Say("FaceID", 0),
                                    Say("UserID", run.Player),
                                    Say("Gender", 0),
                                    Say("Name", hall.Get<People>().Find(run.Player)?.NickName ?? run.Name),
                                    Say("TitleID", 0),
                                    Say("VipLevel", 0),
                                    Say("Time", run.Time),
                                    Say("Distance", run.Distance)
                                )
                        )
                )
            )
        );

    private static XAttribute Say(string name, object value) =>
        new(name, string.Create(CultureInfo.InvariantCulture, $"{value}"));
}

internal sealed record Run(uint Player, string Name, int Distance, long Time);
