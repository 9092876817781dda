using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// A bullet in flight. It rebounds from the edges of the screen, and may follow a fish. It never hits anything by
/// itself: the hall simulates the same bullet and decides what it hits.
/// </summary>
public sealed class Bullet : IGlobalEffect
{
    /// <summary>Distance in window units from its fish within which a bullet stops turning towards it.</summary>
    public const float LOCK_FISH_RADIUS = 35;

    /// <summary>Seconds that a bullet flies after its launch, and again after each rebound.</summary>
    public const float LIFE_TIME = 1.5f;

    private readonly Vector3 m_OrgDir;
    private readonly float m_OrgAngle;
    private Vector3 m_Dir;

    /// <param name="degree">Angle of the shooter's cannon; 32767 is 90 degrees.</param>
    /// <param name="muzzle">Start position and direction. The direction has unit length.</param>
    public Bullet(byte clientSeat, byte id, short degree, (Vector3 Pos, Vector3 Dir) muzzle)
    {
        ClientSeat = clientSeat;
        ID = id;
        Position = muzzle.Pos;
        m_OrgDir = muzzle.Dir;
        m_Dir = muzzle.Dir;
        var straightAhead = SeatPlaces.IsAtBottom(clientSeat) ? 0 : 180;
        m_OrgAngle = degree * ConstValue.InvShortMaxValue * 90 + straightAhead;
        Angle = m_OrgAngle;
    }

    public byte ClientSeat { get; }

    /// <summary>The bullet's number at its seat, given by the hall.</summary>
    public byte ID { get; }

    public byte LauncherType { get; init; }

    public byte RateIndex { get; init; }

    /// <summary>The rapid-fire multiple of the shooter: 1, 3 or 5. The bullet is drawn as one, two or three.</summary>
    public byte CrazyMultiple { get; init; } = 1;

    /// <summary>World units a second.</summary>
    public float Speed { get; init; }

    public byte ReboundCount { get; set; }

    /// <summary>ID of the fish that the bullet follows; 0 for none.</summary>
    public ushort LockedFishID { get; set; }

    public Vector3 Position { get; private set; }

    /// <summary>
    /// Angle at which the bullet is drawn, in degrees: 0 points up, and positive angles are counter-clockwise.
    /// </summary>
    public float Angle { get; private set; }

    public float Time { get; private set; }

    /// <summary>Gold that the bullet has earned so far.</summary>
    public int GoldNum { get; set; }

    /// <summary>
    /// Position in window units from the lower left corner of the screen, like <see cref="Fish.ScreenPos"/>.
    /// </summary>
    public Vector2 ScreenPos => Lens.ToCorner(Lens.ToScreen(Position));

    /// <returns>False when the bullet's time is over.</returns>
    public bool Update(float delta, SceneFishMgr fish)
    {
        if (LockedFishID != 0)
        {
            var hasFish = TryFollow(fish.FindFishByID(LockedFishID));
            if (!hasFish)
                FlyOn();
        }
        Time += delta;
        if (Time >= LIFE_TIME)
            return false;
        Position += m_Dir * (delta * Speed);
        if (ReboundCount > 0)
            Rebound();
        return true;
    }

    /// <summary>Called when the bullet has lost its fish: it flies on in the direction of its shot.</summary>
    private void FlyOn()
    {
        m_Dir = m_OrgDir;
        Angle = m_OrgAngle;
        LockedFishID = 0;
    }

    /// <summary>Turns the bullet towards its fish. False if the fish is gone or has been caught.</summary>
    private bool TryFollow(Fish? fish)
    {
        if (fish is null or { IsDelay: true } or { Catched: true })
            return false;

        var toFish = fish.ScreenPos - ScreenPos;
        if (toFish.Length() > LOCK_FISH_RADIUS)
            SetDirection(new(Vector2.Normalize(toFish), 0));
        return true;
    }

    private void Rebound()
    {
        var leftTop = Utility.NearLeftTopPoint;
        var rightBottom = Utility.NearRightBottomPoint;
        var inside = new Vector3(
            Math.Clamp(Position.X, leftTop.X, rightBottom.X),
            Math.Clamp(Position.Y, rightBottom.Y, leftTop.Y),
            Position.Z
        );
        if (inside == Position)
            return;

        var x = inside.X == Position.X ? m_Dir.X : -m_Dir.X;
        var y = inside.Y == Position.Y ? m_Dir.Y : -m_Dir.Y;
        SetDirection(new(x, y, 0));
        Position = inside;
        Time = 0;
        ReboundCount--;
    }

    private void SetDirection(Vector3 dir)
    {
        m_Dir = dir;
        Angle = MathF.Atan2(-dir.X, dir.Y) * 180 / MathF.PI;
    }
}
