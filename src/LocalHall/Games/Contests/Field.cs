using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>
/// The bots in one game of a contest, or in one challenge. Everything they do is computed from the game and the hall's
/// secret, so their ranking is known for any moment, even of a game that nobody saw.
/// </summary>
internal sealed class Field
{
    /// <summary>
    /// What the worst and the best bot score for each gold that they start with. More than 1 is possible, since gold
    /// can be bought during the game.
    /// </summary>
    private const float Worst = 0.1f;
    private const float Best = 1.5f;

    /// <summary>The number of equal steps in which a bot's score grows.</summary>
    private const int Steps = 40;

    /// <summary>How long before the game the first bots sign up.</summary>
    private static readonly TimeSpan m_LeadTime = TimeSpan.FromMinutes(4);

    private readonly Runner[] m_Runners;

    /// <param name="gold">The gold that each bot starts with.</param>
    public Field(int id, (DateTime Begin, DateTime End) game, int count, uint gold, Crowd crowd)
    {
        var chance = new TrueChance([
            .. crowd.Secret,
            .. BitConverter.GetBytes(id),
            .. BitConverter.GetBytes(game.End.Ticks),
        ]);
        var length = game.End - game.Begin;
        var moreBots = chance.Next((count / 4) + 1);
        var bots = crowd.Draw(chance, count + moreBots);
        m_Runners = Array.ConvertAll(bots, Enter);

        // A bot signs up at some time from a few minutes before the game to the middle of it. It starts at once or with
        // the game, and plays for 40 to 100 % of the time that is left.
        Runner Enter(tagRoleInfo role)
        {
            var delay = length * 0.5 * chance.NextDouble();
            var entry = game.Begin + delay - m_LeadTime;
            var start = entry > game.Begin ? entry : game.Begin;
            var scorePerGold = Worst + ((Best - Worst) * chance.NextSingle());
            // A multiple of ten.
            var score = (uint)(gold * scorePerGold / 10) * 10;
            var playedPart = 0.4 + (0.6 * chance.NextDouble());
            var timePlayed = (game.End - start) * playedPart;
            return new(role, entry, start, timePlayed, score);
        }
    }

    /// <summary>How many bots have signed up by <paramref name="now"/>.</summary>
    public int CountAt(DateTime now) => m_Runners.Count(runner => runner.Entry <= now);

    public IEnumerable<Standing> StandingsAt(DateTime now) =>
        m_Runners
            .Where(runner => runner.Start <= now)
            .Select(runner => new Standing(runner.Role, runner.ScoreAt(now), VipScore: 0));

    private sealed record Runner(tagRoleInfo Role, DateTime Entry, DateTime Start, TimeSpan Length, uint Score)
    {
        public uint ScoreAt(DateTime now)
        {
            var progress = Math.Min(1, (now - Start) / Length);
            var steps = Math.Floor(progress * Steps);
            return (uint)(Score * steps / Steps);
        }
    }
}
