using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Caches painted pictures on the graphics card: small ones share texture pages, large ones get a texture of their own.
/// </summary>
/// <param name="mayPaintLater">See <see cref="Painter"/>.</param>
internal sealed class Atlas(GL gl, bool mayPaintLater) : IDisposable
{
    private const int PageSize = 2048;
    private const int LargestOnPage = PageSize / 2;

    /// <summary>Up to this number of texture pixels (128 MB), the cache also keeps unused pictures.</summary>
    private const long UsualMostPixels = 32 << 20;

    private readonly Painter m_Painter = new(mayPaintLater);

    /// <summary>
    /// Everything that has been painted into the textures. If a picture was painted again, its outdated version stays
    /// here until the next <see cref="DropUnused"/>.
    /// </summary>
    private List<CachedPicture> m_Cached = [];

    /// <summary>
    /// The newest version of each dyed picture. That of a picture in its own colours is in its <see
    /// cref="Picture.Slot"/>.
    /// </summary>
    private readonly Dictionary<(Picture, Dye), CachedPicture> m_Dyed = [];

    private List<Texture> m_Textures = [];
    private List<(Texture Texture, Shelves Shelves, bool IsForLetters)> m_Pages = [];

    /// <summary>Buffer for <see cref="AddBorder"/>.</summary>
    private byte[] m_BorderBuffer = [];

    /// <summary>Number of the current frame.</summary>
    private int m_Frame;

    /// <summary>Number of texture pixels in the cache, and how many it may have.</summary>
    private long m_PixelCount;
    private long m_MostPixels = UsualMostPixels;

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
        var cached = FindNewest(picture, dye);
        if (cached is null || cached.Scale != Scale)
        {
            using var painted = m_Painter.Paint(picture, dye, Scale);
            if (painted is not null)
                cached = AddToCache(picture, dye, painted);
        }
        if (cached is null)
        {
            part = default;
            return null;
        }
        cached.LastFrame = m_Frame;
        part = cached.Part;
        return cached.Texture;
    }

    /// <summary>
    /// Call between two frames: if the cache has grown too large, drops the pictures that the last frame didn't show.
    /// </summary>
    public void Tidy()
    {
        m_Painter.BeginFrame();
        if (m_PixelCount > m_MostPixels)
        {
            DropUnused();
            // The limit is at least twice what the last frame needs: otherwise a frame with many pictures would be
            // tidied up after each time.
            m_MostPixels = Math.Max(UsualMostPixels, m_PixelCount * 2);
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
    private void DropUnused()
    {
        m_Cached = KeepShown();
        Age++;

        var oldTextures = m_Textures;
        m_Textures = [];
        m_Pages = [];
        m_PixelCount = 0;
        using (var copier = new Copier(gl))
            foreach (var cached in m_Cached)
            {
                // A large picture has no spot on a page, and keeps its own texture.
                if (cached.Spot is { } oldSpot)
                    MoveToNewPage(cached, oldSpot, copier);
                else
                    AddTexture(cached.Texture);
            }

        foreach (var texture in oldTextures.Except(m_Textures))
            texture.Dispose();
    }

    /// <summary>
    /// Returns the pictures that the last frame showed. <see cref="Find"/> no longer knows the others, and will paint
    /// them again.
    /// </summary>
    private List<CachedPicture> KeepShown()
    {
        var shown = new List<CachedPicture>();
        foreach (var cached in m_Cached)
        {
            var isOutdated = FindNewest(cached.Picture, cached.Dye) != cached;
            if (isOutdated)
                continue;

            if (cached.LastFrame == m_Frame)
                shown.Add(cached);
            else
                Forget(cached);
        }
        return shown;
    }

    private void MoveToNewPage(CachedPicture cached, Spot oldSpot, Copier copier)
    {
        var oldPage = cached.Texture;
        // FindRoom also sets the new page as the picture's texture.
        var newSpot = FindRoom(cached, oldSpot.Width, oldSpot.Height);
        copier.Copy(oldPage, oldSpot, cached.Texture, newSpot);
    }

    /// <summary>Returns the newest version of a picture in these colours; null if none is cached.</summary>
    private CachedPicture? FindNewest(Picture picture, in Dye dye) =>
        dye.Way == Ink.Plain ? (CachedPicture?)picture.Slot : m_Dyed.GetValueOrDefault((picture, dye));

    /// <summary>Makes <see cref="FindNewest"/> return null for this picture.</summary>
    private void Forget(CachedPicture cached)
    {
        if (cached.Dye.Way == Ink.Plain)
            cached.Picture.Slot = null;
        else
            m_Dyed.Remove((cached.Picture, cached.Dye));
    }

    private CachedPicture AddToCache(Picture picture, in Dye dye, SKBitmap painted)
    {
        var isLarge = Math.Max(painted.Width, painted.Height) > LargestOnPage;
        var cached = isLarge ? MakeTexture(picture, dye, painted) : PutOnPage(picture, dye, painted);
        m_Cached.Add(cached);
        if (dye.Way == Ink.Plain)
            picture.Slot = cached;
        else
            m_Dyed[(picture, dye)] = cached;
        return cached;
    }

    private CachedPicture MakeTexture(Picture picture, in Dye dye, SKBitmap painted)
    {
        // The highest byte of a pixel is its alpha, which is 255 if the pixel is opaque.
        var pixels = MemoryMarshal.Cast<byte, uint>(painted.GetPixelSpan());
        const uint lowestOpaque = 0xff000000;
        var hasTransparency = pixels.ContainsAnyInRange(0u, lowestOpaque - 1);
        var texture = new Texture(gl, painted.Width, painted.Height) { IsSolid = !hasTransparency };
        AddTexture(texture);
        texture.Write(0, 0, painted.Width, painted.Height, painted.GetPixelSpan());
        return new(picture, dye, Scale) { Texture = texture, Part = Part.Whole };
    }

    private CachedPicture PutOnPage(Picture picture, in Dye dye, SKBitmap painted)
    {
        // Includes the border of one pixel on each side.
        var width = painted.Width + 2;
        var height = painted.Height + 2;
        // FindRoom sets the texture.
        var cached = new CachedPicture(picture, dye, Scale) { Texture = null! };
        var spot = FindRoom(cached, width, height);
        var pixels = AddBorder(painted);
        cached.Texture.Write(spot.X, spot.Y, width, height, pixels);
        return cached;
    }

    /// <summary>
    /// Finds room for a picture on a page, and adds a page if all are full. Letters have pages of their own, so that a
    /// text needs only one draw call.
    /// </summary>
    private Spot FindRoom(CachedPicture cached, int width, int height)
    {
        var isLetter = (cached.Dye.Way & Ink.Letter) != 0;
        cached.Texture = FindPage(isLetter, width, height, out var x, out var y);

        // The part leaves out the border of one pixel.
        const float pixel = 1f / PageSize;
        cached.Part = new(
            Left: (x + 1) * pixel,
            Top: (y + 1) * pixel,
            Right: (x + width - 1) * pixel,
            Bottom: (y + height - 1) * pixel
        );
        var spot = new Spot(x, y, width, height);
        cached.Spot = spot;
        return spot;
    }

    private Texture FindPage(bool isForLetters, int width, int height, out int x, out int y)
    {
        foreach (var page in m_Pages)
        {
            if (page.IsForLetters != isForLetters)
                continue;
            if (page.Shelves.TryPlace(width, height, out x, out y))
                return page.Texture;
        }

        var texture = new Texture(gl, PageSize, PageSize);
        AddTexture(texture);
        var shelves = new Shelves(PageSize);
        m_Pages.Add((texture, shelves, isForLetters));
        // An empty page has room for each picture that goes on pages.
        shelves.TryPlace(width, height, out x, out y);
        return texture;
    }

    private void AddTexture(Texture texture)
    {
        m_Textures.Add(texture);
        m_PixelCount += (long)texture.Width * texture.Height;
    }

    /// <summary>
    /// Returns the picture's pixels with a border that repeats its outermost ones. Without it, a stretched picture
    /// would take on colour from its neighbours on the page.
    /// </summary>
    private ReadOnlySpan<byte> AddBorder(SKBitmap painted)
    {
        const int pixel = 4;
        var height = painted.Height + 2;
        // The bitmap's own RowBytes may be more: its rows can end with unused bytes.
        var usedRowBytes = painted.Width * pixel;
        var borderedRowBytes = usedRowBytes + 2 * pixel;
        if (m_BorderBuffer.Length < borderedRowBytes * height)
            m_BorderBuffer = new byte[borderedRowBytes * height];

        var pixels = painted.GetPixelSpan();
        for (var y = 0; y < height; y++)
        {
            var nearestRow = Math.Clamp(y - 1, 0, painted.Height - 1);
            var source = pixels.Slice(nearestRow * painted.RowBytes, usedRowBytes);
            var target = m_BorderBuffer.AsSpan(y * borderedRowBytes, borderedRowBytes);
            source[..pixel].CopyTo(target);
            source.CopyTo(target[pixel..]);
            source[^pixel..].CopyTo(target[^pixel..]);
        }
        return m_BorderBuffer.AsSpan(0, borderedRowBytes * height);
    }
}
