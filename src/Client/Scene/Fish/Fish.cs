using System.Numerics;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// One fish of a table: where it is, what it does, what it owes. It knows no node and no sound; whoever shows it reads it once a frame.
/// </summary>
public sealed class Fish : IGlobalEffect
{
    /// <summary>Where a fish waits until its path begins.</summary>
    public static readonly Vector3 FishInitPos = new(ConstValue.START_POS, 0, 0);

    /// <summary>How long it lies behind the end of its path.</summary>
    private const float FadeSeconds = 0.5f;

    /// <summary>Comes unannounced, whatever the tables say.</summary>
    private const int SilentGroup = 185;

    private readonly FishSchool m_School;
    private readonly FishOpts m_Opts = new();
    private CatchedData? m_Owed;

    public Fish(FishTank tank, ResFishData data, FishSchool school, FishPlace place, PathLinearInterpolator path, float time)
    {
        (Tank, Data, m_School, Place) = (tank, data, school, place);
        Scale = Scaling;
        SwimStart = school.ActionUnite ? 0 : tank.Chance.NextSingle();
        Gold = FishType < tank.Setting.FishDataList.Length ? tank.Setting.FishDataList[FishType].Gold : 0;
        Controller.ResetController(path, school.Speed, time, data.ClipLength[(int)FishClipType.CLIP_CHAOFENG]);
    }

    public FishTank Tank { get; }

    public ResFishData Data { get; }

    /// <summary>What the commands call it.</summary>
    public FishPlace Place { get; }

    public ushort FishID => Place.FishID;

    public byte FishType => m_School.FishIndex;

    public PathController Controller { get; } = new();

    /// <summary>Its worth for each unit of the bullet rate; 0 for a kind that nobody may aim at.</summary>
    public int Gold { get; }

    public bool IsBossFish => Gold >= Tank.Setting.BossFishRate;

    /// <summary>Its arrival is announced.</summary>
    public bool IsBossFishComming =>
        Gold >= Tank.Setting.BossFishRateShowBossComming && Place.GroupID != SilentGroup && !Tank.Setting.NotShowBossCommingGroupID.Contains(Place.GroupID);

    public bool IsShowCoinEffect => Gold >= Tank.Setting.BossFishRateShowCoinEffect;

    public bool IsHongBaoFish => Tank.Setting.HongBaoFishID.Contains(FishType);

    /// <summary>Its size as it was born, and now.</summary>
    public float Scaling => m_School.FishScaling;

    public float Scale { get; set; }

    /// <summary>How far into its swimming clip it was born, so that not all of a school beat their tails together.</summary>
    public float SwimStart { get; }

    /// <summary>Path time: below 0 it has yet to come.</summary>
    public float Time
    {
        get => Controller.Time;
        set => Controller.Time = value;
    }

    /// <summary>It has come to the end of its path and only fades.</summary>
    public bool IsDelay { get; private set; }

    public Vector3 Position { get; set; } = FishInitPos;

    /// <summary>It looks along x, its back is at y.</summary>
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>Its place among the others, in the path's space.</summary>
    public Vector3 Offset { get; set; }

    public Vector3 WorldOffset { get; set; }

    /// <summary>Its own turn, besides that of the path.</summary>
    public Quaternion OrgRot { get; set; } = Quaternion.Identity;

    /// <summary>In pixels of the virtual screen, from its lower left corner.</summary>
    public Vector2 ScreenPos => Lens.ToPixels(Lens.ToScreen(Position with { Z = Math.Max(Position.Z, 1) }));

    /// <summary>In shares of the screen.</summary>
    public Vector2 ViewPos => ScreenPos / new Vector2(Stage.Width, Stage.Height);

    public FishClipType Clip =>
        m_Opts.Clip != FishClipType.CLIP_MAX ? m_Opts.Clip :
        Controller.PathEvent.IsActiveLaugh ? FishClipType.CLIP_CHAOFENG : FishClipType.CLIP_YOUYONG;

    /// <summary>How fast it beats its fins. A dying fish no longer has a manner of its own.</summary>
    public float ActionSpeed => m_Opts.ActionSpeed * (Clip == FishClipType.CLIP_SIWANG ? 1 : m_School.ActionSpeed);

    /// <summary>What changes its look, and how much; null for its own look.</summary>
    public BlendData? Blend => m_Opts.Blend;

    public float BlendFactor => m_Opts.BlendFactor;

    public bool HasOpt => m_Opts.Any;

    /// <summary>The chest or card that it carries; null for none.</summary>
    public byte? PackageType { get; set; }

    /// <summary>An effect that marks it.</summary>
    public GlobalEffectData? ExtraData { get; set; }

    /// <summary>Who caught it, by client seat; null while it is free.</summary>
    public byte? CatchSeat { get; private set; }

    public bool Catched => CatchSeat is not null;

    /// <summary>What it drops when it is caught.</summary>
    public ushort DropReward { get; private set; }

    /// <summary>Whether its death has begun to pay. Whoever keeps the fish asks after each step.</summary>
    internal bool IsDue { get; private set; }

    /// <returns>Whether it is still there.</returns>
    public bool Update(float delta)
    {
        if (IsDelay)
            return (Controller.TimeController.Time += delta) < FadeSeconds;
        if (!m_Opts.Update(delta, this))
            return false;
        var hasMoved = Controller.Update(delta);
        if (Arrived())
            return true;
        if (hasMoved)
            TakePose();
        return true;
    }

    /// <summary>Goes on without a pose: for the time that a launch was on its way.</summary>
    public void AddElapsedTime(float delta)
    {
        Controller.AddElapsedTime(delta);
        Arrived();
    }

    public void AddOpt(IFishOpt opt) => m_Opts.Add(opt);

    /// <summary>Ends all that runs or waits, for something new. A caught fish goes its way undisturbed.</summary>
    /// <returns>False for a caught fish.</returns>
    public bool ClearOpt()
    {
        if (!Catched)
            m_Opts.Clear();
        return !Catched;
    }

    /// <summary>
    /// It belongs to a catch from now on and owes it one payout, whatever becomes of it. The caller adds the modifiers by which it dies.
    /// </summary>
    /// <returns>False if it had been caught before.</returns>
    public bool Catch(CatchedData record, ushort reward)
    {
        if (!ClearOpt())
            return false;
        (CatchSeat, DropReward, m_Owed) = (record.ClientSeat, reward, record);
        return true;
    }

    /// <summary>Ends a taunt. It will never taunt on this path again.</summary>
    public void StopLaugh(bool bEnableEvent) => Controller.PathEvent.Reset(0, bEnableEvent);

    /// <summary>Whether its body covers a point of the screen.</summary>
    public bool Covers(Vector2 scrPos)
    {
        // The outline of an ellipsoid with these half axes is the set of points p with p * inverse(M) * p = 1, M being the sum of their squares.
        var half = Data.Size * (Scale / 2 * Lens.Scale(Math.Max(Position.Z, 1)));
        var (along, up, across) = (Axis(Vector3.UnitX * half.X), Axis(Vector3.UnitY * half.Y), Axis(Vector3.UnitZ * half.Z));
        var xx = along.X * along.X + up.X * up.X + across.X * across.X;
        var yy = along.Y * along.Y + up.Y * up.Y + across.Y * across.Y;
        var xy = along.X * along.Y + up.X * up.Y + across.X * across.Y;
        var way = scrPos - ScreenPos;
        return yy * way.X * way.X - 2 * xy * way.X * way.Y + xx * way.Y * way.Y <= xx * yy - xy * xy;

        Vector3 Axis(Vector3 half) => Vector3.Transform(half, Rotation);
    }

    /// <summary>Its death shows: if it owes anything, that is due now.</summary>
    internal void PayOut() => IsDue = m_Owed is not null;

    /// <summary>Gives away what it owes; null for nothing.</summary>
    internal CatchedData? Settle()
    {
        var owed = m_Owed;
        (m_Owed, IsDue) = (null, false);
        return owed;
    }

    private bool Arrived()
    {
        if (Time < 1)
            return false;
        (IsDelay, Controller.TimeController.Time) = (true, 0);
        return true;
    }

    private void TakePose()
    {
        var path = Controller.Interpolator;
        Position = Vector3.Transform(Controller.Position + Offset, path.WorldMatrix) + WorldOffset;
        Rotation = path.WorldRotation * Controller.Rotation * OrgRot;
    }
}
