using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Tables;

/// <summary>One layout of the path file, as the hall looks at it when it decides what comes next.</summary>
/// <param name="Paths">One of these; none for a layout that brings its own.</param>
/// <param name="Sum">How many fish it sends out.</param>
/// <param name="Worth">The most valuable of them.</param>
internal sealed record Launch(ushort Layout, ushort[] Paths, int Sum, int Worth, bool IsFormation, bool IsFromLeft)
{
    public static Launch[] All(FishPathFile file, FishSetting setting) => [.. file.Groups.Select((group, id) =>
    {
        if (group.PathGroupData is { } school)
        {
            var paths = file.PathGroups[school.PathGroupIndex].Normal;
            return new Launch((ushort)id, [], paths.Length, setting.FishDataList[school.FishIndex].Gold, true, BeginsLeft(paths[0]));
        }
        var worth = group.GroupDataArray.Max(part => setting.FishDataList[part.FishIndex].Gold);
        return new Launch((ushort)id, group.PathList, group.GroupDataArray.Sum(part => part.PosList.Length), worth, false, BeginsLeft(file.Paths[group.PathList[0]].Normal));
    })];

    private static bool BeginsLeft(PathLinearInterpolator path) => path.Samples[0].pos.X < 0;
}
