using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>The best of the whole hall, by <see cref="RankType"/>: one file for the lobby, the fish pool and the boss hunt. A list without a number spoils it.</summary>
public sealed class HallRanks() : DailyRanks<tagRankInfo>("Rank", "FishRanks/FishRook/Info", tagRankInfo.Read, static list => list.U8("TypeID"), joins: true)
{
    public static HallRanks Instance => RunningClient.Current.Get<HallRanks>();
}
