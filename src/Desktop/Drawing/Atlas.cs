using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>Keeps painted pictures on the graphics card: small ones together on pages, big ones in textures of their own.</summary>
internal sealed class Atlas(GL gl) : IDisposable
{
    private const int PageSize = 2048, Biggest = PageSize / 2;

    /// <summary>In pixels; 128 MB.</summary>
    private const long Plenty = 32 << 20;

    private readonly List<Texture> m_Textures = [];
    private readonly List<(int Texture, Shelves Shelves)> m_Pages = [];
    private byte[] m_Framed = [];
    private int m_Age;
    private long m_Held;
    private long m_Most;

    /// <summary>Pixels per unit that everything here is painted with; 0 before the first Clear.</summary>
    public float Scale { get; private set; }

    /// <summary>The texture that holds a picture, painted now if need be. The picture's slot tells where in it.</summary>
    public Texture Find(Picture picture)
    {
        if (picture.Slot.Age != m_Age)
            Keep(picture);
        return m_Textures[picture.Slot.Page];
    }

    /// <summary>
    /// Between frames: forgets everything once much has gathered that is not shown any more. One frame alone never counts as too much,
    /// or it would be painted again and again.
    /// </summary>
    public void Tidy()
    {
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
        (m_Held, m_Most) = (0, 0);
        m_Age++;
        Scale = scale;
    }

    public void Dispose()
    {
        foreach (var texture in m_Textures)
            texture.Dispose();
    }

    private void Keep(Picture picture)
    {
        using var painted = picture.Paint(Scale);
        if (painted.ColorType != SKColorType.Rgba8888 || painted.AlphaType == SKAlphaType.Unpremul)
            throw new InvalidOperationException($"{picture.Name} is painted as {painted.ColorType}, {painted.AlphaType}, not as premultiplied RGBA.");

        picture.Slot = Math.Max(painted.Width, painted.Height) > Biggest ? KeepAlone(painted) : KeepOnPage(painted);
    }

    private PictureSlot KeepAlone(SKBitmap painted)
    {
        var texture = Add(new(gl, painted.Width, painted.Height));
        m_Textures[texture].Write(0, 0, painted.Width, painted.Height, painted.GetPixelSpan());
        return new() { Age = m_Age, Page = texture, Part = Part.Whole };
    }

    private PictureSlot KeepOnPage(SKBitmap painted)
    {
        int width = painted.Width + 2, height = painted.Height + 2;
        var (texture, x, y) = FindRoom(width, height);
        m_Textures[texture].Write(x, y, width, height, Frame(painted));

        const float pixel = 1f / PageSize;
        var part = new Part((x + 1) * pixel, (y + 1) * pixel, (x + width - 1) * pixel, (y + height - 1) * pixel);
        return new() { Age = m_Age, Page = texture, Part = part };
    }

    private (int Texture, int X, int Y) FindRoom(int width, int height)
    {
        foreach (var page in m_Pages)
            if (page.Shelves.TryPlace(width, height, out var x, out var y))
                return (page.Texture, x, y);

        m_Pages.Add((Add(new(gl, PageSize, PageSize)), new(PageSize)));
        return FindRoom(width, height);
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
