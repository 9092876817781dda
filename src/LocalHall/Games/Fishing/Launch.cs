using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// A school or formation of fish from the path file, with what the hall must know to decide when to send it out.
/// </summary>
/// <param name="Layout">Its index in the path file.</param>
/// <param name="Paths">The paths that it can take; empty for a formation, which has its own.</param>
/// <param name="FishCount">The number of fish.</param>
/// <param name="Leader">The kind of its most valuable fish.</param>
/// <param name="Worth">What that fish is worth.</param>
/// <param name="Length">Distance from the first to the last fish, in world units; 0 for a formation.</param>
/// <param name="Reach">Distance from the middle of the school to its edge, in world units; 0 for a formation.</param>
internal sealed record Launch(
    ushort Layout,
    ushort[] Paths,
    int FishCount,
    byte Leader,
    int Worth,
    bool IsFormation,
    bool IsFromLeft,
    float Speed,
    float Length,
    float Reach
)
{
    /// <summary>
    /// All launches for a room. Kinds that the plan favours are there several times. Fish whose red packets would be
    /// empty at the room's lowest rate are left out.
    /// </summary>
    public static List<Launch> All(TableRules rules, TableInfo room, SeaPlan plan)
    {
        var all = new List<Launch>();
        foreach (var (id, group) in rules.Paths.Groups.Index())
        {
            if (Read(group, (ushort)id, rules, room) is not { } launch)
                continue;
            var times = launch.IsFormation ? 1 : plan.TimesOf(launch.Leader);
            all.AddRange(Enumerable.Repeat(launch, times));
        }
        return all;
    }

    /// <returns>Null for fish whose red packets would be empty.</returns>
    private static Launch? Read(GroupDataList group, ushort id, TableRules rules, TableInfo room)
    {
        // Null for schools that swim along one path. A formation is the only school of its group.
        var formation = group.PathGroupData;
        FishSchool[] schools = formation is not null ? [formation] : group.GroupDataArray;
        if (schools.Any(school => HasEmptyPacket(school.FishIndex)))
            return null;
        var leader = schools.MaxBy(school => WorthOf(school.FishIndex))!.FishIndex;
        if (formation is not null)
            return ReadFormation(formation, id, leader, WorthOf(leader), rules.Paths);
        return ReadSchools(group, id, leader, WorthOf(leader), rules.Paths);

        int WorthOf(byte fish) => rules.Fish.FishDataList[fish].Gold;

        bool HasEmptyPacket(byte fish) =>
            rules.Fish.HongBaoFishID.Contains(fish) && rules.MedalsOf(fish, room.MinRate) == 0;
    }

    /// <summary>Reads a formation, in which each fish has a path of its own.</summary>
    private static Launch ReadFormation(
        FishPathGroupData formation,
        ushort id,
        byte leader,
        int worth,
        FishPathFile file
    )
    {
        var paths = file.PathGroups[formation.PathGroupIndex].Normal;
        return new(
            Layout: id,
            Paths: [],
            FishCount: paths.Length,
            leader,
            worth,
            IsFormation: true,
            BeginsLeft(paths[0]),
            Speed: 0,
            Length: 0,
            Reach: 0
        );
    }

    /// <summary>Reads schools that swim together along one path.</summary>
    private static Launch ReadSchools(GroupDataList group, ushort id, byte leader, int worth, FishPathFile file)
    {
        var positions = group.GroupDataArray.SelectMany(static part => part.PosList).ToList();
        var length = positions.Max(static position => position.X) - positions.Min(static position => position.X);
        var height = positions.Max(static position => position.Y) - positions.Min(static position => position.Y);
        var longestFish = group.GroupDataArray.Max(FishLengthIn);
        var reach = (Math.Max(length, height) + longestFish) / 2;
        var firstPath = file.Paths[group.PathList[0]].Normal;
        return new(
            Layout: id,
            group.PathList,
            FishCount: positions.Count,
            leader,
            worth,
            IsFormation: false,
            BeginsLeft(firstPath),
            group.GroupDataArray[0].Speed,
            length,
            reach
        );

        float FishLengthIn(FishSchool school)
        {
            var size = file.Fish[school.FishIndex].Size;
            return size.X * school.FishScaling;
        }
    }

    private static bool BeginsLeft(PathLinearInterpolator path) => path.Samples[0].pos.X < 0;
}
