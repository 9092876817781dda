using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Scene.FishCatchEventType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>All shots at one table. Moves them as the clients do, and decides what they catch.</summary>
public sealed class Gunfire(
    TableRules rules,
    SceneFishMgr fish,
    Random chance,
    TableSwitches switches,
    Action<NetCmdType, NetCmdBase> tell
)
{
    /// <summary>
    /// The fraction of the gold paid for hits that players get back in caught fish. The house keeps the rest.
    /// </summary>
    private const float ReturnedShare = 0.95f;

    private const byte Rebounds = 3;

    /// <summary>
    /// The most shots that one player can have in flight, which is more than the fastest cannon needs. The limit lets
    /// all shots fit into one command.
    /// </summary>
    private const int MostShots = 60;

    /// <summary>How many seconds of fire may arrive at once, since a bad connection holds shots back.</summary>
    private const float MostHaste = 10;

    /// <summary>
    /// The fraction of a cannon's interval that is enough between two shots, since the clients' clocks differ from the
    /// hall's.
    /// </summary>
    private const float Tolerance = 0.8f;

    /// <summary>
    /// The longest step, in seconds, by which a shot moves at once. In a longer one it could pass over small fish.
    /// </summary>
    private const float MostStep = 0.0101f;

    private readonly List<Shot> m_Shots = [];
    private readonly byte[] m_LastID = new byte[ConstValue.PLAYER_MAX_NUM];
    private double m_Time;

    public event Action<Shot, Fish>? Caught;

    /// <summary>
    /// The whole catch of a shot, laser or skill has been counted. Arguments: who used it, which skill (null for a shot
    /// or laser), and the total gold.
    /// </summary>
    public event Action<Sitter, SkillType?, uint>? Netted;

    /// <summary>Gives a player what his caught fish drops, and returns the reward's ID; 0 if there is none.</summary>
    public Func<Sitter, Fish, ushort>? Drop { get; set; }

    /// <summary>A player or bot has paid for a shot. The number is the price.</summary>
    public event Action<Sitter, uint>? Fired;

    public IReadOnlyList<Shot> Shots => m_Shots;

    public Targets Targets { get; } = new(fish);

    /// <summary>
    /// Fires a shot, which the shooter pays and every player at the table sees. Ignored if he lacks the gold, has too
    /// many shots in flight, or fires faster than his cannon can.
    /// </summary>
    public void Fire(Sitter by, short degree, ushort lockedFishID)
    {
        var cost = (uint)rules.CostOf(by.Cannon, by.Rate);
        var cannon = rules.Launchers.LauncherDataList[by.Cannon];
        if (by.ReadyAt > m_Time + MostHaste || m_Shots.Count(shot => shot.Shooter == by) >= MostShots || !by.Pay(cost))
            return;
        by.ReadyAt =
            Math.Max(by.ReadyAt, m_Time)
            + Tolerance
                * (
                    by.Skills.Crazy switch
                    {
                        3 => cannon.Interval_2,
                        5 => cannon.Interval_5,
                        _ => cannon.Interval,
                    }
                );
        by.Energy = Math.Min(by.Energy + (int)cost, cannon.Energy * rules.Bullets.BulletRate[by.Rate]);

        SeatPlaces.GetBulletPosAndDir(by.Seat, degree, out var dir, out var muzzle);
        var shot = new Shot(
            by,
            degree,
            new Bullet(by.Seat, NextID(by.Seat), degree, (muzzle, dir))
            {
                LauncherType = by.Cannon,
                RateIndex = by.Rate,
                Speed = cannon.Speed,
                ReboundCount = Rebounds,
                LockedFishID = fish.FindFishByID(lockedFishID)?.FishID ?? 0,
            }
        );
        m_Shots.Add(shot);
        tell(
            CMD_BULLET,
            new NetCmdBullet
            {
                BulletID = shot.ID,
                Degree = degree,
                LauncherType = by.Cannon,
                Energy = (uint)by.Energy,
                ReboundCount = Rebounds,
                LockFishID = shot.Bullet.LockedFishID,
                byCrazyMultiple = by.Skills.Crazy,
            }
        );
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

    /// <summary>Removes the fish that a skill or laser has caught, and counts them like those of a shot.</summary>
    /// <param name="skill">Null for a laser.</param>
    /// <param name="multiple">By what the worth of each fish is multiplied.</param>
    public void Take(Sitter by, SkillType? skill, List<Fish> caught, int multiple, uint gold)
    {
        foreach (var one in caught)
        {
            Targets.Remove(one);
            fish.DestroyFish(one);
            Caught?.Invoke(
                new(by, 0, new Bullet(by.Seat, 0, 0, default) { LauncherType = by.Cannon, RateIndex = by.Rate })
                {
                    Multiple = multiple,
                },
                one
            );
        }
        Netted?.Invoke(by, skill, gold);
    }

    /// <summary>
    /// Gives a player the reward that his caught fish drops, and returns its ID; 0 if there is none. For a bot, it only
    /// draws a reward to show. To be called once for each fish, before players are told of the catch, since they see
    /// the reward fly.
    /// </summary>
    internal ushort DropOf(Sitter by, Fish caught) =>
        by.Bot is null ? Drop?.Invoke(by, caught) ?? 0 : rules.InPackage(caught.PackageType, chance);

    public void Forget(Sitter shooter) => m_Shots.RemoveAll(shot => shot.Shooter == shooter);

    /// <returns>Whether the shot flies on.</returns>
    private bool Fly(Shot shot, float seconds)
    {
        shot.Age += seconds;
        var steps = (int)MathF.Ceiling(seconds / MostStep);
        for (var i = 0; i < steps; i++)
        {
            if (!shot.Bullet.Update(seconds / steps, fish))
                return false;
            if (
                Targets.At(shot.Bullet.ScreenPos, shot.Bullet.LockedFishID) is not { } hit
                || hit.FishID == shot.HitFishID
            )
                continue;
            Hit(shot, hit);
            if (shot.Bullet.LauncherType != LauncherSetting.Piercing)
                return false;
        }
        return true;
    }

    private void Hit(Shot shot, Fish hit)
    {
        var by = shot.Shooter;
        var bullet = shot.Bullet;
        var isFirst = shot.HitFishID == 0;
        shot.HitFishID = hit.FishID;
        if (bullet.LockedFishID == hit.FishID)
            bullet.LockedFishID = 0;

        var isCaught =
            isFirst
            && hit.Gold > 0
            && (
                switches.EveryHitCatches && by.Bot is null
                || chance.NextSingle() * hit.Gold
                    < ReturnedShare * rules.Launchers.LauncherDataList[bullet.LauncherType].Consume
            );
        var gold = isCaught ? (uint)(hit.Gold * rules.Bullets.BulletRate[bullet.RateIndex]) : 0;
        by.Earn(gold);
        var isFreezing = bullet.LauncherType == LauncherSetting.Freezing;
        var effect =
            isCaught ? CATCH_EVENT_CATCHED
            : isFreezing || CanSnap(hit) && chance.Next(8) == 0 ? CATCH_EVENT_ATTACK
            : CATCH_EVENT_EFFECT;

        var result = new NetFishCatched[]
        {
            new()
            {
                CatchEvent = (byte)effect,
                FishID = hit.FishID,
                nReward = isCaught ? DropOf(by, hit) : (ushort)0,
            },
        };
        if (isFreezing)
            tell(
                CMD_BULLET_REDUCTION,
                new NetCmdBulletReduction
                {
                    BulletID = shot.ID,
                    GoldNum = gold,
                    TotalNum = gold,
                    byCrazyMultiple = 1,
                    FishID = result,
                }
            );
        else
            tell(
                CMD_CATCHED,
                new NetCmdCatched
                {
                    BulletID = shot.ID,
                    GoldNum = gold,
                    TotalNum = gold,
                    byCrazyMultiple = 1,
                    Fishs = result,
                }
            );

        if (isCaught)
        {
            Targets.Remove(hit);
            fish.DestroyFish(hit);
            Caught?.Invoke(shot, hit);
            Netted?.Invoke(by, null, gold);
        }
        // Slows the fish down, as all clients do when they hear of the hit.
        else if (effect == CATCH_EVENT_ATTACK)
            hit.AddOpt(
                isFreezing
                    ? new FishOptReduction(
                        rules.Bullets.FreezeBulletReduction.Speed,
                        rules.Bullets.FreezeBulletReduction
                    )
                    : new FishOptReduction(FishHits.Attacked.Speed, FishHits.Attacked)
            );
    }

    private static bool CanSnap(Fish fish) => !fish.HasOpt && fish.Data.ClipLength[(int)FishClipType.CLIP_GONGJI] > 0;

    private byte NextID(byte seat)
    {
        do m_LastID[seat]++;
        while (m_Shots.Exists(shot => shot.ID == (seat << 8 | m_LastID[seat])));
        return m_LastID[seat];
    }
}
