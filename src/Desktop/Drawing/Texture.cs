using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>A GL texture of premultiplied RGBA pixels, one byte per channel.</summary>
internal sealed class Texture : IDisposable
{
    private readonly GL m_Gl;

    public Texture(GL gl, int width, int height)
    {
        m_Gl = gl;
        Width = width;
        Height = height;
        Id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Id);
        // Not BGRA, the byte order of screens: with it, Mesa 22 takes a shortcut for pictures that aren't rotated, and
        // leaves whole tiles empty.
        gl.TexImage2D<byte>(
            TextureTarget.Texture2D,
            level: 0,
            InternalFormat.Rgba8,
            (uint)width,
            (uint)height,
            border: 0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            []
        );
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
    }

    public uint Id { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Whether every pixel is known to be opaque. Always false for shared pages and render targets.</summary>
    public bool IsSolid { get; init; }

    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        m_Gl.BindTexture(TextureTarget.Texture2D, Id);
        m_Gl.TexSubImage2D(
            TextureTarget.Texture2D,
            level: 0,
            x,
            y,
            (uint)width,
            (uint)height,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels
        );
    }

    public void Bind(int unit)
    {
        m_Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        m_Gl.BindTexture(TextureTarget.Texture2D, Id);
    }

    public void Dispose() => m_Gl.DeleteTexture(Id);

    private void Set(TextureParameterName name, GLEnum value) =>
        m_Gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
}
