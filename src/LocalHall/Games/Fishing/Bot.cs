using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Plays like a player: picks a fish, shoots at it until it is caught or his patience ends, and now and then changes
/// his cannon or rate.
/// </summary>
public sealed class Bot(FishTable table, TableRules rules, Random chance)
{
    /// <summary>The most degrees by which the bot misses its aim.</summary>
    private const float MostErrorDegrees = 3;

    private float m_SecondsToStay = chance.Next(150, 900);
    private float m_SecondsToWhim = chance.Next(10, 50);
    private float m_SecondsOfRest;
    private float m_SecondsOfPatience;
    private float m_SecondsToShot;
    private Fish? m_Target;

    /// <summary>Where the target was when the bot last looked at it, to measure its speed.</summary>
    private Vector2 m_TargetPosition;

    /// <returns>False if the bot leaves the table, because its time is over or its gold is gone.</returns>
    public bool Play(Sitter self, float seconds)
    {
        m_SecondsToStay -= seconds;
        if (m_SecondsToStay < 0)
            return false;
        if (!CanPayShot(self))
        {
            // Tries to go on with cheaper shots. The first cannon is the cheapest.
            table.ChangeCannon(self, cannon: 0);
            table.ChangeRate(self, self.Rate - 1);
            return CanPayShot(self);
        }

        m_SecondsToWhim -= seconds;
        if (m_SecondsToWhim < 0)
            FollowWhim(self);

        m_SecondsToShot -= seconds;
        m_SecondsOfRest -= seconds;
        if (m_SecondsOfRest > 0 || table.Sea.IsSwept)
            return true;

        m_SecondsOfPatience -= seconds;
        var hasPatience = m_SecondsOfPatience >= 0;
        if (hasPatience && m_Target is not null && CanBeHit(m_Target))
            Follow(self, m_Target, seconds);
        else
            ChangeTarget(self);
        return true;
    }

    /// <summary>Measures how fast the target swims, and shoots at it as soon as the cannon is ready.</summary>
    private void Follow(Sitter self, Fish target, float seconds)
    {
        var position = PositionOf(target);
        var velocity = (position - m_TargetPosition) / seconds;
        m_TargetPosition = position;
        if (m_SecondsToShot <= 0)
            Shoot(self, target, velocity);
    }

    /// <summary>Chooses another target, and rests for a moment before it shoots at that.</summary>
    private void ChangeTarget(Sitter self)
    {
        m_Target = ChooseTarget(self);
        if (m_Target is not null)
            m_TargetPosition = PositionOf(m_Target);
        m_SecondsOfPatience = 2 + (6 * chance.NextSingle());
        m_SecondsOfRest = 0.15f + chance.NextSingle();
    }

    private bool CanPayShot(Sitter self) => self.Gold >= rules.CostOf(self.Cannon, self.Rate);

    /// <summary>Shoots at the target, whose position is <see cref="m_TargetPosition"/>.</summary>
    private void Shoot(Sitter self, Fish target, Vector2 velocity)
    {
        var cannon = rules.Launchers.LauncherDataList[self.Cannon];
        var slowness = 1 + (0.2f * chance.NextSingle());
        m_SecondsToShot = cannon.IntervalOf(self.Skills.CrazyMultiple) * slowness;

        // Aims at the point that the fish will have reached when the bullet arrives. The first speed measured for a new
        // target is too high, since the bot has rested in between: it is ignored.
        var center = SeatPlaces.Center(self.Seat).AsVector2();
        // The bullet starts at the muzzle. SeatPlaces.Length is the distance from the cannon's center to it.
        var distance = Vector2.Distance(m_TargetPosition, center) - SeatPlaces.Length;
        var meetingPoint = m_TargetPosition;
        var isPlausible = velocity.Length() < cannon.Speed;
        if (isPlausible)
        {
            // The fish swims on while the bullet flies, which takes distance / Speed seconds.
            var fishMovement = velocity * distance / cannon.Speed;
            meetingPoint += fishMovement;
        }

        // The sum of two random numbers makes small errors more frequent than large ones.
        var error = MostErrorDegrees * (chance.NextSingle() + chance.NextSingle() - 1);
        var angle = AngleTo(self.Seat, meetingPoint - center) + error;
        var degree = Aim.ToWire(Math.Clamp(angle, -Aim.Limit, Aim.Limit));
        var lockedFishID = self.Skills.IsLocking ? target.FishID : (ushort)0;
        table.Gunfire.Fire(self, degree, lockedFishID);
    }

    private bool CanBeHit(Fish fish) =>
        table.Sea.Fish.FindFishByID(fish.FishID) == fish && IsWellInside(fish.ScreenPos);

    /// <summary>
    /// Where a bullet meets the fish: the fish's position, projected to the depth at which bullets fly.
    /// </summary>
    private static Vector2 PositionOf(Fish fish) =>
        new Vector2(fish.Position.X, fish.Position.Y) * (SeatPlaces.BulletDepth / fish.Position.Z);

    /// <summary>The angle in degrees to which the cannon of a seat must turn to shoot in a direction.</summary>
    internal static float AngleTo(byte seat, Vector2 direction)
    {
        var ahead = SeatPlaces.IsAtBottom(seat) ? direction : -direction;
        return MathF.Atan2(-ahead.X, ahead.Y) * 180 / MathF.PI;
    }

    /// <summary>Whether a point is on the screen, and not too near to its edge.</summary>
    private static bool IsWellInside(Vector2 screenPosition) =>
        screenPosition.X is > 30 and < Stage.Width - 30 && screenPosition.Y is > 30 and < Stage.Height - 30;

    /// <summary>
    /// Picks a target at random, but rather a valuable fish and a near one, which is easier to hit. Null if none is
    /// within reach.
    /// </summary>
    private Fish? ChooseTarget(Sitter self)
    {
        var center = SeatPlaces.Center(self.Seat).AsVector2();
        Fish? best = null;
        var most = 0f;
        foreach (var (fish, screenPosition, _) in table.Gunfire.Targets.InSight)
        {
            // Aims at the point where a bullet would meet the fish; screenPosition is only where players see it.
            var direction = PositionOf(fish) - center;
            var worth = MathF.Pow(fish.Gold, 0.6f);
            var effort = 1 + (direction.Length() / 20);
            var appeal = worth * chance.NextSingle() / effort;
            var canAimAt = MathF.Abs(AngleTo(self.Seat, direction)) < Aim.Limit;
            if (!canAimAt || !IsWellInside(screenPosition))
                continue;

            if (appeal > most)
            {
                best = fish;
                most = appeal;
            }
        }
        return best;
    }

    private void FollowWhim(Sitter self)
    {
        m_SecondsToWhim = chance.Next(15, 70);
        var wantsCannon = chance.Next(3) == 0;
        if (wantsCannon)
        {
            var cannon = chance.Next(rules.Launchers.LauncherDataList.Length);
            table.ChangeCannon(self, (byte)cannon);
            return;
        }
        var wantsHigherRate = chance.Next(2) == 0;
        var change = wantsHigherRate ? 1 : -1;
        table.ChangeRate(self, self.Rate + change);
    }
}
