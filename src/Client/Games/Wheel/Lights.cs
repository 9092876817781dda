namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// The colours of the wheel's 24 lights: 0 red, 1 yellow, 2 green. New colours appear one light after the other,
/// counter-clockwise.
/// </summary>
public sealed class Lights
{
    private const float Delay = 0.05f;

    private readonly int[] m_Colours = new int[WheelResult.Places];
    private readonly Queue<(int Light, int Colour)> m_Waiting = [];

    /// <summary>Seconds until the next light may change.</summary>
    private float m_SecondsToNext;

    public int this[int light] => m_Colours[light];

    /// <param name="lights">A byte for each light, which <see cref="WheelResult.ColourOf"/> converts to its
    /// colour.</param>
    /// <param name="isAtOnce">True to change all lights at once, when the player hasn't seen the old colours.</param>
    public void Paint(ReadOnlySpan<byte> lights, bool isAtOnce)
    {
        for (var i = 0; i < lights.Length; i++)
        {
            // Light 0 first, then the others from the last one backwards.
            var light = (lights.Length - i) % lights.Length;
            var colour = WheelResult.ColourOf(lights[light]);
            m_Waiting.Enqueue((light, colour));
        }
        if (isAtOnce)
            while (m_Waiting.Count > 0)
                ChangeNextLight();
    }

    public void Step(float seconds)
    {
        if (m_Waiting.Count == 0)
            return;
        m_SecondsToNext -= seconds;
        if (m_SecondsToNext >= 0)
            return;
        m_SecondsToNext = Delay;
        ChangeNextLight();
    }

    private void ChangeNextLight()
    {
        var (light, colour) = m_Waiting.Dequeue();
        m_Colours[light] = colour;
    }
}
