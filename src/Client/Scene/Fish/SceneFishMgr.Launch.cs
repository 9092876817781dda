using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

/// <summary>Adds the fish that the hall launches, and describes them for players who join later.</summary>
public sealed partial class SceneFishMgr
{
    /// <param name="age">Seconds since the hall sent the command.</param>
    public void LaunchFish(NetCmdFish cmd, float age)
    {
        if (tank.Paths.GetFishGroup(cmd.GroupID) is not { } group)
            return;

        // Launch uses this ID for its fish, then moves on to the next one.
        var nextID = cmd.StartID;
        if (group.PathGroupData is { } school)
        {
            var paths = tank.Paths.GetPathGroup(school.PathGroupIndex, Inversion) ?? [];
            for (var i = 0; i < paths.Length; i++)
                Launch(school, school.PathGroupIndex, i, paths[i], time: 0, offset: default);
            return;
        }

        if (tank.Paths.GetPath(cmd.PathID, Inversion) is not { } path)
            return;
        for (var schoolIndex = 0; schoolIndex < group.GroupDataArray.Length; schoolIndex++)
        {
            var subSchool = group.GroupDataArray[schoolIndex];
            for (var fishIndex = 0; fishIndex < subSchool.PosList.Length; fishIndex++)
            {
                var position = subSchool.PosList[fishIndex];
                var time = path.GetPathTimeByDist(group.FrontPosition.X, position.X);
                var indexInGroup = (schoolIndex << 8) | fishIndex;
                Launch(subSchool, cmd.PathID, indexInGroup, path, time, OffsetOf(position));
            }
        }

        // Creates one fish. If that fails, its ID is used up all the same, since the hall has counted it.
        void Launch(
            FishSchool school,
            ushort pathGroup,
            int pathIdx,
            PathLinearInterpolator path,
            float time,
            Vector3 offset
        )
        {
            var place = new FishPlace(nextID, cmd.GroupID, pathGroup, (ushort)pathIdx);
            if (Create(school, place, path, time, offset) is { } fish)
            {
                fish.AddElapsedTime(age);
                SetFish(fish);
            }

            nextID = (ushort)((nextID + 1) % FishSetting.FISH_MAX_NUM);
        }
    }

    /// <summary>Adds a fish that the hall launched before the player joined or returned.</summary>
    /// <param name="age">Seconds since the hall sent the command.</param>
    public void LaunchFishByAsycScene(NetCmdSyncFish cmd, float age)
    {
        if (tank.Paths.GetFishGroup(cmd.GroupID) is not { } group)
            return;

        var found = FindSchoolAndPath(group, cmd);
        if (found is null)
        {
            tank.Log($"路径数量和服务器不一致,路径群:{cmd.PathGroup}, 索引:{cmd.PathIdx}");
            return;
        }

        var (school, path, offset) = found.Value;
        var place = new FishPlace(cmd.FishID, cmd.GroupID, cmd.PathGroup, cmd.PathIdx);
        if (Create(school, place, path, cmd.FishTime, offset) is not { } fish)
            return;

        FishSync.Restore(fish, cmd, age);
        SetFish(fish);
    }

    /// <summary>
    /// Describes all fish that are neither caught nor at the end of their path, for a player who joins or returns.
    /// </summary>
    public IEnumerable<NetCmdSyncFish> DescribeFish() =>
        m_FishList.Values.Where(fish => fish is { IsDelay: false, Catched: false }).Select(FishSync.Describe);

    /// <summary>
    /// Returns the school and the path of a fish that was launched before, and its distance from the path. Null if the
    /// path file doesn't have them.
    /// </summary>
    private (FishSchool School, PathLinearInterpolator Path, Vector3 Offset)? FindSchoolAndPath(
        GroupDataList group,
        NetCmdSyncFish cmd
    )
    {
        if (group.PathGroupData is { } onGroup)
        {
            // Each fish has its own path, and PathIdx is the path's index in the path group.
            var paths = tank.Paths.GetPathGroup(onGroup.PathGroupIndex, Inversion);
            var ownPath = paths?.ElementAtOrDefault(cmd.PathIdx);
            return ownPath is null ? null : (onGroup, ownPath, default);
        }

        // All fish share one path. The high byte of PathIdx is the index of the school, the low one that of the fish in
        // it.
        var schoolIndex = cmd.PathIdx >> 8;
        var fishIndex = cmd.PathIdx & 0xFF;
        var school = group.GroupDataArray.ElementAtOrDefault(schoolIndex);
        if (school is null || fishIndex >= school.PosList.Length)
            return null;

        // Here, PathGroup is the index of the shared path.
        if (tank.Paths.GetPath(cmd.PathGroup, Inversion) is not { } path)
            return null;

        var offset = OffsetOf(school.PosList[fishIndex]);
        return (school, path, offset);
    }

    /// <summary>
    /// How far beside the path a fish at this position in its school swims. The X coordinate only decides when the fish
    /// starts.
    /// </summary>
    private Vector3 OffsetOf(Vector3 position) => new(0, Inversion ? -position.Y : position.Y, position.Z);

    private Fish? Create(FishSchool school, FishPlace place, PathLinearInterpolator path, float time, Vector3 offset)
    {
        if (tank.Paths.GetFishData(school.FishIndex) is { } data)
            return new(tank, data, school, place, path, time) { Offset = offset };
        tank.Log($"不存在的鱼模型:{school.FishIndex}");
        return null;
    }

    private void SetFish(Fish fish)
    {
        if (FindFishByID(fish.FishID) is { } old)
        {
            if (!old.IsDelay)
            {
                tank.Log($"存在相同的鱼ID1:{fish.FishID}time:{old.Time}");
                return;
            }
            DestroyFish(old);
        }
        m_FishList.Add(fish.FishID, fish);
        Launched?.Invoke(fish);
    }
}
