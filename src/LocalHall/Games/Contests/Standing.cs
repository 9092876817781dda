using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>Somebody in a contest, with what VIP adds to his score.</summary>
internal sealed record Standing(tagRoleInfo Role, uint Score, uint VipScore)
{
    public ulong Sum => (ulong)Score + VipScore;
}
