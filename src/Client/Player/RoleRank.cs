using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleRank : RoleManager
{
    public void OnDayChange() { }

    /// <summary>The player's places of the week, null until they have come.</summary>
    public Dictionary<byte, tagRankWeekRankClient>? GetWeekRankInfo() => null;
}
