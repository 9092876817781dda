using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Texture atlas of a creature's pieces, with mipmaps.</summary>
public sealed class TextureAtlas
{
    // Pixels between two bodies: keeps them apart on the smaller mipmaps, too.
    private const int Gap = 16;

    private readonly Dictionary<Body, SKPointI> m_Places;
    private readonly int m_Width;
    private readonly int m_Height;

    public TextureAtlas(IEnumerable<Body> bodies)
    {
        var sorted = bodies.OrderByDescending(body => body.Area.Height).ToList();
        var widest = sorted.Max(body => body.Area.Width) + 2 * Gap;

        // Tries several widths, and takes the atlas with the fewest pixels.
        var widths = Enumerable.Range(0, 12).Select(WidthOf);
        var pages = widths.Select(width => Shelve(sorted, width));
        (m_Width, m_Height, m_Places) = pages.MinBy(page => page.Width * page.Height);

        // The first attempt is as wide as the widest body, and each further one a tenth of that wider.
        int WidthOf(int attempt)
        {
            var extra = attempt * widest / 10;
            return ToMultipleOf4(widest + extra);
        }
    }

    private static int ToMultipleOf4(int size) => (size + 3) / 4 * 4;

    /// <summary>Places the bodies in rows, in the given order: the tallest one comes first.</summary>
    private static (int Width, int Height, Dictionary<Body, SKPointI> Places) Shelve(List<Body> sorted, int width)
    {
        var places = new Dictionary<Body, SKPointI>();
        var x = Gap;
        var y = Gap;
        var rowHeight = 0;
        foreach (var body in sorted)
        {
            if (x + body.Area.Width + Gap > width)
            {
                x = Gap;
                y += rowHeight + Gap;
                rowHeight = 0;
            }
            places[body] = new(x, y);
            x += body.Area.Width + Gap;
            rowHeight = Math.Max(rowHeight, body.Area.Height);
        }
        return (width, ToMultipleOf4(y + rowHeight + Gap), places);
    }

    /// <summary>Texture coordinates (0 to 1) of a pixel of the painting.</summary>
    public Vector2 OfPicture(Body body, Vector2 pixel)
    {
        var place = m_Places[body];
        var x = pixel.X - body.Area.Left + place.X;
        var y = pixel.Y - body.Area.Top + place.Y;
        return new(x / m_Width, y / m_Height);
    }

    /// <summary>
    /// Returns the mipmaps, from the largest down to one pixel. Colours begin at half the painted size, since scaling
    /// down smooths their edges. Normals begin at a quarter, so they have one level fewer.
    /// </summary>
    public (IReadOnlyList<ReliefPicture<byte>> Colours, IReadOnlyList<ReliefPicture<Half>> Normals) Print()
    {
        var mipmaps = new List<Page>();
        var smallest = FullPage();
        while (smallest.Width > 1 || smallest.Height > 1)
        {
            smallest = smallest.Half();
            mipmaps.Add(smallest);
        }

        // Fills the pixels outside the outline from the next smaller mipmap: lighting needs a direction there, too.
        for (var i = mipmaps.Count - 2; i >= 0; i--)
            mipmaps[i].FillNormals(mipmaps[i + 1]);

        var colours = mipmaps.Select(mipmap => mipmap.PrintColours());
        var normals = mipmaps.Skip(1).Select(mipmap => mipmap.PrintNormals());
        return ([.. colours], [.. normals]);
    }

    /// <summary>Returns a page with all bodies at their places, in the painted size.</summary>
    private Page FullPage()
    {
        var page = new Page(m_Width, m_Height);
        foreach (var (body, place) in m_Places)
            for (var i = 0; i < body.Colours.Length; i++)
            {
                var x = place.X + i % body.Area.Width;
                var y = place.Y + i / body.Area.Width;
                page.Colours[y * m_Width + x] = body.Colours[i];
                page.Normals[y * m_Width + x] = body.Normals[i];
            }
        return page;
    }

    private sealed record Page(int Width, int Height)
    {
        public Vector4[] Colours { get; } = new Vector4[Width * Height];

        public Vector3[] Normals { get; } = new Vector3[Width * Height];

        /// <summary>Returns the page at half its size: each pixel is the average of four.</summary>
        public Page Half()
        {
            var half = new Page(Math.Max(1, Width / 2), Math.Max(1, Height / 2));
            for (var i = 0; i < half.Colours.Length; i++)
            {
                // The four pixels: a and b at the top, c and d below them.
                var x = 2 * (i % half.Width);
                var y = 2 * (i / half.Width);
                var right = Math.Min(x + 1, Width - 1);
                var below = Math.Min(y + 1, Height - 1);
                var a = y * Width + x;
                var b = y * Width + right;
                var c = below * Width + x;
                var d = below * Width + right;
                half.Colours[i] = (Colours[a] + Colours[b] + Colours[c] + Colours[d]) / 4;
                half.Normals[i] = (Normals[a] + Normals[b] + Normals[c] + Normals[d]) / 4;
            }
            return half;
        }

        /// <summary>Copies the missing normals from the next smaller mipmap.</summary>
        public void FillNormals(Page half)
        {
            for (var i = 0; i < Normals.Length; i++)
            {
                if (Normals[i].LengthSquared() >= 1e-4f)
                    continue;

                var column = i % Width;
                var row = i / Width;
                var halfColumn = Math.Min(column / 2, half.Width - 1);
                var halfRow = Math.Min(row / 2, half.Height - 1);
                Normals[i] = half.Normals[halfRow * half.Width + halfColumn];
            }
        }

        public ReliefPicture<byte> PrintColours()
        {
            var bytes = new byte[Colours.Length * 4];
            for (var i = 0; i < Colours.Length; i++)
            {
                var packed = Light.Pack(Colours[i]);
                BitConverter.TryWriteBytes(bytes.AsSpan(i * 4), packed);
            }
            return new(Width, Height, bytes);
        }

        public ReliefPicture<Half> PrintNormals()
        {
            var halves = new Half[Normals.Length * 2];
            for (var i = 0; i < Normals.Length; i++)
            {
                // Where there is no normal, it points to the viewer.
                var normal = Vector3.UnitZ;
                if (Normals[i].LengthSquared() > 0)
                    normal = Vector3.Normalize(Normals[i]);

                // z isn't stored: it follows from x and y, since the length is 1.
                halves[i * 2] = (Half)normal.X;
                halves[i * 2 + 1] = (Half)normal.Y;
            }
            return new(Width, Height, halves);
        }
    }
}
