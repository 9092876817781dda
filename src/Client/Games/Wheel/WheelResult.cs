namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// A round's result: the light to which the pointer turns, and the animal that the ring turns to the same position.
/// Both are indices from 0 to 23, clockwise as seen from above; 0 is at the far side of the wheel.
/// </summary>
public readonly record struct WheelResult(ushort Code)
{
    public const int Places = 24;
    public const int Animals = 4;

    /// <summary>Degrees between two neighbouring positions.</summary>
    public const float Step = 360f / Places;

    public int Light => (Code >> 8) % Places;

    public int Animal => (Code & 0xff) % Places;

    /// <summary>Where the pointer stops, in degrees clockwise from position 0.</summary>
    public float PointerYaw => Light * Step;

    /// <summary>
    /// How far the ring is turned when it stops, in degrees clockwise: the animal is then at the light's position.
    /// </summary>
    public float RingYaw
    {
        get
        {
            var positions = (Light - Animal + Places) % Places;
            return positions * Step;
        }
    }

    /// <summary>Converts a light's byte to its colour: 0 red, 1 yellow, 2 green.</summary>
    public static int ColourOf(byte light) => Math.Min(light / Animals, 2);

    /// <summary>The colour that a betting area stands for: 0 red, 1 yellow, 2 green.</summary>
    public static int ColourOfArea(int area) => area / Animals;

    /// <summary>The animal that a betting area stands for, from 0 to 3.</summary>
    public static int AnimalOfArea(int area) => area % Animals;

    /// <summary>Index of the area that has won: colour * 4 + animal.</summary>
    /// <param name="lights">The byte of each light.</param>
    /// <param name="ring">The animal at each position of the ring.</param>
    public int Area(IReadOnlyList<byte> lights, IReadOnlyList<byte> ring) =>
        ColourOf(lights[Light]) * Animals + ring[Animal] % Animals;
}
