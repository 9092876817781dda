/*
 * Builds a dictionary of Surface records once, which SkinTable searches by name; nothing is
 * painted before a record's Paint is called. Make first lists boxes by hand, some of them derived
 * from a plain template, then adds five entries for each tone: a button in three states and a card
 * in two. The states differ from their base only in colours and, for buttons, gloss. Lighten,
 * Darken and Mix compute those colours, so a new tone needs just one row in m_Tones.
 */
namespace Dorvane.Engine.Skin;

/// <summary>The styles of all painted boxes, by name: windows, panels, rows, buttons and cards.</summary>
internal static class Surfaces
{
    /// <summary>
    /// Both mixing colours are opaque (alpha ff), so mixing them into an opaque colour leaves it
    /// opaque, while a translucent one would become less translucent.
    /// </summary>
    private const uint White = 0xffffffff;
    private const uint Dark = 0xff000a20;

    /// <summary>
    /// Gradients of buttons and cards. Usually, blue is neutral, green means yes, orange is a window's main action, red
    /// is for leaving, purple is for rare things, and black is for bets on black cards.
    /// </summary>
    private static readonly (string Name, uint Top, uint Bottom)[] m_Tones =
    [
        ("blue", 0xff62b6ff, 0xff1c5cc0),
        ("green", 0xffa4e850, 0xff2a8c12),
        ("orange", 0xffffbc50, 0xffe26206),
        ("red", 0xffff8c78, 0xffc01e1e),
        ("purple", 0xffbe94ff, 0xff5a26aa),
        ("teal", 0xff74e4d6, 0xff128a92),
        ("black", 0xff6c768c, 0xff10141c),
    ];

    /// <summary>
    /// Static fields are initialised from top to bottom, and Make loops over m_Tones, so this must
    /// stay below it: further up, m_Tones would still be null and the loop would throw. SkinTable
    /// looks here first, so a name added here hides the same name in its own list and makes
    /// StretchesSideways true for it.
    /// </summary>
    public static readonly Dictionary<string, Surface> Table = Make();

    private static Dictionary<string, Surface> Make()
    {
        // Template for boxes without rim and shadow. Its two colours are fully transparent, so
        // each entry derived from it has to set Top and Bottom. It has no gloss either, unless the
        // entry sets some.
        Surface bare = new(0, 0) { Rim = Rim.None, HasShadow = false, Gloss = 0 };
        // What an entry leaves out comes from Surface's defaults, such as a gold rim and a height
        // of 48, or from the template. A radius of 40 makes a pill at these heights, because
        // Surface limits it to half the height: 22 for "bar", which is 44 high. Colours whose
        // first byte is below ff let the background show through.
        var surfaces = new Dictionary<string, Surface>
        {
            // Windows, and the panels and bars in them.
            ["board"] = new(0xff2c78cf, 0xff0f2f6e) { Radius = 24, RimWidth = 6, Gloss = 0.22f, Height = 400 },
            ["plate"] = bare with { Top = 0xa8061a40, Bottom = 0x900d2c5c, Radius = 12, IsSunken = true, Height = 200 },
            ["bar"] = new(0xff4a74b4, 0xff0b2250) { Radius = 40, RimWidth = 3, Gloss = 0.3f, Height = 44 },
            ["felt"] = new(0xff1c7a56, 0xff06382a) { Radius = 24, RimWidth = 6, Gloss = 0.12f, Height = 400 },
            ["wood"] = new(0xff8a4a26, 0xff3c1a0c) { Radius = 40, RimWidth = 3, Gloss = 0.2f, Height = 44 },
            ["toast"] = new(0xf01b3c72, 0xf0081b3e) { Radius = 40, RimWidth = 2, Gloss = 0.16f, Height = 56 },
            ["neon"] = new(0xf0342a80, 0xf0100c3a) { Radius = 20, Rim = Rim.Neon, RimWidth = 3, Gloss = 0.14f, Height = 142 },
            ["neon-bar"] = new(0xff3a2c8c, 0xff140c44) { Radius = 40, Rim = Rim.Neon, RimWidth = 3, Gloss = 0.24f, Height = 44 },
            ["bubble"] = bare with { Top = 0xffeef6ff, Bottom = 0xffc5dcf6, Radius = 14, HasShadow = true },
            ["booth"] = new(0xff7a3a9a, 0xff2a1050) { Radius = 24, RimWidth = 6, Gloss = 0.16f, Height = 400 },
            ["sash"] = new(0xff8a3a8c, 0xff341258) { Radius = 40, RimWidth = 3, Gloss = 0.24f, Height = 44 },
            ["lacquer"] = new(0xffb42030, 0xff480a1c) { Radius = 24, RimWidth = 6, Gloss = 0.2f, Height = 400 },
            ["lacquer-bar"] = new(0xffc02c38, 0xff4c0a1c) { Radius = 40, RimWidth = 3, Gloss = 0.28f, Height = 44 },
            ["cave"] = new(0xff7a58dc, 0xff1e0e56) { Radius = 24, RimWidth = 6, Gloss = 0.2f, Height = 400 },
            ["cave-bar"] = new(0xff7450c8, 0xff1c0c4c) { Radius = 40, RimWidth = 3, Gloss = 0.26f, Height = 44 },

            // Rows of lists.
            ["row"] = bare with { Top = 0x7a68acf4, Bottom = 0x7a2c62b4, Radius = 10, Gloss = 0.14f, Height = 64 },
            ["row-on"] = new(0xffffc764, 0xffd97a12) { Radius = 10, RimWidth = 2, Gloss = 0.3f, HasShadow = false, Height = 64 },
            ["row-mine"] = bare with { Top = 0x9ab48cff, Bottom = 0x9a5c2bb4, Radius = 10, Gloss = 0.2f, Height = 64 },
            ["row-felt"] = bare with { Top = 0x9a5ecb98, Bottom = 0x9a1c6e4a, Radius = 10, Gloss = 0.14f, Height = 64 },
            ["row-booth"] = bare with { Top = 0x9ad078d8, Bottom = 0x9a7a3596, Radius = 10, Gloss = 0.14f, Height = 64 },
            ["row-neon"] = bare with { Top = 0x9a6e64e6, Bottom = 0x9a362c94, Radius = 10, Gloss = 0.14f, Height = 64 },
            ["row-lacquer"] = bare with { Top = 0x9aff8a64, Bottom = 0x9ab02a34, Radius = 10, Gloss = 0.14f, Height = 64 },

            ["tab"] = new(0xff3d6db4, 0xff173a78) { Radius = 12, Rim = Rim.Silver, RimWidth = 2, Gloss = 0.18f, HasShadow = false },
            ["tab-on"] = new(0xffffbe4e, 0xffe87610) { Radius = 12, RimWidth = 3, Gloss = 0.4f, HasShadow = false },

            ["field"] = new(0xff0a2350, 0xff17407c) { Radius = 12, Rim = Rim.Silver, RimWidth = 2, IsSunken = true, HasShadow = false },
            ["field-on"] = new(0xff0d2c62, 0xff1c4c90) { Radius = 12, RimWidth = 3, IsSunken = true, HasShadow = false },

            ["gauge"] = new(0xff06183a, 0xff123464) { Radius = 40, Rim = Rim.Silver, RimWidth = 2, IsSunken = true, HasShadow = false, Height = 24 },
            ["gauge-green"] = bare with { Top = 0xffa8f05a, Bottom = 0xff2f9a14, Radius = 40, Gloss = 0.55f, Height = 18 },
            ["gauge-gold"] = bare with { Top = 0xffffe27a, Bottom = 0xffee8a10, Radius = 40, Gloss = 0.55f, Height = 18 },
            ["gauge-red"] = bare with { Top = 0xffff9a80, Bottom = 0xffd02a20, Radius = 40, Gloss = 0.5f, Height = 18 },
            ["scroll"] = bare with { Top = 0x80061a40, Bottom = 0x80061a40, Radius = 8 },
            ["scroll-thumb"] = bare with { Top = 0xffffe08a, Bottom = 0xffd98a20, Radius = 8, Gloss = 0.3f },
            ["badge"] = new(0xffff7058, 0xffc8141c) { Radius = 40, Rim = Rim.Silver, RimWidth = 2, Gloss = 0.4f, Height = 24 },
        };

        // Entries are set by index, so a tone with a repeated name would silently replace the
        // earlier one instead of throwing.
        foreach (var (name, top, bottom) in m_Tones)
        {
            var button = new Surface(top, bottom) { Radius = 16, Height = 56 };
            surfaces[$"button-{name}"] = button;
            // Lighten copies the button with its radius, rim and height, so the states have the
            // same shape and only shading changes when one replaces another. The gloss rises from
            // the default 0.45 to 0.55.
            surfaces[$"button-{name}-over"] = Lighten(button, top: 0.22f, bottom: 0.16f) with { Gloss = 0.55f };
            // The upper colour is darkened more than the lower one, and hardly any gloss is left,
            // which flattens the gradient so that the button looks pressed.
            surfaces[$"button-{name}-down"] = Darken(button, top: 0.3f, bottom: 0.12f) with { Gloss = 0.06f };

            // Cards start from the button's tone with a paler top and a slightly darker bottom.
            // For blue, the red channel of the top goes from 98 to 153: 98 + 157 * 0.35 = 152.95,
            // rounded.
            var cardTop = Mix(top, White, 0.35f);
            var cardBottom = Mix(bottom, Dark, 0.1f);
            var card = new Surface(cardTop, cardBottom) { Radius = 24, RimWidth = 5, Gloss = 0.3f, Height = 300 };
            surfaces[$"card-{name}"] = card;
            // Starts from the card's mixed colours, not from the tone, so the two steps add up:
            // blue's red channel goes from 153 on to 194. The gloss stays at 0.3.
            surfaces[$"card-{name}-over"] = Lighten(card, top: 0.4f, bottom: 0.25f);
        }
        return surfaces;
    }

    /// <summary>Returns a copy with these fractions of white in the gradient's upper and lower colour.</summary>
    private static Surface Lighten(Surface surface, float top, float bottom) =>
        surface with { Top = Mix(surface.Top, White, top), Bottom = Mix(surface.Bottom, White, bottom) };

    /// <summary>Returns a copy with these fractions of a dark blue in the gradient's upper and lower colour.</summary>
    private static Surface Darken(Surface surface, float top, float bottom) =>
        surface with { Top = Mix(surface.Top, Dark, top), Bottom = Mix(surface.Bottom, Dark, bottom) };

    /// <summary>Mixes two colours (AARRGGBB). A fraction of 0 returns the first one, 1 the second.</summary>
    private static uint Mix(uint from, uint to, float fraction)
    {
        uint mixed = 0;
        // Goes through the four channels from the lowest byte, blue, up to alpha, which is mixed
        // like the others.
        for (var shift = 0; shift < 32; shift += 8)
        {
            // The channels are floats so that the difference below can be negative, as it is when
            // darkening; unsigned numbers would wrap around.
            float start = (from >> shift) & 255;
            float end = (to >> shift) & 255;
            // The cast cuts off the fraction, so adding 0.5 rounds to the nearest number: 98 mixed
            // with 255 at 0.22 is 132.54, which becomes 133. The fraction must be from 0 to 1.
            // Beyond that, a channel could exceed 255 and spill its bits into the next one.
            var channel = (uint)(start + (end - start) * fraction + 0.5f);
            mixed |= channel << shift;
        }
        return mixed;
    }
}
