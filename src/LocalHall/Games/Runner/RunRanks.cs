using System.Globalization;
using System.Xml.Linq;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall.Games.Runner;

/// <summary>The day's longest runs, one a player, and the pool that their fees have filled.</summary>
internal sealed class RunRanks
{
    /// <summary>The regulars have paid, too.</summary>
    private const int Regulars = 30, RunsOfRegular = 10;

    private const int ShortestRun = 25, LongestRun = 1300;

    public int Day { get; set; }

    public long Pool { get; set; }

    /// <summary>Best first.</summary>
    public List<Run> Runs { get; set; } = [];

    /// <summary>A new day. The rest of the old one's pool is still there.</summary>
    public void Begin(Hall hall, bool isNew)
    {
        (Day, Runs) = (hall.Day, []);
        if (isNew)
            Pool += (long)Regulars * RunsOfRegular * hall.Config.m_Skellan.TableFee;
        var chance = new Random(Day);
        // Most come not far.
        foreach (var regular in hall.Get<Contests.Contests>().Crowd.Draw(chance, Regulars))
            Add(new(regular.dwUserID, regular.NickName, ShortestRun + (int)(Math.Pow(chance.NextDouble(), 2.5) * LongestRun), hall.Now - chance.Next(600, 7200)));
    }

    /// <summary>Who comes as far as another one goes ahead of him.</summary>
    /// <returns>The run's place, from 1.</returns>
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

    /// <summary>The places that earn something.</summary>
    public byte[] Write(Hall hall) => ListFile.Write(new XElement("SkellanRanks", new XElement(
        "SkellanRank", Say("TotalReward", Pool), Runs.Take((int)hall.Config.m_Skellan.RankGetRewardIndex).Select((run, place) => new XElement(
            "Rank",
            Say("Index", place), Say("FaceID", 0), Say("UserID", run.Player), Say("Gender", 0), Say("Name", hall.Get<People>().Find(run.Player)?.NickName ?? run.Name), Say("TitleID", 0), Say("VipLevel", 0),
            Say("Time", run.Time), Say("Distance", run.Distance))))));

    private static XAttribute Say(string name, object value) => new(name, string.Create(CultureInfo.InvariantCulture, $"{value}"));
}

internal sealed record Run(uint Player, string Name, int Distance, long Time);
