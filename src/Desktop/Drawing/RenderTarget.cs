using System.Diagnostics.CodeAnalysis;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>A texture to draw into.</summary>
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
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            Texture.Id,
            level: 0
        );
    }

    public Texture Texture { get; }

    /// <summary>Uses a target of this size. One that is null or has another size is replaced first.</summary>
    public static void Use([NotNull] ref RenderTarget? target, GL gl, int width, int height)
    {
        if (target?.Texture.Width != width || target.Texture.Height != height)
        {
            target?.Dispose();
            target = new(gl, width, height);
        }
        target.Use();
    }

    /// <summary>Lets GL draw into this target from now on.</summary>
    public void Use() => m_Gl.BindFramebuffer(FramebufferTarget.Framebuffer, m_Id);

    public SKBitmap Read()
    {
        Use();
        return Screenshot.Read(m_Gl, Texture.Width, Texture.Height);
    }

    public void Dispose()
    {
        m_Gl.DeleteFramebuffer(m_Id);
        Texture.Dispose();
    }
}
