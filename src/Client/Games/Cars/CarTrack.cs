using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cars;

/// <summary>
/// The neon track round the lagoon, with a car at each position. The cars light up as the running light passes.
/// </summary>
public sealed class CarTrack
{
    /// <summary>Matches the track that is painted on the backdrop.</summary>
    private static readonly CarLap m_Lap = new(new(556, 212), 150);

    private static readonly Vector2 m_CarSize = new(76, 52);

    private const float CoolDown = 3.2f;
    private const float IdleBlink = 0.3f;
    private const float WinnerBlink = 0.5f;
    private const float DarkenSpeed = 1.8f;
    private const float BrightenSpeed = 3;
    private const int StreakStamps = 14;

    private readonly CarMove m_Move;
    private readonly IReadOnlyList<tagCarValue> m_Places;
    private readonly Stamps m_Sheet;
    private readonly Picture m_Glow;
    private readonly Picture m_Smoke;
    private readonly Picture[] m_Cars;
    private readonly Vector2[] m_Positions;

    /// <summary>How bright each position is, from 0 to 1.</summary>
    private readonly float[] m_Heat;
    private readonly Random m_Chance = new(1);

    /// <summary>Seconds until the blinking changes.</summary>
    private float m_SecondsToBlink;
    private float m_Time;

    public CarTrack(Node node, CarMove move, IReadOnlyList<tagCarValue> places)
    {
        m_Move = move;
        m_Places = places;
        m_Sheet = node.Add(new Stamps());
        var gallery = node.Stage!.Gallery;
        m_Glow = gallery.Find("glow", new(96));
        m_Smoke = gallery.Find("Glow/smoke", new(64));
        m_Cars = new Picture[RoleCar.Cars];
        for (var car = 0; car < m_Cars.Length; car++)
            m_Cars[car] = gallery.Find($"Cars/{car}");
        m_Positions = new Vector2[places.Count];
        for (var place = 0; place < places.Count; place++)
        {
            var fractionOfLap = (float)place / places.Count;
            m_Positions[place] = m_Lap.At(fractionOfLap);
        }
        m_Heat = new float[places.Count];
    }

    /// <summary>
    /// Whether the winner's position blinks while the light isn't running. If not, random positions light up.
    /// </summary>
    public bool HasWinner { get; set; }

    /// <summary>
    /// Whether the winner's blinking position is bright at this moment. Other parts of the window blink with it.
    /// </summary>
    public bool IsWinnerBright { get; private set; }

    /// <summary>Whether everything but the running light and the winner goes dark.</summary>
    public bool IsHushed { get; set; }

    /// <summary>How dark it is at this moment, 0 to 1.</summary>
    public float Hush { get; private set; }

    /// <summary>How far the cars shake before the start, in window units; 0 if they stand still.</summary>
    public float Shake { get; set; }

    /// <summary>Colour of a car's light.</summary>
    public static Colour Signal(int car) =>
        car switch
        {
            0 => new(255, 150, 200),
            1 => new(255, 120, 60),
            2 => new(255, 210, 60),
            3 => new(120, 235, 90),
            4 => new(70, 200, 255),
            5 => new(90, 120, 255),
            6 => new(220, 235, 255),
            _ => new(255, 70, 70),
        };

    public void Step(float seconds)
    {
        m_Time += seconds;
        var hushSpeed = IsHushed ? DarkenSpeed : -BrightenSpeed;
        Hush = Math.Clamp(Hush + hushSpeed * seconds, 0, 1);
        for (var place = 0; place < m_Heat.Length; place++)
            m_Heat[place] = Math.Max(0, m_Heat[place] - seconds * CoolDown);
        if (m_Move.IsMoving)
            HeatUpPassedPlaces();
        else
            Blink(seconds);

        m_Sheet.Clear();
        if (m_Move.IsMoving)
            ShowStreak();
        for (var place = 0; place < m_Positions.Length; place++)
            ShowLights(place);
        for (var place = 0; place < m_Positions.Length; place++)
            ShowCar(place);
    }

    /// <summary>Lights up the positions of the running light. The farther behind its head, the less bright.</summary>
    private void HeatUpPassedPlaces()
    {
        for (var light = 0; light < m_Move.Lights; light++)
        {
            var heat = 1 - 0.16f * light;
            HeatUp(m_Move[light], heat);
        }
    }

    private void HeatUp(int place, float heat) => m_Heat[place] = Math.Max(m_Heat[place], heat);

    private void Blink(float seconds)
    {
        m_SecondsToBlink -= seconds;
        if (m_SecondsToBlink < 0)
        {
            m_SecondsToBlink = HasWinner ? WinnerBlink : IdleBlink;
            IsWinnerBright = HasWinner && !IsWinnerBright;
            if (!HasWinner)
                HeatUp(m_Chance.Next(m_Heat.Length), 0.8f);
        }
        if (HasWinner)
            HeatUp(m_Move.EndPos, IsWinnerBright ? 1 : 0.45f);
    }

    /// <summary>A car faces right on the upper half of the track, left on the lower half.</summary>
    private bool FacesLeft(int place) => m_Positions[place].Y < 0;

    /// <summary>
    /// Draws a car's light on the asphalt: head and tail lights, its glow while it is lit, and smoke as the running
    /// light passes.
    /// </summary>
    private void ShowLights(int place)
    {
        var car = m_Positions[place];
        var heat = m_Heat[place];
        var ahead = new Vector2(FacesLeft(place) ? -1 : 1, 0);
        var wheels = new Vector2(0, 12);
        var front = car + ahead * 50 - wheels;
        var headLight = new Colour(255, 240, 190).WithAlpha(0.3f + 0.6f * heat);
        ShowGlow(front, size: new(74, 30), headLight);
        var rear = car - ahead * 36 - wheels;
        var tailLight = new Colour(255, 40, 60).WithAlpha(0.6f);
        ShowGlow(rear, size: new(26, 18), tailLight);
        if (heat <= 0)
            return;

        var glow = Signal(m_Places[place].TypeID).WithAlpha(heat);
        ShowGlow(car, size: new(190, 150), glow);
        if (!m_Move.IsMoving)
            return;

        // As the heat falls from 1 to 0, the smoke drifts away behind the car, rises, grows and fades.
        var distanceBehind = 66 - 24 * heat;
        var below = new Vector2(0, 10 * heat);
        var smoke = car - ahead * distanceBehind - below;
        var smokeSize = new Vector2(60 - 26 * heat);
        var smokeAngle = 3 * heat;
        var smokeColour = Colour.White.WithAlpha(0.5f * heat);
        m_Sheet.Add(new(m_Smoke, smoke, smokeSize, smokeAngle, smokeColour));
    }

    /// <summary>Draws a car. While it is lit, it is raised, larger and brighter.</summary>
    private void ShowCar(int place)
    {
        var heat = m_Heat[place];
        var car = m_Places[place].TypeID;
        var lift = 9 * heat * heat;
        var tremble = Shake * MathF.Sin(m_Time * 47 + place * 2);
        var position = m_Positions[place] + new Vector2(0, lift + tremble);
        var size = m_CarSize * (1 + 0.3f * heat);
        // A negative width mirrors the picture.
        if (FacesLeft(place))
            size.X = -size.X;
        var brightness = 165 - 85 * Hush;
        brightness += (255 - brightness) * heat;
        var grey = (byte)brightness;
        var blue = (byte)Math.Min(255, brightness + 40);
        var tint = new Colour(grey, grey, blue);
        m_Sheet.Add(new(m_Cars[car], position, size, 0, tint));
        if (heat > 0.5f)
        {
            var shine = Colour.White.WithAlpha((heat - 0.5f) * 0.7f);
            m_Sheet.Add(new(m_Cars[car], position, size, 0, shine, Ink.Light));
        }
    }

    /// <summary>
    /// Draws the tail of the running light on the asphalt: the faster the light, the longer its tail.
    /// </summary>
    private void ShowStreak()
    {
        var stretch = Math.Min(1, m_Move.Speed / 30);
        for (var i = 0; i < StreakStamps; i++)
        {
            var place = m_Move.ExactPos - i * 0.3f * stretch;
            var position = m_Lap.At(place / m_Positions.Length);
            var fade = 1 - (float)i / StreakStamps;
            var size = new Vector2(60 + 60 * fade);
            var colour = new Colour(150, 240, 255).WithAlpha(0.5f * fade * stretch);
            ShowGlow(position, size, colour);
        }
    }

    private void ShowGlow(Vector2 position, Vector2 size, Colour colour) =>
        m_Sheet.Add(new(m_Glow, position, size, 0, colour, Ink.Light));
}
