using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Scene.FishCatchEventType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>All shots at one table: flies them as the clients do, and decides what they catch.</summary>
public sealed class Gunfire(TableRules rules, SceneFishMgr fish, Random chance, TableSwitches switches, Action<NetCmdType, NetCmdBase> tell)
{
    /// <summary>Of the gold that hits cost, what comes back in fish. The rest is the house's.</summary>
    private const float ReturnedShare = 0.95f;

    private const byte Rebounds = 3;

    /// <summary>More than the fastest cannon ever has in flight. All have to fit into one command.</summary>
    private const int MostShots = 60;

    /// <summary>Seconds of fire that may come at once: a bad line holds shots back.</summary>
    private const float MostHaste = 10;

    /// <summary>Of the time that a cannon takes for a shot. Clients' clocks are not ours.</summary>
    private const float Tolerance = 0.8f;

    /// <summary>Longer steps would leap over small fish.</summary>
    private const float MostStep = 0.0101f;

    private readonly List<Shot> m_Shots = [];
    private readonly byte[] m_LastID = new byte[ConstValue.PLAYER_MAX_NUM];
    private double m_Time;

    public event Action<Shot, Fish>? Caught;

    /// <summary>One shot, laser or skill has caught all that it could: whose it was, which skill, if any, and the gold in all.</summary>
    public event Action<Sitter, SkillType?, uint>? Netted;

    /// <summary>What a fish drops for the player who has caught it; 0 for nothing.</summary>
    public Func<Sitter, Fish, ushort>? Drop { get; set; }

    /// <summary>Somebody has paid so much for a shot.</summary>
    public event Action<Sitter, uint>? Fired;

    public IReadOnlyList<Shot> Shots => m_Shots;

    public Targets Targets { get; } = new(fish);

    /// <summary>He pays, and everybody sees the shot. Nobody hears of one that he can't pay for, or of one too many: no cannon is faster than its kind.</summary>
    public void Fire(Sitter by, short degree, ushort lockedFishID)
    {
        var cost = (uint)rules.CostOf(by.Cannon, by.Rate);
        var cannon = rules.Launchers.LauncherDataList[by.Cannon];
        if (by.ReadyAt > m_Time + MostHaste || m_Shots.Count(shot => shot.Shooter == by) >= MostShots || !by.Pay(cost))
            return;
        by.ReadyAt = Math.Max(by.ReadyAt, m_Time) + Tolerance * (by.Skills.Crazy switch { 3 => cannon.Interval_2, 5 => cannon.Interval_5, _ => cannon.Interval });
        by.Energy = Math.Min(by.Energy + (int)cost, cannon.Energy * rules.Bullets.BulletRate[by.Rate]);

        SeatPlaces.GetBulletPosAndDir(by.Seat, degree, out var dir, out var muzzle);
        var shot = new Shot(by, degree, new Bullet(by.Seat, NextID(by.Seat), degree, (muzzle, dir))
        {
            LauncherType = by.Cannon,
            RateIndex = by.Rate,
            Speed = cannon.Speed,
            ReboundCount = Rebounds,
            LockedFishID = fish.FindFishByID(lockedFishID)?.FishID ?? 0,
        });
        m_Shots.Add(shot);
        tell(CMD_BULLET, new NetCmdBullet
        {
            BulletID = shot.ID,
            Degree = degree,
            LauncherType = by.Cannon,
            Energy = (uint)by.Energy,
            ReboundCount = Rebounds,
            LockFishID = shot.Bullet.LockedFishID,
            byCrazyMultiple = by.Skills.Crazy,
        });
        Fired?.Invoke(by, cost);
    }

    public void Step(float seconds)
    {
        m_Time += seconds;
        Targets.Look();
        for (var i = m_Shots.Count - 1; i >= 0; i--)
            if (!Fly(m_Shots[i], seconds))
                m_Shots.RemoveAt(i);
    }

    /// <summary>A skill or a laser has caught fish. They count like a shot's.</summary>
    /// <param name="skill">Null for a laser.</param>
    /// <param name="multiple">What it multiplies a fish's worth by.</param>
    public void Take(Sitter by, SkillType? skill, List<Fish> caught, int multiple, uint gold)
    {
        foreach (var one in caught)
        {
            Targets.Remove(one);
            fish.DestroyFish(one);
            Caught?.Invoke(new(by, 0, new Bullet(by.Seat, 0, 0, default) { LauncherType = by.Cannon, RateIndex = by.Rate }) { Multiple = multiple }, one);
        }
        Netted?.Invoke(by, skill, gold);
    }

    /// <summary>A reward that all see fly to him. To be asked once for each caught fish, before they hear of it.</summary>
    internal ushort DropOf(Sitter by, Fish caught) => by.Bot is null ? Drop?.Invoke(by, caught) ?? 0 : rules.InPackage(caught.PackageType, chance);

    public void Forget(Sitter shooter) => m_Shots.RemoveAll(shot => shot.Shooter == shooter);

    /// <returns>Whether it flies on.</returns>
    private bool Fly(Shot shot, float seconds)
    {
        shot.Age += seconds;
        var steps = (int)MathF.Ceiling(seconds / MostStep);
        for (var i = 0; i < steps; i++)
        {
            if (!shot.Bullet.Update(seconds / steps, fish))
                return false;
            if (Targets.At(shot.Bullet.ScreenPos, shot.Bullet.LockedFishID) is not { } hit || hit.FishID == shot.HitFishID)
                continue;
            Hit(shot, hit);
            if (shot.Bullet.LauncherType != LauncherSetting.Piercing)
                return false;
        }
        return true;
    }

    private void Hit(Shot shot, Fish hit)
    {
        var (by, bullet) = (shot.Shooter, shot.Bullet);
        var isFirst = shot.HitFishID == 0;
        shot.HitFishID = hit.FishID;
        if (bullet.LockedFishID == hit.FishID)
            bullet.LockedFishID = 0;

        var isCaught = isFirst && hit.Gold > 0 && (switches.EveryHitCatches && by.Bot is null ||
            chance.NextSingle() * hit.Gold < ReturnedShare * rules.Launchers.LauncherDataList[bullet.LauncherType].Consume);
        var gold = isCaught ? (uint)(hit.Gold * rules.Bullets.BulletRate[bullet.RateIndex]) : 0;
        by.Earn(gold);
        var isFreezing = bullet.LauncherType == LauncherSetting.Freezing;
        var effect = isCaught ? CATCH_EVENT_CATCHED : isFreezing || CanSnap(hit) && chance.Next(8) == 0 ? CATCH_EVENT_ATTACK : CATCH_EVENT_EFFECT;

        var result = new NetFishCatched[] { new() { CatchEvent = (byte)effect, FishID = hit.FishID, nReward = isCaught ? DropOf(by, hit) : (ushort)0 } };
        if (isFreezing)
            tell(CMD_BULLET_REDUCTION, new NetCmdBulletReduction { BulletID = shot.ID, GoldNum = gold, TotalNum = gold, byCrazyMultiple = 1, FishID = result });
        else
            tell(CMD_CATCHED, new NetCmdCatched { BulletID = shot.ID, GoldNum = gold, TotalNum = gold, byCrazyMultiple = 1, Fishs = result });

        if (isCaught)
        {
            Targets.Remove(hit);
            fish.DestroyFish(hit);
            Caught?.Invoke(shot, hit);
            Netted?.Invoke(by, null, gold);
        }
        // It slows down at every client, so it has to do so here.
        else if (effect == CATCH_EVENT_ATTACK)
            hit.AddOpt(isFreezing
                ? new FishOptReduction(rules.Bullets.FreezeBulletReduction.Speed, rules.Bullets.FreezeBulletReduction)
                : new FishOptReduction(FishHits.Attacked.Speed, FishHits.Attacked));
    }

    private static bool CanSnap(Fish fish) => !fish.HasOpt && fish.Data.ClipLength[(int)FishClipType.CLIP_GONGJI] > 0;

    private byte NextID(byte seat)
    {
        do
            m_LastID[seat]++;
        while (m_Shots.Exists(shot => shot.ID == (seat << 8 | m_LastID[seat])));
        return m_LastID[seat];
    }
}
