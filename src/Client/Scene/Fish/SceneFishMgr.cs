using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// The fish of one table: launches, moves and finds them. The hall decides which fish come and which are caught; this
/// class only computes their movement, both in the client, which shows them, and in the hall, which has to know their
/// positions.
/// </summary>
public sealed class SceneFishMgr(FishTank tank)
{
    private readonly Dictionary<ushort, Fish> m_FishList = [];
    private readonly List<Fish> m_BackFishList = [];
    private readonly List<Fish> m_Walk = [];

    /// <summary>
    /// The kind of each fish that left uncaught, by fish ID, since late commands may still name it; INVALID_FISH_TYPE
    /// for all other IDs.
    /// </summary>
    private readonly byte[] m_DestroyFishList =
    [
        .. Enumerable.Repeat(ConstValue.INVALID_FISH_TYPE, ushort.MaxValue + 1),
    ];

    /// <summary>A fish was added. It may still wait for its path to begin.</summary>
    public event Action<Fish>? Launched;

    /// <summary>
    /// A fish was removed for good. If it owed a payout, <see cref="Paid"/> was raised first, except on
    /// <see cref="FishEnd.Refresh"/>.
    /// </summary>
    public event Action<Fish, FishEnd>? Destroyed;

    public event Action<FishPayout>? Paid;

    /// <summary>True if the player sits on the far side of the table: all paths are then turned upside down.</summary>
    public bool Inversion { get; set; }

    public Dictionary<ushort, Fish>.ValueCollection FishList => m_FishList.Values;

    /// <summary>Fish that a wave is carrying away. Commands don't affect them any more.</summary>
    public IReadOnlyList<Fish> BackFishList => m_BackFishList;

    public int FishNum => m_FishList.Count;

    /// <param name="age">Seconds since the hall sent the command.</param>
    public void LaunchFish(NetCmdFish cmd, float age)
    {
        if (tank.Paths.GetFishGroup(cmd.GroupID) is not { } group)
            return;

        var id = cmd.StartID;
        if (group.PathGroupData is { } school)
        {
            var paths = tank.Paths.GetPathGroup(school.PathGroupIndex, Inversion) ?? [];
            for (var i = 0; i < paths.Length; i++)
                Launch(school, school.PathGroupIndex, i, paths[i], 0, default);
            return;
        }

        if (tank.Paths.GetPath(cmd.PathID, Inversion) is not { } path)
            return;
        for (var sub = 0; sub < group.GroupDataArray.Length; sub++)
        {
            var places = group.GroupDataArray[sub].PosList;
            for (var i = 0; i < places.Length; i++)
                Launch(
                    group.GroupDataArray[sub],
                    cmd.PathID,
                    sub << 8 | i,
                    path,
                    path.GetPathTimeByDist(group.FrontPosition.X, places[i].X),
                    Beside(places[i])
                );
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
            if (Create(school, new(id, cmd.GroupID, pathGroup, (ushort)pathIdx), path, time, offset) is { } fish)
            {
                fish.AddElapsedTime(age);
                SetFish(fish);
            }
            id = (ushort)((id + 1) % FishSetting.FISH_MAX_NUM);
        }
    }

    /// <summary>Adds a fish that the hall launched before the player joined or returned.</summary>
    /// <param name="age">Seconds since the hall sent the command.</param>
    public void LaunchFishByAsycScene(NetCmdSyncFish cmd, float age)
    {
        if (tank.Paths.GetFishGroup(cmd.GroupID) is not { } group)
            return;

        FishSchool? school;
        PathLinearInterpolator? path;
        var offset = Vector3.Zero;
        if (group.PathGroupData is { } onGroup)
        {
            var paths = tank.Paths.GetPathGroup(onGroup.PathGroupIndex, Inversion);
            (school, path) = (onGroup, paths?.ElementAtOrDefault(cmd.PathIdx));
        }
        else
        {
            var sub = group.GroupDataArray.ElementAtOrDefault(cmd.PathIdx >> 8);
            var number = cmd.PathIdx & 0xFF;
            (school, path) = (sub, number < sub?.PosList.Length ? tank.Paths.GetPath(cmd.PathGroup, Inversion) : null);
            if (path is not null)
                offset = Beside(sub!.PosList[number]);
        }
        if (school is null || path is null)
        {
            tank.Log($"路径数量和服务器不一致,路径群:{cmd.PathGroup}, 索引:{cmd.PathIdx}");
            return;
        }

        if (
            Create(school, new(cmd.FishID, cmd.GroupID, cmd.PathGroup, cmd.PathIdx), path, cmd.FishTime, offset)
            is not { } fish
        )
            return;
        FishSync.Bring(fish, cmd, age);
        SetFish(fish);
    }

    /// <summary>
    /// Describes all fish that are neither caught nor at the end of their path, for a player who joins or returns.
    /// </summary>
    public IEnumerable<NetCmdSyncFish> DescribeFish() =>
        m_FishList.Values.Where(fish => fish is { IsDelay: false, Catched: false }).Select(FishSync.Of);

    public void SetFishPackage(NetCmdFishPackage cmd)
    {
        if (FindFishByID(cmd.FishID) is { } fish)
            fish.PackageType = cmd.PackageType;
    }

    public void Update(float delta)
    {
        // Iterates over a copy, since event handlers may add and remove fish.
        m_Walk.Clear();
        m_Walk.AddRange(m_FishList.Values);
        foreach (var fish in m_Walk)
            if (!Step(fish, delta))
                DestroyFish(fish);

        for (var i = m_BackFishList.Count - 1; i >= 0; i--)
            if (m_BackFishList[i] is var fish && !Step(fish, delta))
            {
                m_BackFishList.RemoveAt(i);
                End(fish, FishEnd.Usual);
            }
    }

    public void DestroyFish(Fish fish)
    {
        if (FindFishByID(fish.FishID) != fish)
            return;
        m_FishList.Remove(fish.FishID);
        Remember(fish);
        End(fish, FishEnd.Usual);
    }

    /// <summary>
    /// Removes all fish. Those that a wave is carrying away stay if <paramref name="end"/> is
    /// <see cref="FishEnd.Usual"/>. On a refresh they must go, too, since they may not pay any more.
    /// </summary>
    public void ClearAllFish(FishEnd end = FishEnd.Usual)
    {
        if (end != FishEnd.Usual)
            ClearBackFishList(end);
        foreach (var fish in TakeAll())
            End(fish, end);
    }

    /// <summary>
    /// Moves all fish to <see cref="BackFishList"/>, so that new ones can be launched while a wave carries the old ones
    /// away.
    /// </summary>
    public void BackupFishList()
    {
        ClearBackFishList(FishEnd.Usual);
        m_BackFishList.AddRange(TakeAll());
    }

    public void Shutdown() => ClearAllFish(FishEnd.Shutdown);

    public Fish? FindFishByID(ushort id) => m_FishList.GetValueOrDefault(id);

    /// <summary>
    /// Finds a fish that a catch names. Of a fish that has left uncaught only the kind is returned; of an unknown one,
    /// INVALID_FISH_TYPE.
    /// </summary>
    public CatchFishData FindFish(ushort id)
    {
        if (FindFishByID(id) is { } fish)
            return new(fish.FishType, fish);
        if (m_DestroyFishList[id] == ConstValue.INVALID_FISH_TYPE)
            tank.Log($"未找到鱼ID:{id}");
        return new(m_DestroyFishList[id], null);
    }

    /// <summary>
    /// Forgets the kind of a fish that left uncaught. Called when a late catch has claimed the fish, so that no other
    /// catch can.
    /// </summary>
    public void Forget(ushort id) => m_DestroyFishList[id] = ConstValue.INVALID_FISH_TYPE;

    /// <summary>Whether a cannon can still aim at the fish.</summary>
    public static bool IsInSight(Fish fish, Vector2 scrStartPos, Vector2 viewStartPos) =>
        fish is { IsDelay: false, Catched: false }
        && Utility.IsInScreen(new(fish.ScreenPos, 0))
        && Utility.CheckLauncherAngle(fish.ScreenPos, fish.ViewPos, scrStartPos, viewStartPos);

    /// <summary>
    /// Returns the ID of the best fish for a cannon to aim at automatically: the most valuable one, or the nearest of
    /// several; 0 if there is none.
    /// </summary>
    public ushort GetFishBySortGold(Vector2 scrStartPos, Vector2 viewStartPos)
    {
        var best = (Fish?)null;
        var bestWay = 0f;
        foreach (var fish in m_FishList.Values)
        {
            // Skips fish 0: as a cannon's target, ID 0 means "no fish".
            if (
                fish.FishID == 0
                || fish.Gold == 0
                || fish.Gold < (best?.Gold ?? 0)
                || fish.Position.Z is < ConstValue.NEAR_Z or > ConstValue.FAR_Z
                || !IsInSight(fish, scrStartPos, viewStartPos)
            )
                continue;
            var way = Vector2.DistanceSquared(fish.ScreenPos, scrStartPos);
            if (fish.Gold > (best?.Gold ?? 0) || way < bestWay)
            {
                best = fish;
                bestWay = way;
            }
        }
        return best?.FishID ?? 0;
    }

    /// <returns>False if there is no such fish.</returns>
    public bool GetFishScreenPos(ushort fishID, out Vector2 screenPos)
    {
        var fish = FindFishByID(fishID);
        screenPos = fish?.ScreenPos ?? default;
        return fish is not null;
    }

    /// <summary>Returns the ID of the foremost fish at a point of the screen; 0 if there is none.</summary>
    public ushort GetFishIDByScreenPoint(Vector2 scrPos)
    {
        Fish? first = null;
        foreach (var fish in m_FishList.Values)
            if ((first is null || fish.Position.Z < first.Position.Z) && fish.Covers(scrPos))
                first = fish;
        return first?.FishID ?? 0;
    }

    private Vector3 Beside(Vector3 place) => new(0, Inversion ? -place.Y : place.Y, place.Z);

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

    private bool Step(Fish fish, float delta)
    {
        var isThere = fish.Update(delta);
        if (fish.IsDue)
            Paid?.Invoke(new(fish, fish.Settle()!, IsAtOnce: false));
        return isThere;
    }

    private Fish[] TakeAll()
    {
        Fish[] all = [.. m_FishList.Values];
        m_FishList.Clear();
        Array.ForEach(all, Remember);
        return all;
    }

    private void Remember(Fish fish) =>
        m_DestroyFishList[fish.FishID] = fish.Catched ? ConstValue.INVALID_FISH_TYPE : fish.FishType;

    private void End(Fish fish, FishEnd end)
    {
        if (fish.Settle() is { } record && end != FishEnd.Refresh)
            Paid?.Invoke(new(fish, record, IsAtOnce: true));
        Destroyed?.Invoke(fish, end);
    }

    private void ClearBackFishList(FishEnd end)
    {
        foreach (var fish in m_BackFishList)
            End(fish, end);
        m_BackFishList.Clear();
    }
}
