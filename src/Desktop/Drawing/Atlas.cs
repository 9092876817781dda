using System.Diagnostics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>Keeps painted pictures on the graphics card: small ones together on pages, big ones in textures of their own.</summary>
/// <param name="isPatient">A frame with much to paint leaves some of it to other threads: it is seen a frame or two later, and nothing stands still.</param>
internal sealed class Atlas(GL gl, bool isPatient) : IDisposable
{
    private const int PageSize = 2048, Biggest = PageSize / 2;

    /// <summary>In pixels; 128 MB.</summary>
    private const long Plenty = 32 << 20;

    /// <summary>How long one frame may paint.</summary>
    private static readonly TimeSpan m_Patience = TimeSpan.FromMilliseconds(6);

    private readonly List<Texture> m_Textures = [];
    private readonly List<(int Texture, Shelves Shelves, bool IsForLetters)> m_Pages = [];
    private readonly Dictionary<(Picture, Dye), PictureSlot> m_Dyed = [];
    private readonly Dictionary<(Picture, Dye), Task<SKBitmap>> m_Painting = [];
    private TimeSpan m_Painted;
    private byte[] m_Framed = [];
    private int m_Age;
    private long m_Held;
    private long m_Most;

    /// <summary>Pixels per unit that everything here is painted with; 0 before the first Clear.</summary>
    public float Scale { get; private set; }

    /// <summary>The texture that holds a picture, painted now if need be; null while others still paint it.</summary>
    /// <param name="part">Where in the texture it lies.</param>
    public Texture? Find(Picture picture, in Dye dye, out Part part)
    {
        ref var slot = ref picture.Slot;
        if (dye.Way != Ink.Plain)
            slot = ref CollectionsMarshal.GetValueRefOrAddDefault(m_Dyed, (picture, dye), out _);
        if (slot.Age != m_Age)
        {
            if (Paint(picture, dye) is not { } painted)
            {
                part = default;
                return null;
            }
            using (painted)
                slot = Math.Max(painted.Width, painted.Height) > Biggest ? KeepAlone(painted) : KeepOnPage(painted, (dye.Way & Ink.Letter) != 0);
        }
        part = slot.Part;
        return m_Textures[slot.Page];
    }

    /// <summary>
    /// Between frames: forgets everything once much has gathered that is not shown any more. One frame alone never counts as too much,
    /// or it would be painted again and again.
    /// </summary>
    public void Tidy()
    {
        m_Painted = default;
        if (m_Most == 0)
            m_Most = Math.Max(Plenty, m_Held * 2);
        else if (m_Held > m_Most)
            Clear(Scale);
    }

    /// <summary>What is still needed is painted again for this scale.</summary>
    public void Clear(float scale)
    {
        Dispose();
        m_Textures.Clear();
        m_Pages.Clear();
        m_Dyed.Clear();
        m_Painting.Clear();
        (m_Held, m_Most) = (0, 0);
        m_Age++;
        Scale = scale;
    }

    public void Dispose()
    {
        foreach (var texture in m_Textures)
            texture.Dispose();
    }

    private SKBitmap? Paint(Picture picture, Dye dye)
    {
        if (m_Painting.TryGetValue((picture, dye), out var others))
        {
            if (!others.IsCompleted)
                return null;
            m_Painting.Remove((picture, dye));
            return others.GetAwaiter().GetResult();
        }
        var scale = Scale;
        if (isPatient && m_Painted > m_Patience)
        {
            m_Painting[(picture, dye)] = Task.Run(() => Paint(picture, dye, scale));
            return null;
        }
        var start = Stopwatch.GetTimestamp();
        var painted = Paint(picture, dye, scale);
        m_Painted += Stopwatch.GetElapsedTime(start);
        return painted;
    }

    private static SKBitmap Paint(Picture picture, in Dye dye, float scale)
    {
        var painted = picture.Paint(scale);
        if (painted.ColorType != SKColorType.Rgba8888 || painted.AlphaType == SKAlphaType.Unpremul)
            throw new InvalidOperationException($"{picture.Name} is painted as {painted.ColorType}, {painted.AlphaType}, not as premultiplied RGBA.");
        if (dye.Way != Ink.Plain)
            dye.Apply(painted);
        return painted;
    }

    private PictureSlot KeepAlone(SKBitmap painted)
    {
        var isSolid = MemoryMarshal.Cast<byte, uint>(painted.GetPixelSpan()).IndexOfAnyInRange(0u, 0xfeffffffu) < 0;
        var texture = Add(new(gl, painted.Width, painted.Height) { IsSolid = isSolid });
        m_Textures[texture].Write(0, 0, painted.Width, painted.Height, painted.GetPixelSpan());
        return new() { Age = m_Age, Page = texture, Part = Part.Whole };
    }

    private PictureSlot KeepOnPage(SKBitmap painted, bool isLetter)
    {
        int width = painted.Width + 2, height = painted.Height + 2;
        var (texture, x, y) = FindRoom(width, height, isLetter);
        m_Textures[texture].Write(x, y, width, height, Frame(painted));

        const float pixel = 1f / PageSize;
        var part = new Part((x + 1) * pixel, (y + 1) * pixel, (x + width - 1) * pixel, (y + height - 1) * pixel);
        return new() { Age = m_Age, Page = texture, Part = part };
    }

    /// <summary>Letters have pages of their own: a text then needs one call, whatever its letters.</summary>
    private (int Texture, int X, int Y) FindRoom(int width, int height, bool isLetter)
    {
        foreach (var page in m_Pages)
            if (page.IsForLetters == isLetter && page.Shelves.TryPlace(width, height, out var x, out var y))
                return (page.Texture, x, y);

        m_Pages.Add((Add(new(gl, PageSize, PageSize)), new(PageSize), isLetter));
        return FindRoom(width, height, isLetter);
    }

    private int Add(Texture texture)
    {
        m_Textures.Add(texture);
        m_Held += (long)texture.Width * texture.Height;
        return m_Textures.Count - 1;
    }

    /// <summary>The picture with its outermost pixels repeated around it: stretched, it would otherwise take colour from its neighbours on the page.</summary>
    private ReadOnlySpan<byte> Frame(SKBitmap painted)
    {
        const int pixel = 4;
        int height = painted.Height + 2, inner = painted.Width * pixel, row = inner + 2 * pixel;
        if (m_Framed.Length < row * height)
            m_Framed = new byte[row * height];

        var pixels = painted.GetPixelSpan();
        for (var y = 0; y < height; y++)
        {
            var from = pixels.Slice(Math.Clamp(y - 1, 0, painted.Height - 1) * painted.RowBytes, inner);
            var to = m_Framed.AsSpan(y * row, row);
            from[..pixel].CopyTo(to);
            from.CopyTo(to[pixel..]);
            from[^pixel..].CopyTo(to[^pixel..]);
        }
        return m_Framed.AsSpan(0, row * height);
    }
}
