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

        if (SceneRuntime.BulletMgr!.GetBullet(seat, id) is not { IsValid: true } shot)
            return;

        if (isLate && hits is null)
            return;

        // Null if the bullet has already ended.
        var bullet = shot.BulletObj;
        var record = new CatchedData
        {
            ClientSeat = seat,
            Purse = PlayerRole.Instance.PurseAt(seat),
            CatchType = CatchedType.CATCHED_BULLET,
            SubType = bullet?.LauncherType ?? shot.LauncherType,
            RateIndex = bullet?.RateIndex ?? shot.RateIndex,
        };
        var chains = new CatchLithingList();
        foreach (var hit in hits ?? [])
            Hit(hit, record, isLate, isFreezing, bullet, chains);

        if (record.FishList.Count > 0 || isLate)
        {
            SceneRuntime.ComputeGoldNum(record);
            SceneRuntime.SceneLogic!.CatchFish(record);
        }
        if (isLate)
            return;

        if (bullet is not null)
        {
            bullet.GoldNum += record.GoldNum;
            SceneRuntime.EffectMgr!.PlayFishNet(bullet.Position, record.SubType, seat);
        }
        if (isFreezing || record.SubType != LauncherSetting.Piercing)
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

    private static void Hit(
        NetFishCatched hit,
        CatchedData record,
        bool isLate,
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
        if (!isLate && isPiercing && bullet!.LockedFishID == hit.FishID)
            bullet.LockedFishID = 0;

        var catchEvent = (FishCatchEventType)hit.CatchEvent;
        if (catchEvent is FishCatchEventType.CATCH_EVENT_ATTACK or FishCatchEventType.CATCH_EVENT_EFFECT)
        {
            if (!isLate && found.FishObj is Fish { Catched: false } alive)
                FishHits.Hurt(alive, catchEvent, isFreezing);
            return;
        }

        var isCatch = catchEvent
            is FishCatchEventType.CATCH_EVENT_CATCHED
                or FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING
                or FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING_MAIN;
        if (!isCatch)
            return;

        var isTaken = TryTakeFish(found, record, hit.FishID, hit.nReward, isLate);
        // The rest only shows the catch.
        if (!isTaken || isLate || found.FishObj is not Fish fish)
            return;

        FishHits.Kill(fish, catchEvent, isFreezing);
        if (catchEvent == FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING_MAIN)
            chains.AddMainFish(fish);

        var isFromOther = catchEvent == FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING;
        if (isFromOther && FishMgr.FindFishByID(hit.LightingFishID) is { } main)
            chains.AddSubFish(main, fish);
    }
}
