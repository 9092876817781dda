using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Runner;

/// <summary>
/// The day's ranking as one player sees it. His own best run is entered at once, before the published ranking file
/// contains it.
/// </summary>
public sealed class SkellanStandings(FishConfig config, uint me, IEnumerable<Skellan_Rank_Info> rows)
{
    /// <summary>The rank of a run or player that isn't ranked.</summary>
    public const int NoPlace = int.MaxValue;

    // Skellan_Rank_Info stores the rank in a byte.
    private const int MostRows = byte.MaxValue;

    /// <summary>All ranked players, best first.</summary>
    public IReadOnlyList<Skellan_Rank_Info> Rows { get; private set; } =
    [.. rows.OrderBy(static row => row.bIndex).Take(MostRows)];

    /// <summary>The players whose rank earns a prize.</summary>
    public IEnumerable<Skellan_Rank_Info> Rewarded => Rows.Take((int)config.m_Skellan.RankGetRewardIndex);

    private Skellan_Rank_Info? OwnRow => Rows.FirstOrDefault(row => row.dwUserID == me);

    public int GetBestRankIndex() => OwnRow is { } own ? own.bIndex + 1 : NoPlace;

    public uint GetBestRankDistance() => OwnRow?.distance ?? 0;

    public uint GetLastRnakDistance() => Rows.Count > 0 ? Rows[^1].distance : 0;

    /// <summary>
    /// The rank that a run of this distance would get, from 1, or <see cref="NoPlace"/>. It goes before an earlier run
    /// of the same distance.
    /// </summary>
    public int GetThisRankIndex(uint distance)
    {
        // bIndex counts from 0, so the rank of a row is bIndex + 1.
        foreach (var row in Rows)
            if (distance >= row.distance)
                return row.bIndex + 1;
        if (Rows.Count == 0)
            return 1;
        var isFull = Rows.Count >= config.m_Skellan.RankGetRewardIndex;
        var rankAfterLast = Rows[^1].bIndex + 2;
        return isFull ? NoPlace : rankAfterLast;
    }

    /// <summary>
    /// Inserts the player at the rank of his best run, unless he isn't in the list and the run has no rank.
    /// </summary>
    public void Enter(uint best, string name)
    {
        var own = OwnRow;
        if (own is null && GetThisRankIndex(best) == NoPlace)
            return;
        own ??= new Skellan_Rank_Info(bIndex: 0, me, name, distance: 0);
        own = own with { distance = Math.Max(own.distance, best) };
        if (own.distance == 0)
            return;

        var runs = Rows.Where(row => row.dwUserID != me).Append(own);
        // Among equal distances, the player's own run comes first.
        var ranking = runs.OrderByDescending(static row => row.distance).ThenByDescending(row => row == own);
        var rows = new List<Skellan_Rank_Info>();
        foreach (var row in ranking.Take(MostRows))
            rows.Add(row with { bIndex = (byte)rows.Count });
        Rows = rows;
    }

    public SkellanResult Judge(uint score, long pool)
    {
        var rank = GetThisRankIndex(score);
        var rankSoFar = GetBestRankIndex();
        // NoPlace is greater than all ranks, so any rank is better than none.
        var bestRank = Math.Min(rank, rankSoFar);
        var bestDistance = Math.Max(score, GetBestRankDistance());
        var prize = SkellanPrize.Of(config, bestRank, bestDistance, pool);

        const string missedListHint = "SkellanResutTips2";
        const string bestTodayHint = "SkellanResutTips3";
        const string firstRankHint = "SkellanResutTips4";
        const string behindOwnBestHint = "SkellanResutTips5";
        if (bestRank == NoPlace)
            return Result(missedListHint, (long)GetLastRnakDistance() - score);
        if (rank == 1)
            return Result(firstRankHint);
        if (rank <= rankSoFar)
            return Result(bestTodayHint);
        return Result(behindOwnBestHint, (long)GetBestRankDistance() - score);

        SkellanResult Result(string hint, long gap = 0) => new(rank, bestRank, hint, gap, prize);
    }
}
