using System.Numerics;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// One fish of a table: its position, its running effects and the payout it owes. It knows neither nodes nor sounds;
/// <see cref="FishView"/> reads it once a frame to draw it.
/// </summary>
public sealed class Fish : IGlobalEffect
{
    /// <summary>Position of a fish until its path begins.</summary>
    public static readonly Vector3 FishInitPos = new(ConstValue.START_POS, 0, 0);

    /// <summary>Seconds that a fish stays at the end of its path before it is removed.</summary>
    private const float FadeSeconds = 0.5f;

    /// <summary>Group whose arrival is never announced, whatever the settings say.</summary>
    private const int SilentGroup = 185;

    private readonly FishSchool m_School;
    private readonly FishOpts m_Opts = new();

    /// <summary>The catch to which the fish still owes its payout; null if it owes none.</summary>
    private CatchedData? m_Owed;

    public Fish(
        FishTank tank,
        ResFishData data,
        FishSchool school,
        FishPlace place,
        PathLinearInterpolator path,
        float time
    )
    {
        Tank = tank;
        Data = data;
        m_School = school;
        Place = place;
        Scale = Scaling;
        SwimStart = school.ActionUnite ? 0 : tank.Chance.NextSingle();
        var kinds = tank.Setting.FishDataList;
        if (FishType < kinds.Length)
            Gold = kinds[FishType].Gold;
        Controller.ResetController(path, school.Speed, time, data.ClipLength[(int)FishClipType.CLIP_CHAOFENG]);
    }

    public FishTank Tank { get; }

    public ResFishData Data { get; }

    /// <summary>The fish's ID in commands, and the group and path with which it was launched.</summary>
    public FishPlace Place { get; }

    public ushort FishID => Place.FishID;

    public byte FishType => m_School.FishIndex;

    public PathController Controller { get; } = new();

    /// <summary>Payout for each unit of the bullet rate; 0 for a kind that can't be caught.</summary>
    public int Gold { get; }

    public bool IsBossFish => Gold >= Tank.Setting.BossFishRate;

    /// <summary>True if the fish's arrival is announced with a banner.</summary>
    public bool IsBossFishComming =>
        Gold >= Tank.Setting.BossFishRateShowBossComming
        && Place.GroupID != SilentGroup
        && !Tank.Setting.NotShowBossCommingGroupID.Contains(Place.GroupID);

    public bool IsShowCoinEffect => Gold >= Tank.Setting.BossFishRateShowCoinEffect;

    public bool IsHongBaoFish => Tank.Setting.HongBaoFishID.Contains(FishType);

    /// <summary>Size factor at launch; <see cref="Scale"/> is the current one.</summary>
    public float Scaling => m_School.FishScaling;

    public float Scale { get; set; }

    /// <summary>
    /// Where in its swimming clip the fish starts, as a fraction of the clip. Random, unless the whole school beats its
    /// fins in step.
    /// </summary>
    public float SwimStart { get; }

    /// <summary>
    /// Path time: 0 is the start of the path, 1 its end. Below 0 the fish isn't on the path. Once <see cref="IsDelay"/>
    /// is true, the seconds since the end.
    /// </summary>
    public float Time
    {
        get => Controller.Time;
        set => Controller.Time = value;
    }

    /// <summary>True once the fish has reached the end of its path. It is removed soon after.</summary>
    public bool IsDelay { get; private set; }

    public Vector3 Position { get; set; } = FishInitPos;

    /// <summary>Orientation: the fish looks along x, and its back points along y.</summary>
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>Position relative to the path, in the path's coordinates: keeps the fish of a school apart.</summary>
    public Vector3 Offset { get; set; }

    public Vector3 WorldOffset { get; set; }

    /// <summary>The fish's own rotation, applied on top of the path's.</summary>
    public Quaternion OrgRot { get; set; } = Quaternion.Identity;

    /// <summary>
    /// Position in window units, but measured from the screen's lower left corner instead of its middle.
    /// </summary>
    public Vector2 ScreenPos => Lens.ToCorner(Lens.ToScreen(Position with { Z = Math.Max(Position.Z, 1) }));

    /// <summary>Position as fractions of the screen's width and height.</summary>
    public Vector2 ViewPos => ScreenPos / new Vector2(Stage.Width, Stage.Height);

    /// <summary>
    /// Length in window units, as if the fish were seen from the side. Only valid for a fish in front of the camera.
    /// </summary>
    public float LengthOnScreen => Data.Size.X * Scale * Lens.Scale(Position.Z);

    public FishClipType Clip
    {
        get
        {
            if (m_Opts.Clip != FishClipType.CLIP_MAX)
                return m_Opts.Clip;

            return Controller.PathEvent.IsActiveLaugh ? FishClipType.CLIP_CHAOFENG : FishClipType.CLIP_YOUYONG;
        }
    }

    /// <summary>Speed factor of the current clip. The school's own factor doesn't apply to the dying clip.</summary>
    public float ActionSpeed => m_Opts.ActionSpeed * (Clip == FishClipType.CLIP_SIWANG ? 1 : m_School.ActionSpeed);

    /// <summary>
    /// The change of look that is shown now; null if the fish has its own look. <see cref="BlendFactor"/> is its
    /// strength.
    /// </summary>
    public BlendData? Blend => m_Opts.Blend;

    public float BlendFactor => m_Opts.BlendFactor;

    public bool HasOpt => m_Opts.Any;

    /// <summary>Type of the chest or card that the fish carries; null if it carries none.</summary>
    public byte? PackageType { get; set; }

    /// <summary>
    /// Effect that follows the fish to mark it, such as the bubble shown before a wave takes it away; null for none.
    /// </summary>
    public GlobalEffectData? ExtraData { get; set; }

    /// <summary>Client seat of the player who caught the fish; null if it hasn't been caught.</summary>
    public byte? CatchSeat { get; private set; }

    public bool Catched => CatchSeat is not null;

    /// <summary>ID of the reward that the fish drops when caught; 0 for none.</summary>
    public ushort DropReward { get; private set; }

    /// <summary>
    /// True when the fish must pay out now. <see cref="SceneFishMgr"/> checks this after each update and then calls
    /// <see cref="Settle"/>.
    /// </summary>
    internal bool IsDue { get; private set; }

    /// <returns>False when the fish must be removed.</returns>
    public bool Update(float delta)
    {
        if (IsDelay)
        {
            Controller.TimeController.Time += delta;
            return Controller.TimeController.Time < FadeSeconds;
        }

        var livesOn = m_Opts.Update(delta, this);
        if (!livesOn)
            return false;

        var hasMoved = Controller.Update(delta);
        if (TryEndPath())
            return true;
        if (hasMoved)
            UpdatePose();
        return true;
    }

    /// <summary>
    /// Moves the fish along its path without updating its position: catches up on the time that the launch command took
    /// to arrive.
    /// </summary>
    public void AddElapsedTime(float delta)
    {
        Controller.AddElapsedTime(delta);
        TryEndPath();
    }

    public void AddOpt(IFishOpt opt) => m_Opts.Add(opt);

    /// <summary>
    /// Removes all modifiers, running or delayed, so that a new effect can start. A caught fish keeps its modifiers.
    /// </summary>
    /// <returns>False if the fish has been caught.</returns>
    public bool ClearOpt()
    {
        if (!Catched)
            m_Opts.Clear();
        return !Catched;
    }

    /// <summary>
    /// Marks the fish as caught. From now on it owes <paramref name="record"/> one payout, whatever else happens to it.
    /// The caller adds the modifiers that make it die.
    /// </summary>
    /// <param name="reward">ID of the reward that the fish drops; 0 for none.</param>
    /// <returns>False if the fish had already been caught.</returns>
    public bool Catch(CatchedData record, ushort reward)
    {
        if (Catched)
            return false;
        ClearOpt();
        CatchSeat = record.ClientSeat;
        DropReward = reward;
        m_Owed = record;
        return true;
    }

    /// <summary>Ends the current taunt or stay. The fish won't taunt again on this path.</summary>
    /// <param name="bEnableEvent">False if the fish shall not stay anywhere on this path either.</param>
    public void StopLaugh(bool bEnableEvent) => Controller.PathEvent.Reset(laughTime: 0, bEnableEvent);

    /// <summary>
    /// Whether the fish's body covers a point of the screen, which is measured like <see cref="ScreenPos"/>.
    /// </summary>
    public bool Covers(Vector2 scrPos)
    {
        // The body is treated as an ellipsoid.
        var depthScale = Lens.Scale(Math.Max(Position.Z, 1));
        var half = Data.Size * (Scale / 2 * depthScale);
        var along = Axis(Vector3.UnitX * half.X);
        var up = Axis(Vector3.UnitY * half.Y);
        var across = Axis(Vector3.UnitZ * half.Z);
        var outline = new EllipsoidOutline(along, up, across);
        return outline.Contains(scrPos - ScreenPos);

        Vector3 Axis(Vector3 unturned) => Vector3.Transform(unturned, Rotation);
    }

    /// <summary>Called when the fish's death becomes visible: its payout, if it still owes one, is due now.</summary>
    internal void PayOut() => IsDue = m_Owed is not null;

    /// <summary>
    /// Returns the catch that the fish still owes a payout, and cancels the debt; null if it owes none.
    /// </summary>
    internal CatchedData? Settle()
    {
        var owed = m_Owed;
        m_Owed = null;
        IsDue = false;
        return owed;
    }

    /// <summary>Stops the fish if it has reached the end of its path. False if it hasn't.</summary>
    private bool TryEndPath()
    {
        if (Time < 1)
            return false;
        IsDelay = true;
        Controller.TimeController.Time = 0;
        return true;
    }

    private void UpdatePose()
    {
        var path = Controller.Interpolator;
        Position = Vector3.Transform(Controller.Position + Offset, path.WorldMatrix) + WorldOffset;
        Rotation = path.WorldRotation * Controller.Rotation * OrgRot;
    }
}
