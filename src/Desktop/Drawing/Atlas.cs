using System.Diagnostics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Caches painted pictures on the graphics card: small ones share texture pages, large ones get a texture of their own.
/// </summary>
/// <param name="isPatient">Limits how long a frame may paint. The rest is painted by other threads and appears a frame
/// or two later, so that the game never stalls.</param>
internal sealed class Atlas(GL gl, bool isPatient) : IDisposable
{
    private const int PageSize = 2048;
    private const int Biggest = PageSize / 2;

    /// <summary>Up to this number of texture pixels (128 MB), the cache also keeps unused pictures.</summary>
    private const long Plenty = 32 << 20;

    /// <summary>How long one frame may paint before other threads take over.</summary>
    private static readonly TimeSpan m_Patience = TimeSpan.FromMilliseconds(6);

    private readonly List<CachedPicture> m_Cached = [];
    private readonly Dictionary<(Picture, Dye), CachedPicture> m_Dyed = [];
    private readonly Dictionary<(Picture, Dye), (float Scale, Task<SKBitmap> Painted)> m_Painting = [];
    private List<Texture> m_Textures = [];
    private List<(Texture Texture, Shelves Shelves, bool IsForLetters)> m_Pages = [];
    private TimeSpan m_Painted;
    private byte[] m_Framed = [];
    private int m_Frame;
    private long m_Held;
    private long m_Most = Plenty;

    /// <summary>
    /// Pixels per unit to paint pictures with. A picture that was painted with another scale is shown until it has been
    /// painted again.
    /// </summary>
    public float Scale { get; set; }

    /// <summary>
    /// Changes whenever unused pictures have been dropped: a picture that was cached before may be missing now.
    /// </summary>
    public int Age { get; private set; } = 1;

    /// <summary>
    /// Returns the texture that holds a picture, and paints the picture first if necessary; null while another thread
    /// paints it and no older version is cached.
    /// </summary>
    /// <param name="part">The picture's area in the texture.</param>
    public Texture? Find(Picture picture, in Dye dye, out Part part)
    {
        var cached = dye.Way == Ink.Plain ? (CachedPicture?)picture.Slot : m_Dyed.GetValueOrDefault((picture, dye));
        if ((cached is null || cached.Scale != Scale) && Paint(picture, dye) is { } painted)
            using (painted)
                cached = Keep(picture, dye, painted);
        if (cached is null)
        {
            part = default;
            return null;
        }
        cached.Seen = m_Frame;
        part = cached.Part;
        return cached.Texture;
    }

    /// <summary>
    /// Call between two frames: if the cache has grown too large, drops the pictures that the last frame didn't show.
    /// </summary>
    public void Tidy()
    {
        m_Painted = default;
        if (m_Held > m_Most)
        {
            Forget();
            // The limit is at least twice what the last frame needs: otherwise a frame with many pictures would be
            // tidied up after each time.
            m_Most = Math.Max(Plenty, m_Held * 2);
        }
        m_Frame++;
    }

    public void Dispose()
    {
        foreach (var texture in m_Textures)
            texture.Dispose();
    }

    /// <summary>
    /// Moves the small pictures of the last frame to new pages, close together. Then deletes the old pages, and the
    /// textures of large pictures that weren't in that frame.
    /// </summary>
    private void Forget()
    {
        var before = m_Textures;
        m_Textures = [];
        m_Pages = [];
        m_Held = 0;
        Age++;
        using (var copier = new Copier(gl))
            m_Cached.RemoveAll(cached =>
            {
                if (cached.Seen != m_Frame || !IsCurrent(cached))
                {
                    if (IsCurrent(cached))
                        Drop(cached);
                    return true;
                }
                if (cached.Spot is { } spot)
                {
                    var from = cached.Texture;
                    Place(cached, spot.Width, spot.Height);
                    copier.Copy(from, spot, cached.Texture, cached.Spot.Value);
                }
                else
                    Add(cached.Texture);
                return false;
            });
        foreach (var texture in before.Except(m_Textures))
            texture.Dispose();
    }

    /// <summary>False if the picture has been painted again since, and is cached in another entry.</summary>
    private bool IsCurrent(CachedPicture cached) =>
        (cached.Dye.Way == Ink.Plain ? cached.Picture.Slot : m_Dyed.GetValueOrDefault((cached.Picture, cached.Dye)))
        == cached;

    private void Drop(CachedPicture cached)
    {
        if (cached.Dye.Way == Ink.Plain)
            cached.Picture.Slot = null;
        else
            m_Dyed.Remove((cached.Picture, cached.Dye));
    }

    private SKBitmap? Paint(Picture picture, Dye dye)
    {
        if (m_Painting.TryGetValue((picture, dye), out var others))
        {
            if (!others.Painted.IsCompleted)
                return null;
            m_Painting.Remove((picture, dye));
            var ready = others.Painted.GetAwaiter().GetResult();
            if (others.Scale == Scale)
                return ready;
            ready.Dispose();
        }
        var scale = Scale;
        if (isPatient && m_Painted > m_Patience)
        {
            m_Painting[(picture, dye)] = (scale, Task.Run(() => Paint(picture, dye, scale)));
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
            throw new InvalidOperationException(
                $"{picture.Name} is painted as {painted.ColorType}, {painted.AlphaType}, not as premultiplied RGBA."
            );
        if (dye.Way != Ink.Plain)
            dye.Apply(painted);
        return painted;
    }

    private CachedPicture Keep(Picture picture, in Dye dye, SKBitmap painted)
    {
        var cached =
            Math.Max(painted.Width, painted.Height) > Biggest
                ? KeepAlone(picture, dye, painted)
                : KeepOnPage(picture, dye, painted);
        m_Cached.Add(cached);
        if (dye.Way == Ink.Plain)
            picture.Slot = cached;
        else
            m_Dyed[(picture, dye)] = cached;
        return cached;
    }

    private CachedPicture KeepAlone(Picture picture, in Dye dye, SKBitmap painted)
    {
        var isSolid = MemoryMarshal.Cast<byte, uint>(painted.GetPixelSpan()).IndexOfAnyInRange(0u, 0xfeffffffu) < 0;
        var texture = Add(new(gl, painted.Width, painted.Height) { IsSolid = isSolid });
        texture.Write(0, 0, painted.Width, painted.Height, painted.GetPixelSpan());
        return new(picture, dye, Scale) { Texture = texture, Part = Part.Whole };
    }

    private CachedPicture KeepOnPage(Picture picture, in Dye dye, SKBitmap painted)
    {
        int width = painted.Width + 2,
            height = painted.Height + 2;
        var cached = new CachedPicture(picture, dye, Scale) { Texture = null! };
        var spot = Place(cached, width, height);
        cached.Texture.Write(spot.X, spot.Y, width, height, Frame(painted));
        return cached;
    }

    /// <summary>
    /// Finds room for a picture on a page, and adds a page if all are full. Letters have pages of their own, so that a
    /// text needs only one draw call.
    /// </summary>
    private Spot Place(CachedPicture cached, int width, int height)
    {
        var isLetter = (cached.Dye.Way & Ink.Letter) != 0;
        int x = 0,
            y = 0;
        var at = m_Pages.FindIndex(page =>
            page.IsForLetters == isLetter && page.Shelves.TryPlace(width, height, out x, out y)
        );
        if (at < 0)
        {
            at = m_Pages.Count;
            m_Pages.Add((Add(new(gl, PageSize, PageSize)), new(PageSize), isLetter));
            m_Pages[at].Shelves.TryPlace(width, height, out x, out y);
        }
        const float pixel = 1f / PageSize;
        cached.Texture = m_Pages[at].Texture;
        cached.Part = new((x + 1) * pixel, (y + 1) * pixel, (x + width - 1) * pixel, (y + height - 1) * pixel);
        var spot = new Spot(x, y, width, height);
        cached.Spot = spot;
        return spot;
    }

    private Texture Add(Texture texture)
    {
        m_Textures.Add(texture);
        m_Held += (long)texture.Width * texture.Height;
        return texture;
    }

    /// <summary>
    /// Returns the picture's pixels with a border that repeats its outermost ones. Without it, a stretched picture
    /// would take on colour from its neighbours on the page.
    /// </summary>
    private ReadOnlySpan<byte> Frame(SKBitmap painted)
    {
        const int pixel = 4;
        int height = painted.Height + 2,
            inner = painted.Width * pixel,
            row = inner + 2 * pixel;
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
