using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>A texture to draw into. GL counts its rows from the bottom.</summary>
internal sealed class RenderTarget : IDisposable
{
    private readonly GL m_Gl;
    private readonly uint m_Id;

    public RenderTarget(GL gl, int width, int height)
    {
        m_Gl = gl;
        Texture = new(gl, width, height);
        m_Id = gl.GenFramebuffer();
        Use();
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture.Id, 0);
    }

    public Texture Texture { get; }

    public void Use() => m_Gl.BindFramebuffer(FramebufferTarget.Framebuffer, m_Id);

    /// <summary>What has been drawn, the right way up.</summary>
    public SKBitmap Read()
    {
        Use();
        var (width, height) = (Texture.Width, Texture.Height);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (var row = 0; row < height; row++)
            m_Gl.ReadPixels(0, height - 1 - row, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, picture.GetPixelSpan().Slice(row * width * 4));
        return picture;
    }

    public void Dispose()
    {
        m_Gl.DeleteFramebuffer(m_Id);
        Texture.Dispose();
    }
}
