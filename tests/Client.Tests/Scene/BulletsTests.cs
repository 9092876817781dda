/*
 * Checks the flight of a bullet: its rebounds, its end, the pursuit of a locked fish, and the
 * place of the muzzle it starts from. The tests move a bullet by hand with Update, which returns
 * false once the bullet has ended, and hand it the fish of an Aquarium, among which it finds its
 * target. Straight provides a bullet that flies up from seat 0.
 */
using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests;

public class BulletsTests
{
    private readonly Aquarium m_Sea = new();

    /// <summary>
    /// The hall simulates the same bullet to decide what it hits. With one rebound more or less, it would hit other
    /// fish than the player sees.
    /// </summary>
    [Fact]
    public void A_corner_takes_one_rebound_and_turns_the_bullet_right_back()
    {
        var corner = new Vector3(ConstValue.NEAR_HALF_WIDTH, ConstValue.NEAR_HALF_HEIGHT, SeatPlaces.BulletDepth);
        var diagonal = Vector3.Normalize(new(1, 1, 0));
        var bullet = new Bullet(0, 1, 0, (corner - diagonal, diagonal)) { Speed = 60, ReboundCount = 2 };

        // The corner is one unit away and the step would cover six, but the bullet stops in the
        // corner with its time set back to zero. The next step flies the full six units from
        // there.
        bullet.Update(0.1f, m_Sea.Fish);
        Assert.Equal((1, 0f, corner), (bullet.ReboundCount, bullet.Time, bullet.Position));
        bullet.Update(0.1f, m_Sea.Fish);
        Near(corner - diagonal * 6, bullet.Position);
        Assert.Equal(135, bullet.Angle, 0.01f);
    }

    [Fact]
    public void Without_rebounds_it_leaves_the_screen_and_ends()
    {
        var bullet = Straight(rebounds: 0);
        // Starts at one to count the last update too, the one that returns false.
        var frames = 1;
        while (bullet.Update(0.1f, m_Sea.Fish))
            frames++;

        Assert.Equal(15, frames);
        Assert.True(bullet.Position.Y > ConstValue.NEAR_HALF_HEIGHT);
    }

    /// <summary>
    /// The reply to a shot arrives after the bullet's time is over. The bullet must not jump across the sea before it
    /// disappears.
    /// </summary>
    [Fact]
    public void A_late_answer_brings_a_bullet_that_ends_where_it_began()
    {
        var bullet = Straight(rebounds: 3);
        var start = bullet.Position;

        Assert.False(bullet.Update(2, m_Sea.Fish));
        Assert.Equal(start, bullet.Position);
    }

    [Fact]
    public void It_follows_its_fish_until_somebody_has_caught_it()
    {
        var fish = m_Sea.Launch();
        m_Sea.Step(1);
        var bullet = Straight(rebounds: 3);
        bullet.LockedFishID = fish.FishID;
        // Taken before the update, because that moves the bullet.
        var way = fish.ScreenPos - bullet.ScreenPos;

        bullet.Update(0.1f, m_Sea.Fish);
        // Zero degrees is straight up and the angle grows to the left, so a way of (-1, 1) gives
        // 45.
        Assert.Equal(MathF.Atan2(-way.X, way.Y) * 180 / MathF.PI, bullet.Angle, 0.01f);

        fish.Catch(new(), 0);
        var from = bullet.Position;
        bullet.Update(0.1f, m_Sea.Fish);
        // Without its fish the bullet points straight up again, and covers 60 * 0.1 = 6 units.
        Near(from + new Vector3(0, 6, 0), bullet.Position);
        Assert.Equal((0, 0f), (bullet.LockedFishID, bullet.Angle));
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void Cannons_stand_where_the_hall_lets_them_shoot(byte seat)
    {
        const short angle = 9000;
        SeatPlaces.GetBulletPosAndDir(seat, 0, out var ahead, out var muzzle);
        // The cannon is measured at angle 0, by its muzzle and a point SeatPlaces.Length behind
        // it. Turned by the same angle, both calculations must agree.
        var measured = new BulletPosInfo();
        measured.Init(Lens.ToScreen(muzzle), Lens.ToScreen(muzzle - ahead * SeatPlaces.Length));

        measured.GetBulletPosAndDir(angle, out var dir, out var pos);
        SeatPlaces.GetBulletPosAndDir(seat, angle, out var hallDir, out var hallPos);
        Near(hallPos, pos);
        Near(hallDir, dir);
    }

    private static Bullet Straight(byte rebounds)
    {
        SeatPlaces.GetBulletPosAndDir(0, 0, out var dir, out var muzzle);
        return new(0, 1, 0, (muzzle, dir)) { Speed = 60, ReboundCount = rebounds };
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.InRange(Vector3.Distance(expected, actual), 0, 0.01f);
}
