using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// The day's best players of the whole hall, in lists by <see cref="RankType"/>. One file serves the lobby, the fish
/// pool and the boss hunt. If one of its lists has no type, the whole file is rejected.
/// </summary>
public sealed class HallRanks()
    : DailyRanks<tagRankInfo>(
        "Rank",
        "FishRanks/FishRook/Info",
        tagRankInfo.Read,
        static list => list.U8("TypeID"),
        joins: true
    )
{
    public static HallRanks Instance => RunningClient.Current.Get<HallRanks>();
}
