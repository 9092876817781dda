using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Client.Games.Banker;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// All chips on the table and in the air. One <see cref="Stamps"/> draws them all, without a node for each, so that
/// hundreds are cheap.
/// </summary>
public sealed class Chips(Stamps sheet, Gallery gallery)
{
    /// <summary>Highest number of resting chips that an area keeps when the table is tidied up.</summary>
    private const int MostResting = 100;

    private const float Size = 38;
    private const float ThrowSeconds = 0.45f;
    private const float TidySeconds = 4;

    // Lower left corners and size of the rectangles in which the chips of the areas lie.
    private static readonly Vector2[] m_Corners = [new(-333, 22), new(-147, 22), new(37, 22), new(223, 22)];
    private static readonly Vector2 m_AreaSize = new(113, 78);

    private readonly Picture[] m_Pictures =
    [.. Enumerable.Range(0, ChipRow.Values.Length).Select(chip => gallery.Find($"Cards/chip_{chip}"))];
    private readonly Picture m_Shadow = gallery.Find("glow");
    private readonly Random m_Chance = new(1);
    private readonly List<Chip>[] m_Areas = [[], [], [], []];
    private float m_UntilTidy = TidySeconds;

    /// <summary>
    /// Number of an area's chips. It includes those in flight, and those that have left the area since the table was
    /// last tidied up.
    /// </summary>
    public int CountOn(int area) => m_Areas[area].Count;

    public void Clear()
    {
        foreach (var area in m_Areas)
            area.Clear();
    }

    public void Throw(int area, Vector2 from, int look, float seconds = ThrowSeconds)
    {
        // The sum of two random numbers puts most chips near the middle, so that a pile looks thrown and not arranged.
        var x = m_Chance.NextSingle() + m_Chance.NextSingle();
        var y = m_Chance.NextSingle() + m_Chance.NextSingle();
        var chip = new Chip
        {
            Look = look,
            From = from,
            To = m_Corners[area] + m_AreaSize * new Vector2(x, y) / 2,
            Seconds = seconds,
            Turn = (m_Chance.NextSingle() - 0.5f) * 1.2f,
            Spin = (m_Chance.NextSingle() - 0.5f) * 9,
        };
        m_Areas[area].Add(chip);
    }

    /// <summary>Puts a chip on an area at once, without a flight.</summary>
    public void Lay(int area, int look) => Throw(area, default, look, 0);

    /// <summary>Makes a chip of an area fly to a position, where it disappears.</summary>
    public void SendAway(int area, int chip, Vector2 to, float seconds)
    {
        ref var sent = ref CollectionsMarshal.AsSpan(m_Areas[area])[chip];
        sent.From = sent.Position;
        sent.To = to;
        sent.PassedSeconds = 0;
        sent.Seconds = seconds;
        sent.Leaves = true;
    }

    /// <param name="isSettling">True while a <see cref="Settlement"/> moves the chips. It finds them by their index, so
    /// none may be removed.</param>
    public void Step(float seconds, bool isSettling)
    {
        sheet.Clear();
        m_UntilTidy -= seconds;
        if (m_UntilTidy <= 0 && !isSettling)
            Tidy();
        foreach (var area in m_Areas)
        {
            var chips = CollectionsMarshal.AsSpan(area);
            for (var i = 0; i < chips.Length; i++)
            {
                ref var chip = ref chips[i];
                chip.PassedSeconds += seconds;
                if (!chip.IsGone)
                    Draw(chip);
            }
        }
    }

    /// <summary>
    /// Forgets the chips that have left their area, and removes the oldest resting ones if an area has too many.
    /// </summary>
    private void Tidy()
    {
        m_UntilTidy = TidySeconds;
        foreach (var area in m_Areas)
        {
            area.RemoveAll(static chip => chip.IsGone);
            var surplus = area.Count(static chip => !chip.IsFlying) - MostResting;
            var index = 0;
            while (surplus > 0)
            {
                if (area[index].IsFlying)
                {
                    index++;
                    continue;
                }
                area.RemoveAt(index);
                surplus--;
            }
        }
    }

    /// <summary>
    /// Draws a chip with its shadow. The higher the chip flies, the larger it is and the farther from its shadow.
    /// </summary>
    private void Draw(in Chip chip)
    {
        var height = chip.Height;

        var shadow = chip.Position + new Vector2(2 + 10 * height, -3 - 16 * height);
        var shadowSize = new Vector2(Size * (1.15f + 0.3f * height));
        var shadowAlpha = (byte)(120 - 70 * height);
        var shadowColour = new Colour(0, 0, 0, shadowAlpha);
        sheet.Add(new(m_Shadow, shadow, shadowSize, 0, shadowColour));

        var position = chip.Position + new Vector2(0, 18 * height);
        var size = new Vector2(Size * (1 + 0.35f * height));
        var angle = chip.Turn + chip.Spin * height;
        sheet.Add(new(m_Pictures[chip.Look], position, size, angle, Colour.White));
    }

    private struct Chip
    {
        public int Look;
        public Vector2 From;
        public Vector2 To;

        /// <summary>Seconds since the chip was thrown or sent.</summary>
        public float PassedSeconds;

        /// <summary>Duration of its flight.</summary>
        public float Seconds;
        public float Turn;
        public float Spin;

        /// <summary>The chip disappears when its flight ends.</summary>
        public bool Leaves;

        public readonly bool IsFlying => PassedSeconds < Seconds;

        public readonly bool IsGone => Leaves && !IsFlying;

        public readonly Vector2 Position
        {
            get
            {
                // Fast at first, then slower and slower.
                var left = 1 - Progress;
                return Vector2.Lerp(From, To, 1 - left * left);
            }
        }

        /// <summary>0 on the table, 1 at the top of the flight.</summary>
        public readonly float Height => 4 * Progress * (1 - Progress);

        /// <summary>Fraction of the flight that is over.</summary>
        private readonly float Progress => IsFlying ? PassedSeconds / Seconds : 1;
    }
}
