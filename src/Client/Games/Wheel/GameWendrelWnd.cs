using System.Numerics;
using Dorvane.Client.Games.Banker;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// Draws the wheel: a pointer in the middle, a ring of 24 animals around it, and a hoop of 24 coloured lights. Turns
/// the pointer and the ring to a result, and lets the winning animal come forward.
/// </summary>
public sealed class GameWendrelWnd
{
    // The wheel is seen at a slant, so circles are drawn as ellipses; Tilt is their height divided by their width. The
    // hoop of lights leans forward, so that no animal hides a light.
    private const float Tilt = 0.42f;
    private const float RideRadius = 356;
    private const float HoopWidth = 442;
    private const float HoopHeight = 232;
    private const float HoopMiddle = 48;

    /// <summary>Degrees a second below which the player can follow the pointer from light to light.</summary>
    private const float SlowSpeed = 110;

    [At("Floor")] private readonly Node m_Floor = null!;
    [At("Floor/Ring")] private readonly Node m_RingNode = null!;
    [At("Floor/Pointer")] private readonly Node m_PointerNode = null!;
    [At("Behind")] private readonly Node m_Behind = null!;
    [At("Riders")] private readonly Node m_Riders = null!;
    [At("Strings")] private readonly Node m_Strings = null!;
    [At("Spot")] private readonly Node m_Spot = null!;

    private readonly WheelSpin m_Pointer = new(gain: 80);
    private readonly WheelSpin m_Ring = new(gain: 90, most: 220);
    private readonly Lights m_Lights = new();
    private readonly float[] m_Flares = new float[WheelResult.Places];
    private readonly IReadOnlyList<byte> m_Animals;
    private readonly Stamps m_Back;
    private readonly Stamps m_Front;
    private readonly Picture[] m_Lamps;
    private readonly Picture m_Glow;
    private readonly Picture m_Tip;
    private readonly LampStrings m_LampStrings;
    private readonly Carving m_Carving;
    private readonly Confetti m_Confetti;
    private WheelResult m_Result;
    private float m_Time;

    /// <summary>The light that the pointer has passed last.</summary>
    private int m_LastPassedLight;

    /// <summary>True while the winning animal is to be in the middle, not in the ring.</summary>
    private bool m_IsCalled;
    private bool m_IsCheered;

    /// <summary>How far the winning animal has come from the ring to the middle, from 0 to 1.</summary>
    private float m_CallProgress;

    /// <summary>Seconds since the winning animal reached the middle.</summary>
    private float m_StandingSeconds;

    /// <param name="animals">The animal at each of the ring's 24 positions.</param>
    public GameWendrelWnd(Node node, IReadOnlyList<byte> animals)
    {
        Lookup.Bind(this, node);
        var gallery = node.Stage!.Gallery;
        m_Animals = animals;
        m_Floor.Scale = new(1, Tilt, 1);
        m_Back = m_Behind.Add(new Stamps());
        m_Front = m_Riders.Add(new Stamps());
        m_Lamps = [gallery.Find("Wheel/lamp_0"), gallery.Find("Wheel/lamp_1"), gallery.Find("Wheel/lamp_2")];
        m_Glow = gallery.Find("glow", new(96));
        m_Tip = gallery.Find("Wheel/tip");
        var stringSheet = m_Strings.Add(new Stamps());
        m_LampStrings = new(stringSheet, gallery);
        m_Carving = new(m_Front, gallery);
        m_Confetti = new(m_Front, gallery);
        m_Spot.Shown = false;
    }

    /// <summary>Raised for each light that the pointer passes while it turns slowly.</summary>
    public event Action? Passed;

    public bool IsTurning => m_Pointer.IsTurning || m_Ring.IsTurning;

    private float PointerYaw => -m_Pointer.Angle;

    public void Paint(ReadOnlySpan<byte> lights, bool isAtOnce) => m_Lights.Paint(lights, isAtOnce);

    /// <summary>Sets the pointer and the ring to a result at once, without turning.</summary>
    public void SetTo(WheelResult result)
    {
        m_Result = result;
        m_Pointer.Stop(-result.PointerYaw);
        m_Ring.Stop(result.RingYaw);
        m_LastPassedLight = result.Light;
    }

    /// <summary>Starts turning the pointer and the ring from the last result to the next one.</summary>
    public void BeginRotate(WheelResult result)
    {
        // A spin begins at -360 to 0 degrees and ends at 0 to 360. The pointer turns counter-clockwise, but its yaw is
        // counted clockwise.
        m_Pointer.Begin(from: -m_Result.PointerYaw, to: 360 - result.PointerYaw);
        m_Ring.Begin(from: m_Result.RingYaw - 360, to: result.RingYaw);
        m_Result = result;
    }

    /// <summary>Lets the winning animal step into the middle and bow, in a spotlight.</summary>
    /// <param name="light">Colour of the spotlight.</param>
    /// <param name="isCheered">True to let confetti fall. There is none for a player who has just lost.</param>
    public void CallForward(Colour light, bool isCheered)
    {
        m_IsCalled = true;
        m_IsCheered = isCheered;
        m_StandingSeconds = 0;
        m_Flares[m_Result.Light] = 1;
        m_Spot.Shown = true;
        foreach (var sprite in m_Spot.All<Sprite>())
            sprite.Colour = light.WithAlpha(0.6f);
        m_Spot.Stage!.Motions.Alpha(m_Spot, 0, 1, 0.5f);
    }

    /// <summary>Lets the winning animal return to the ring.</summary>
    public void SendBack()
    {
        m_IsCalled = false;
        m_Spot.Shown = false;
    }

    /// <summary>
    /// Ends the display of the last result: a wheel that still turns is set to its result at once, and the winning
    /// animal returns to the ring.
    /// </summary>
    public void Settle()
    {
        if (IsTurning)
            SetTo(m_Result);
        m_StandingSeconds = 0;
        SendBack();
    }

    public void Step(float seconds)
    {
        m_Time += seconds;
        m_Lights.Step(seconds);
        m_Pointer.Step(seconds);
        m_Ring.Step(seconds);
        // The animal takes a second to come, and a second to return.
        var callStep = m_IsCalled ? seconds : -seconds;
        m_CallProgress = Math.Clamp(m_CallProgress + callStep, 0, 1);
        // Counts on while the animal returns, so that the confetti can finish falling. Only Settle and CallForward
        // reset it to 0.
        if (m_CallProgress >= 1 || m_StandingSeconds > 0)
            m_StandingSeconds += seconds;
        FlarePassedLight();
        DimFlares(seconds);

        m_PointerNode.Turn = TurnOf(PointerYaw);
        m_RingNode.Turn = TurnOf(m_Ring.Angle);
        m_LampStrings.Step(seconds, pace: m_IsCalled ? 4 : 1);
        m_Back.Clear();
        m_Front.Clear();
        ShowLights(isBehind: true);
        ShowRiders();
        ShowLights(isBehind: false);
        ShowTip();
        if (m_CallProgress > 0)
            ShowWinner();
        if (m_StandingSeconds > 0 && m_IsCheered)
            m_Confetti.Show(m_StandingSeconds);
    }

    /// <summary>Rotation on the screen for an angle in degrees clockwise.</summary>
    private static Quaternion TurnOf(float yaw) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -yaw * MathF.PI / 180);

    /// <summary>
    /// Direction from the centre of the wheel, for an angle in degrees clockwise from the far side (which is up).
    /// </summary>
    private static Vector2 DirectionOf(float yaw)
    {
        var (sin, cos) = MathF.SinCos(yaw * MathF.PI / 180);
        return new(sin, cos);
    }

    /// <summary>
    /// Converts a number of positions clockwise from the far side, which may be negative or several turns, to an index
    /// from 0 to 23.
    /// </summary>
    private static int IndexOf(int positions)
    {
        var remainder = positions % WheelResult.Places;
        return remainder < 0 ? remainder + WheelResult.Places : remainder;
    }

    private void FlarePassedLight()
    {
        var light = IndexOf((int)MathF.Round(PointerYaw / WheelResult.Step));
        if (light == m_LastPassedLight)
            return;
        m_LastPassedLight = light;
        m_Flares[light] = 1;
        if (m_Pointer.Speed < SlowSpeed)
            Passed?.Invoke();
    }

    /// <summary>Lets the winning light pulse once the animal is called, and the others fade.</summary>
    private void DimFlares(float seconds)
    {
        for (var light = 0; light < WheelResult.Places; light++)
        {
            var isWinner = m_IsCalled && light == m_Result.Light;
            if (isWinner)
                m_Flares[light] = 0.75f + 0.25f * MathF.Sin(m_Time * 9);
            else
                m_Flares[light] = Math.Max(0, m_Flares[light] - seconds * 2.5f);
        }
    }

    /// <summary>Draws the lights on the far half of the hoop, behind the animals, or those on the near half.</summary>
    private void ShowLights(bool isBehind)
    {
        var sheet = isBehind ? m_Back : m_Front;
        for (var light = 0; light < WheelResult.Places; light++)
        {
            var direction = DirectionOf(light * WheelResult.Step);
            var isFar = direction.Y > 0.01f;
            if (isFar != isBehind)
                continue;
            var flare = m_Flares[light];
            var colour = m_Lights[light];
            var position = new Vector2(direction.X * HoopWidth, direction.Y * HoopHeight + HoopMiddle);
            // Lights at the far side are smaller.
            var perspective = 1 - 0.14f * direction.Y;
            var size = new Vector2(perspective * (38 + 12 * flare));
            var glowSize = size * (2 + 1.6f * flare);
            var glow = Signal(colour).WithAlpha(0.5f + 0.5f * flare);
            sheet.Add(new(m_Glow, position, glowSize, 0, glow, Ink.Light));
            sheet.Add(new(m_Lamps[colour], position, size, 0, Colour.White));
        }
    }

    /// <summary>
    /// Draws the pointer's tip again, just inside the hoop of lights and in front of the animals that hide the pointer.
    /// </summary>
    private void ShowTip()
    {
        const float partOfHoop = 0.89f;
        var fromCentre = DirectionOf(PointerYaw) * new Vector2(HoopWidth, HoopHeight);
        var position = fromCentre * partOfHoop + new Vector2(0, HoopMiddle);
        // The tip looks smaller at the far side than at the near one.
        var shrinkage = 10 * fromCentre.Y / HoopHeight; // from -10 at the near side to 10 at the far one
        var size = new Vector2(62 - shrinkage);
        // The tip points away from the centre; in its picture it points up.
        var angle = MathF.Atan2(-fromCentre.X, fromCentre.Y);
        m_Front.Add(new(m_Tip, position, size, angle, Colour.White));
    }

    /// <summary>The colour of a lamp's light: 0 is red, 1 yellow, anything else green.</summary>
    public static Colour Signal(int colour) =>
        colour switch
        {
            0 => new(255, 70, 50),
            1 => new(255, 196, 50),
            _ => new(70, 235, 80),
        };

    /// <summary>
    /// Draws the animals from the far side to the near one, left and right in turn, so that near animals cover far
    /// ones.
    /// </summary>
    private void ShowRiders()
    {
        // The animal that is at the far side now. If the ring has turned by some steps, this is the one that was as
        // many steps before it. IndexOf brings the number into range.
        var steps = (int)MathF.Round(m_Ring.Angle / WheelResult.Step);
        var farthest = -steps;
        var gallop = Math.Min(1, m_Ring.Speed / 90);
        for (var i = 0; i < WheelResult.Places; i++)
        {
            var distance = (i + 1) / 2;
            // 0, 1, -1, 2, -2 …
            var positionsFromFarSide = i % 2 == 0 ? -distance : distance;
            var rider = IndexOf(farthest + positionsFromFarSide);
            var direction = DirectionOf(rider * WheelResult.Step + m_Ring.Angle);
            // From 0 to 2. Each animal has its own rhythm.
            var leap = 1 + MathF.Sin(m_Time * 7 + rider * 2.4f);
            var lift = 4 + 9 * gallop * leap;
            var sway = 0.05f * MathF.Sin(m_Time * 1.7f + rider * 1.9f);
            var isAway = rider == m_Result.Animal && m_CallProgress > 0;
            m_Carving.Ride(m_Animals[rider], PlaceOnRing(direction), SizeAt(direction), lift, sway, isAway);
        }
    }

    private static Vector2 PlaceOnRing(Vector2 direction) => direction * new Vector2(RideRadius, RideRadius * Tilt);

    /// <summary>Size of an animal on the ring: those at the far side look smaller.</summary>
    private static float SizeAt(Vector2 direction) => 0.96f - 0.2f * direction.Y;

    private void ShowWinner()
    {
        const float sizeInMiddle = 2;
        var direction = DirectionOf(m_Result.PointerYaw);
        // Starts and ends slowly.
        var progress = m_CallProgress * m_CallProgress * (3 - 2 * m_CallProgress);
        var position = Vector2.Lerp(PlaceOnRing(direction), new(0, 22), progress);
        var sizeOnRing = SizeAt(direction);
        var size = sizeOnRing + (sizeInMiddle - sizeOnRing) * progress;
        // The animal comes to the middle in three hops, and sways there.
        const int hops = 3;
        var hop = 0f;
        var sway = 0f;
        if (m_CallProgress < 1)
            hop = 26 * MathF.Abs(MathF.Sin(m_CallProgress * hops * MathF.PI));
        else
            sway = 0.04f * MathF.Sin(m_Time * 4);
        // It pauses for a moment before it bows.
        const float pauseSeconds = 0.15f;
        const float bowSeconds = 1.1f;
        var bowProgress = Math.Clamp((m_StandingSeconds - pauseSeconds) / bowSeconds, 0, 1);
        var bow = MathF.Sin(bowProgress * MathF.PI);
        m_Carving.Stand(m_Animals[m_Result.Animal], position, size, hop, sway, bow);
    }
}
