using System.Numerics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// The fish of one table: launches, moves and finds them. The hall decides which fish come and which are caught; this
/// class only computes their movement, both in the client, which shows them, and in the hall, which has to know their
/// positions.
/// </summary>
public sealed partial class SceneFishMgr(FishTank tank)
{
    private readonly Dictionary<ushort, Fish> m_FishList = [];
    private readonly List<Fish> m_BackFishList = [];
    private readonly List<Fish> m_FishToUpdate = [];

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

    public void SetFishPackage(NetCmdFishPackage cmd)
    {
        if (FindFishByID(cmd.FishID) is { } fish)
            fish.PackageType = cmd.PackageType;
    }

    public void Update(float delta)
    {
        // Iterates over a copy, since event handlers may add and remove fish.
        m_FishToUpdate.Clear();
        m_FishToUpdate.AddRange(m_FishList.Values);
        foreach (var fish in m_FishToUpdate)
        {
            var isThere = UpdateAndPay(fish, delta);
            if (!isThere)
                DestroyFish(fish);
        }

        for (var i = m_BackFishList.Count - 1; i >= 0; i--)
        {
            var fish = m_BackFishList[i];
            var isThere = UpdateAndPay(fish, delta);
            if (isThere)
                continue;

            m_BackFishList.RemoveAt(i);
            End(fish, FishEnd.Usual);
        }
    }

    public void DestroyFish(Fish fish)
    {
        if (FindFishByID(fish.FishID) != fish)
            return;
        m_FishList.Remove(fish.FishID);
        RememberKind(fish);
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
        foreach (var fish in RemoveAll())
            End(fish, end);
    }

    /// <summary>
    /// Moves all fish to <see cref="BackFishList"/>, so that new ones can be launched while a wave carries the old ones
    /// away.
    /// </summary>
    public void BackupFishList()
    {
        ClearBackFishList(FishEnd.Usual);
        m_BackFishList.AddRange(RemoveAll());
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
        Fish? best = null;
        var bestGold = 0;
        var bestDistance = 0f;
        foreach (var fish in m_FishList.Values)
        {
            // Skips fish 0: as a cannon's target, ID 0 means "no fish".
            if (fish.FishID == 0 || fish.Gold == 0 || fish.Gold < bestGold)
                continue;

            if (fish.Position.Z is < ConstValue.NEAR_Z or > ConstValue.FAR_Z)
                continue;

            if (!IsInSight(fish, scrStartPos, viewStartPos))
                continue;

            var distance = Vector2.DistanceSquared(fish.ScreenPos, scrStartPos);
            var isNearer = fish.Gold == bestGold && distance < bestDistance;
            if (fish.Gold > bestGold || isNearer)
            {
                best = fish;
                bestGold = fish.Gold;
                bestDistance = distance;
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
        {
            var isInFront = first is null || fish.Position.Z < first.Position.Z;
            if (isInFront && fish.Covers(scrPos))
                first = fish;
        }

        return first?.FishID ?? 0;
    }

    /// <returns>False when the fish must be removed.</returns>
    private bool UpdateAndPay(Fish fish, float delta)
    {
        var isThere = fish.Update(delta);
        if (fish.IsDue && Paid is { } pay)
        {
            var record = fish.Settle()!;
            pay(new(fish, record, IsAtOnce: false));
        }

        return isThere;
    }

    private Fish[] RemoveAll()
    {
        Fish[] all = [.. m_FishList.Values];
        m_FishList.Clear();
        Array.ForEach(all, RememberKind);
        return all;
    }

    private void RememberKind(Fish fish) =>
        m_DestroyFishList[fish.FishID] = fish.Catched ? ConstValue.INVALID_FISH_TYPE : fish.FishType;

    /// <summary>Pays what a removed fish still owes, unless on a refresh, and reports that it has gone.</summary>
    private void End(Fish fish, FishEnd end)
    {
        var record = fish.Settle();
        if (record is not null && end != FishEnd.Refresh)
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
