using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// The patterns that are drawn on creatures. They stay on the graphics card, since there are few, and they are small.
/// </summary>
internal sealed class SkinsOnCard(GL gl) : IDisposable
{
    private readonly Dictionary<Picture, uint> m_All = [];

    public void Bind(Picture? skin, int unit)
    {
        if (skin is null)
            return;
        // Activates the pattern's own unit before the upload, which would otherwise replace the texture of another
        // unit.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (!m_All.TryGetValue(skin, out var texture))
        {
            texture = Upload(skin);
            m_All[skin] = texture;
        }
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    public void Dispose()
    {
        foreach (var texture in m_All.Values)
            gl.DeleteTexture(texture);
    }

    private uint Upload(Picture skin)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        using (var pixels = skin.Paint(scale: 2))
            Upload(pixels, level: 0);
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)GLEnum.LinearMipmapNearest
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        return texture;
    }

    /// <summary>
    /// Uploads a pattern with all its mipmaps. GL could generate them, but without a graphics card that needs 50 ms of
    /// preparation.
    /// </summary>
    private void Upload(SKBitmap pixels, int level)
    {
        gl.TexImage2D<byte>(
            TextureTarget.Texture2D,
            level,
            InternalFormat.Rgba8,
            (uint)pixels.Width,
            (uint)pixels.Height,
            border: 0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels.GetPixelSpan()
        );
        if (pixels is { Width: 1, Height: 1 })
            return;

        var halfWidth = Math.Max(1, pixels.Width / 2);
        var halfHeight = Math.Max(1, pixels.Height / 2);
        var halfSize = pixels.Info.WithSize(halfWidth, halfHeight);
        using var half = pixels.Resize(halfSize, new SKSamplingOptions(SKFilterMode.Linear));
        Upload(half, level + 1);
    }
}
