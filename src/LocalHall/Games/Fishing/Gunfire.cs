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
    public void Fire(Sitter shooter, short degree, ushort lockedFishID)
    {
        var cost = (uint)rules.CostOf(shooter.Cannon, shooter.Rate);
        var cannon = rules.Launchers.LauncherDataList[shooter.Cannon];
        var isTooFast = shooter.ReadyAt > m_Time + MostHaste;
        var shotsInFlight = m_Shots.Count(shot => shot.Shooter == shooter);
        if (isTooFast || shotsInFlight >= MostShots)
            return;
        if (!shooter.Pay(cost))
            return;

        var interval = cannon.IntervalOf(shooter.Skills.CrazyMultiple);
        // A shot that arrives too early still counts from when the cannon would have been ready.
        var firedAt = Math.Max(shooter.ReadyAt, m_Time);
        shooter.ReadyAt = firedAt + (Tolerance * interval);
        var fullEnergy = cannon.Energy * rules.Bullets.BulletRate[shooter.Rate];
        shooter.Energy = Math.Min(shooter.Energy + (int)cost, fullEnergy);

        var bullet = CreateBullet(shooter, degree, cannon.Speed);
        var isFishThere = fish.FindFishByID(lockedFishID) is not null;
        if (isFishThere)
            bullet.LockedFishID = lockedFishID;
        var shot = new Shot(shooter, degree, bullet);
        m_Shots.Add(shot);
        tell(
            CMD_BULLET,
            new NetCmdBullet
            {
                BulletID = shot.ID,
                Degree = degree,
                LauncherType = shooter.Cannon,
                Energy = (uint)shooter.Energy,
                ReboundCount = Rebounds,
                LockFishID = bullet.LockedFishID,
                byCrazyMultiple = shooter.Skills.CrazyMultiple,
            }
        );
        Fired?.Invoke(shooter, cost);
    }

    public void Step(float seconds)
    {
        m_Time += seconds;
        Targets.Update();
        for (var i = m_Shots.Count - 1; i >= 0; i--)
        {
            var isFlying = MoveShot(m_Shots[i], seconds);
            if (!isFlying)
                m_Shots.RemoveAt(i);
        }
    }

    /// <summary>Removes the fish that a skill or laser has caught, and counts them like those of a shot.</summary>
    /// <param name="skill">Null for a laser.</param>
    /// <param name="multiple">By what the worth of each fish is multiplied.</param>
    public void TakeCatch(Sitter shooter, SkillType? skill, List<Fish> caught, int multiple, uint gold)
    {
        foreach (var target in caught)
        {
            Targets.Remove(target);
            fish.DestroyFish(target);
            // Stands for the shot that would have caught the fish.
            var bullet = new Bullet(shooter.Seat, 0, 0, default)
            {
                LauncherType = shooter.Cannon,
                RateIndex = shooter.Rate,
            };
            var shot = new Shot(shooter, degree: 0, bullet) { Multiple = multiple };
            Caught?.Invoke(shot, target);
        }
        Netted?.Invoke(shooter, skill, gold);
    }

    /// <summary>
    /// Gives a player the reward that his caught fish drops, and returns its ID; 0 if there is none. For a bot, it only
    /// draws a reward to show. To be called once for each fish, before players are told of the catch, since they see
    /// the reward fly.
    /// </summary>
    internal ushort GiveDrop(Sitter shooter, Fish caught)
    {
        if (shooter.Bot is not null)
            return rules.RewardForBot(caught.PackageType, chance);
        return Drop?.Invoke(shooter, caught) ?? 0;
    }

    public void ForgetShots(Sitter shooter) => m_Shots.RemoveAll(shot => shot.Shooter == shooter);

    private Bullet CreateBullet(Sitter shooter, short degree, float speed)
    {
        SeatPlaces.GetBulletPosAndDir(shooter.Seat, degree, out var direction, out var muzzle);
        var id = NextID(shooter.Seat);
        return new(shooter.Seat, id, degree, (muzzle, direction))
        {
            LauncherType = shooter.Cannon,
            RateIndex = shooter.Rate,
            Speed = speed,
            ReboundCount = Rebounds,
        };
    }

    /// <returns>Whether the shot flies on.</returns>
    private bool MoveShot(Shot shot, float seconds)
    {
        shot.Age += seconds;
        var steps = (int)MathF.Ceiling(seconds / MostStep);
        for (var i = 0; i < steps; i++)
        {
            var isFlying = shot.Bullet.Update(seconds / steps, fish);
            if (!isFlying)
                return false;
            // A piercing shot stays on the same fish for several steps, which count as one hit.
            var hit = Targets.FindAt(shot.Bullet.ScreenPos, shot.Bullet.LockedFishID);
            if (hit is null || hit.FishID == shot.HitFishID)
                continue;
            Hit(shot, hit);
            if (shot.Bullet.LauncherType != LauncherSetting.Piercing)
                return false;
        }
        return true;
    }

    private void Hit(Shot shot, Fish hit)
    {
        var bullet = shot.Bullet;
        // A piercing shot hits several fish, but can only catch the first.
        var canCatch = shot.HitFishID == 0 && hit.Gold > 0;
        shot.HitFishID = hit.FishID;
        if (bullet.LockedFishID == hit.FishID)
            bullet.LockedFishID = 0;

        var isCaught = false;
        if (canCatch)
            isCaught = DrawCatch(shot, hit);
        if (isCaught)
            Catch(shot, hit);
        else
            HitWithoutCatch(shot, hit);
    }

    /// <summary>Pays the shooter for a fish, tells the players, and removes it.</summary>
    private void Catch(Shot shot, Fish caught)
    {
        var shooter = shot.Shooter;
        var gold = (uint)(caught.Gold * rules.Bullets.BulletRate[shot.Bullet.RateIndex]);
        shooter.Earn(gold);

        // The drop must come before players are told of the hit: they see the reward fly.
        var drop = GiveDrop(shooter, caught);
        TellHit(shot, caught, CATCH_EVENT_CATCHED, gold, drop);

        Targets.Remove(caught);
        fish.DestroyFish(caught);
        Caught?.Invoke(shot, caught);
        // Null, since no skill was used.
        Netted?.Invoke(shooter, null, gold);
    }

    /// <summary>Tells the players that a fish was hit and not caught, and perhaps slows it down.</summary>
    private void HitWithoutCatch(Shot shot, Fish hit)
    {
        var isFreezing = IsFreezing(shot);
        var isSlowedDown = DrawSlowdown(hit, isFreezing);
        TellHit(shot, hit, isSlowedDown ? CATCH_EVENT_ATTACK : CATCH_EVENT_EFFECT);
        if (!isSlowedDown)
            return;

        // All clients do the same when they hear of the hit.
        var reduction = isFreezing ? rules.Bullets.FreezeBulletReduction : FishHits.Attacked;
        hit.AddOpt(new FishOptReduction(reduction.Speed, reduction));
    }

    private static bool IsFreezing(Shot shot) => shot.Bullet.LauncherType == LauncherSetting.Freezing;

    /// <summary>
    /// Draws whether a hit catches the fish: the more it is worth, the less often; the more the shot costs, the more
    /// often. The bullet rate doesn't matter, since it multiplies both.
    /// </summary>
    private bool DrawCatch(Shot shot, Fish hit)
    {
        if (switches.EveryHitCatches && shot.Shooter.Bot is null)
            return true;

        var cannon = rules.Launchers.LauncherDataList[shot.Bullet.LauncherType];
        var luck = chance.NextSingle();
        return luck * hit.Gold < ReturnedShare * cannon.Consume;
    }

    /// <param name="drop">The ID of the reward that the fish drops; 0 for none.</param>
    private void TellHit(Shot shot, Fish hit, FishCatchEventType effect, uint gold = 0, ushort drop = 0)
    {
        var result = new NetFishCatched
        {
            CatchEvent = (byte)effect,
            FishID = hit.FishID,
            nReward = drop,
        };
        if (IsFreezing(shot))
            tell(
                CMD_BULLET_REDUCTION,
                new NetCmdBulletReduction
                {
                    BulletID = shot.ID,
                    GoldNum = gold,
                    TotalNum = gold,
                    byCrazyMultiple = 1,
                    FishID = [result],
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
                    Fishs = [result],
                }
            );
    }

    /// <summary>
    /// Draws whether a shot slows down a fish that it hits and doesn't catch. A freezing one always does. After any
    /// other, some fish snap, which slows them down: only some kinds can, and not while another effect lasts.
    /// </summary>
    private bool DrawSlowdown(Fish hit, bool isFreezing)
    {
        if (isFreezing)
            return true;
        var canSnap = !hit.HasOpt && hit.Data.ClipLength[(int)FishClipType.CLIP_GONGJI] > 0;
        if (!canSnap)
            return false;
        return chance.Next(8) == 0;
    }

    /// <summary>The next number for a shot from this seat that none in flight has.</summary>
    private byte NextID(byte seat)
    {
        do m_LastID[seat]++;
        while (m_Shots.Exists(shot => shot.Shooter.Seat == seat && shot.Bullet.ID == m_LastID[seat]));
        return m_LastID[seat];
    }
}
