using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>A player or bot in a ranking. VipScore is what his VIP level adds to his score.</summary>
internal sealed record Standing(tagRoleInfo Role, uint Score, uint VipScore)
{
    public ulong Sum => (ulong)Score + VipScore;
}
