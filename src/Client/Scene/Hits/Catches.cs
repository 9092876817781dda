using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Handles hits and catches that the hall reports. Every caught fish owes its catch one payout, whatever else happens
/// to the fish.
/// </summary>
internal static class Catches
{
    private static SceneFishMgr FishMgr => SceneRuntime.FishMgr!;

    /// <summary>
    /// Handles the hit of a bullet: hurts or kills the fish that the hall names, and removes the bullet, unless it is a
    /// piercing one that doesn't freeze.
    /// </summary>
    /// <param name="isLate">True if the command arrived too late to show the hit: then only its catches count.</param>
    public static void Add(ushort bulletID, NetFishCatched[]? hits, bool isLate, bool isFreezing)
    {
        SceneRuntime.BuuletIDToSeat(bulletID, out var seat, out var id);
        if (SceneRuntime.PlayerMgr!.GetPlayer(seat) is null)
            return;

        var shot = SceneRuntime.BulletMgr!.GetBullet(seat, id);
        if (!shot.IsValid)
            return;

        if (isLate)
        {
            if (hits is not null)
                CountLate(hits, NewRecord(seat, shot));
            return;
        }

        var record = NewRecord(seat, shot);
        var bullet = shot.BulletObj; // null if it has already ended
        var chains = new CatchLithingList();
        foreach (var hit in hits ?? [])
            Hit(hit, record, isFreezing, bullet, chains);

        if (record.FishList.Count > 0)
            CountGold(record);
        if (bullet is not null)
        {
            bullet.GoldNum += record.GoldNum;
            SceneRuntime.EffectMgr!.PlayFishNet(bullet.Position, record.SubType, seat);
        }
        var fliesOn = record.SubType == LauncherSetting.Piercing && !isFreezing;
        if (!fliesOn)
            SceneRuntime.BulletMgr.RemoveBullet(seat, id);
        ProcessLightingData(chains);
    }

    /// <summary>Adds a fish to a catch. If its death can't be shown any more, its gold is credited at once.</summary>
    /// <returns>False for a fish that belongs to another catch already.</returns>
    public static bool TryTakeFish(CatchFishData found, CatchedData record, ushort fishID, ushort reward, bool isLate)
    {
        if (found.FishObj is Fish fish)
        {
            if (!fish.Catch(record, reward))
                return false;

            // A fish that is removed before its death was shown pays at once.
            if (isLate)
                FishMgr.DestroyFish(fish);
        }
        else
        {
            // The fish has already left the sea.
            FishMgr.Forget(fishID);
            SceneGoldEffect.Credit(record, record.GoldOf(found.FishType));
        }

        record.FishList.Add(found);
        return true;
    }

    /// <summary>
    /// Adds lightning that has jumped from one fish to another. Nothing will be shown if the first one has already left
    /// the sea.
    /// </summary>
    public static void AddJump(CatchLithingList chains, ushort fromFishID, Fish toFish)
    {
        if (FishMgr.FindFishByID(fromFishID) is { } fromFish)
            chains.AddSubFish(fromFish, toFish);
    }

    /// <summary>Computes the gold of a catch, and passes the catch on to the table.</summary>
    public static void CountGold(CatchedData record)
    {
        SceneRuntime.ComputeGoldNum(record);
        SceneRuntime.SceneLogic!.CatchFish(record);
    }

    /// <summary>Shows lightning that jumps from fish to fish.</summary>
    public static void ProcessLightingData(CatchLithingList chains)
    {
        foreach (var (main, others) in chains.LithingList)
        {
            var from = Lens.ToScreen(main.Position);
            SceneRuntime.EffectMgr!.Sparks!.LightningHead(from);
            foreach (var fish in others)
                SceneRuntime.EffectMgr.Sparks.Lightning(from, Lens.ToScreen(fish.Position));
        }
    }

    /// <summary>Returns the record of a bullet's catch, still without fish.</summary>
    private static CatchedData NewRecord(byte clientSeat, CatchBulletData shot) =>
        new()
        {
            ClientSeat = clientSeat,
            Purse = PlayerRole.Instance.PurseAt(clientSeat),
            CatchType = CatchedType.CATCHED_BULLET,
            SubType = shot.BulletObj?.LauncherType ?? shot.LauncherType,
            RateIndex = shot.BulletObj?.RateIndex ?? shot.RateIndex,
        };

    /// <summary>Counts the catches among hits that can't be shown any more.</summary>
    private static void CountLate(NetFishCatched[] hits, CatchedData record)
    {
        foreach (var hit in hits)
        {
            var found = FishMgr.FindFish(hit.FishID);
            if (found.IsValidFishType && IsCatch((FishCatchEventType)hit.CatchEvent))
                TryTakeFish(found, record, hit.FishID, hit.nReward, isLate: true);
        }

        // Also without any fish: this plays the sound of the hit, and finishes the tutorial step about shooting.
        CountGold(record);
    }

    private static bool IsCatch(FishCatchEventType catchEvent) =>
        catchEvent
            is FishCatchEventType.CATCH_EVENT_CATCHED
                or FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING
                or FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING_MAIN;

    /// <summary>Hurts or kills one fish that a bullet has hit.</summary>
    /// <param name="bullet">Null if the bullet has already ended.</param>
    private static void Hit(
        NetFishCatched hit,
        CatchedData record,
        bool isFreezing,
        Bullet? bullet,
        CatchLithingList chains
    )
    {
        var found = FishMgr.FindFish(hit.FishID);
        if (!found.IsValidFishType)
            return;

        // A piercing bullet flies on, and stops following the fish that it has hit.
        var isPiercing = !isFreezing && bullet?.LauncherType == LauncherSetting.Piercing;
        if (isPiercing && bullet!.LockedFishID == hit.FishID)
            bullet.LockedFishID = 0;

        var catchEvent = (FishCatchEventType)hit.CatchEvent;
        if (catchEvent is FishCatchEventType.CATCH_EVENT_ATTACK or FishCatchEventType.CATCH_EVENT_EFFECT)
        {
            if (found.FishObj is Fish { Catched: false } alive)
                FishHits.Hurt(alive, catchEvent, isFreezing);
            return;
        }

        if (!IsCatch(catchEvent))
            return;

        var isTaken = TryTakeFish(found, record, hit.FishID, hit.nReward, isLate: false);
        if (!isTaken || found.FishObj is not Fish fish)
            return;

        // The fish is still in the sea, and the rest only shows its death.
        FishHits.Kill(fish, catchEvent, isFreezing);
        if (catchEvent == FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING_MAIN)
            chains.AddMainFish(fish);

        var isFromOther = catchEvent == FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING;
        if (isFromOther)
            AddJump(chains, hit.LightingFishID, fish);
    }
}
