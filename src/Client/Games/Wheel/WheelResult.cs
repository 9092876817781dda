namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// What a round brought: a light, to which the pointer turns, and an animal of the ring, which comes to stand there too. Both count from 0 to 23, clockwise as
/// seen from above, from the place where the pointer rests.
/// </summary>
public readonly record struct WheelResult(ushort Code)
{
    public const int Places = 24, Animals = 4;

    /// <summary>From one place to the next, in degrees.</summary>
    public const float Step = 360f / Places;

    public int Light => (Code >> 8) % Places;

    public int Animal => (Code & 0xff) % Places;

    /// <summary>Where the pointer stops, in degrees from its rest.</summary>
    public float PointerYaw => Light * Step;

    public float RingYaw => (Light - Animal + Places) % Places * Step;

    /// <summary>0 red, 1 yellow, 2 green.</summary>
    public static int ColourOf(byte light) => Math.Min(light / Animals, 2);

    /// <summary>The area that has won: a colour and an animal.</summary>
    public int Area(IReadOnlyList<byte> lights, IReadOnlyList<byte> ring) => ColourOf(lights[Light]) * Animals + ring[Animal] % Animals;
}
