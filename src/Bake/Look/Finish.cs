using System.Numerics;

namespace Dorvane.Bake.Look;

/// <summary>How a flat drawing gets its shape and colours.</summary>
/// <param name="Round">How far the shape bulges.</param>
/// <param name="Inner">Depth of the creases at colour edges.</param>
/// <param name="Hue">Degrees by which the colours are shifted, for another kind of the same drawing.</param>
/// <param name="Gold">How golden the colours become, 0 to 1.</param>
public sealed record Finish(float Round = 0.16f, float Inner = 0.35f, float Hue = 0, float Gold = 0)
{
    private static readonly Vector3 m_Brightness = new(0.30f, 0.59f, 0.11f);

    private static readonly Vector3[] m_GoldSteps =
    [
        new(0.20f, 0.07f, 0.02f),
        new(0.62f, 0.29f, 0.03f),
        new(0.95f, 0.62f, 0.08f),
        new(1, 0.84f, 0.28f),
        new(1, 0.97f, 0.78f),
    ];

    // Turns colours about the grey axis, which leads from black to white.
    private readonly Matrix4x4 m_HueTurn = Matrix4x4.CreateFromAxisAngle(
        Vector3.Normalize(Vector3.One),
        Hue * MathF.PI / 180
    );

    /// <summary>
    /// Applies the hue and the gold to a colour. The hue doesn't change white, grey and black; the shade of gold
    /// depends on the colour's brightness.
    /// </summary>
    public Vector3 Dye(Vector3 colour)
    {
        if (Hue != 0)
        {
            var turned = Vector3.Transform(colour, m_HueTurn);
            colour = Vector3.Clamp(turned, Vector3.Zero, Vector3.One);
        }
        if (Gold == 0)
            return colour;

        var brightness = Math.Clamp(Vector3.Dot(colour, m_Brightness), 0, 0.999f);
        var position = brightness * (m_GoldSteps.Length - 1);
        var step = (int)position;
        var gold = Vector3.Lerp(m_GoldSteps[step], m_GoldSteps[step + 1], position - step);
        return Vector3.Lerp(colour, gold, Gold);
    }
}
