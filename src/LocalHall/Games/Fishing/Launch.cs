using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>One layout of the path file, as the hall looks at it when it decides what comes next.</summary>
/// <param name="Paths">One of these; none for a layout that brings its own.</param>
/// <param name="Sum">How many fish it sends out.</param>
/// <param name="Worth">The most valuable of them.</param>
internal sealed record Launch(ushort Layout, ushort[] Paths, int Sum, int Worth, bool IsFormation, bool IsFromLeft)
{
    /// <summary>What may come in a room: no red packets that would be empty.</summary>
    public static Launch[] All(TableRules rules, TableInfo room) =>
        [.. rules.Paths.Groups.Select((group, id) => Of(group, (ushort)id, rules, room)).OfType<Launch>()];

    private static Launch? Of(GroupDataList group, ushort id, TableRules rules, TableInfo room)
    {
        FishSchool[] schools = group.PathGroupData is { } onGroup ? [onGroup] : group.GroupDataArray;
        if (schools.Any(school => rules.Fish.HongBaoFishID.Contains(school.FishIndex) && rules.MedalsOf(school.FishIndex, room.MinRate) == 0))
            return null;
        var worth = schools.Max(school => rules.Fish.FishDataList[school.FishIndex].Gold);
        if (group.PathGroupData is { } formation)
        {
            var paths = rules.Paths.PathGroups[formation.PathGroupIndex].Normal;
            return new(id, [], paths.Length, worth, true, BeginsLeft(paths[0]));
        }
        return new(id, group.PathList, group.GroupDataArray.Sum(static part => part.PosList.Length), worth, false, BeginsLeft(rules.Paths.Paths[group.PathList[0]].Normal));
    }

    private static bool BeginsLeft(PathLinearInterpolator path) => path.Samples[0].pos.X < 0;
}
