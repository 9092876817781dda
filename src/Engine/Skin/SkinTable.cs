/*
 * Looks a name up in three places, in this order: the boxes of Surfaces, the methods listed in
 * m_Others, and Marks. Has asks the same three, so a new source must be added to both Has and
 * Find.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Skin;

/// <summary>Finds the pictures that are painted by code, by name.</summary>
internal static class SkinTable
{
    /// <summary>
    /// The method gets the name too, so one method can serve both states, such as "tick" and
    /// "tick-on".
    /// </summary>
    private static readonly Dictionary<string, Func<string, Vector2, Picture>> m_Others = new()
    {
        ["title"] = Ribbon.Paint,
        ["tick"] = Switches.Tick,
        ["tick-on"] = Switches.Tick,
        ["choice"] = Switches.Choice,
        ["choice-on"] = Switches.Choice,
        ["switch"] = Switches.Switch,
        ["switch-on"] = Switches.Switch,
        ["knob"] = Switches.Knob,
        ["dot"] = Switches.Dot,
        ["solid"] = Lights.Solid,
        ["line"] = Lights.Line,
        ["frame"] = Lights.Frame,
        ["glow"] = Lights.Glow,
        ["rays"] = Lights.Rays,
        ["sea-bright"] = Sea.Paint,
        ["sea-deep"] = Sea.Paint,
    };

    public static bool Has(string name) =>
        Surfaces.Table.ContainsKey(name) || m_Others.ContainsKey(name) || Marks.Has(name);

    /// <summary>
    /// True for the boxes of <see cref="Surfaces"/>: one picture serves every width, since it is stretched sideways.
    /// </summary>
    public static bool StretchesSideways(string name) => Surfaces.Table.ContainsKey(name);

    public static Picture? Find(string name, Vector2 size)
    {
        if (Surfaces.Table.TryGetValue(name, out var surface))
        {
            // The width asked for isn't used here, since a box is stretched to it. With a height
            // of 0, "bar" gets its own 44.
            var height = size.Y > 0 ? size.Y : surface.Height;
            return surface.Paint(name, height);
        }
        return m_Others.TryGetValue(name, out var paint) ? paint(name, size) : Marks.Find(name, size);
    }
}
