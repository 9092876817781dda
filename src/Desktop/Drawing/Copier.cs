/*
 * Attaches the source texture to a framebuffer and has GL copy from there into the target texture,
 * so the pixels never pass through main memory. The framebuffer stays bound for reading from
 * construction until Dispose, and each copy relies on that binding.
 */
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>Copies parts of textures on the graphics card.</summary>
internal sealed class Copier : IDisposable
{
    private readonly GL m_Gl;
    private readonly uint m_Framebuffer;
    private readonly uint m_BoundBefore;
    private Texture? m_From;

    public Copier(GL gl)
    {
        m_Gl = gl;
        m_BoundBefore = (uint)gl.GetInteger(GetPName.ReadFramebufferBinding);
        m_Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, m_Framebuffer);
    }

    /// <summary>
    /// Copies the area <paramref name="source"/> of one texture to <paramref name="target"/> in another. Both areas
    /// have the same size.
    /// </summary>
    public void Copy(Texture from, Spot source, Texture to, Spot target)
    {
        // Consecutive copies from the same texture, such as pictures of one old page, attach it
        // only once.
        if (m_From != from)
            m_Gl.FramebufferTexture2D(
                FramebufferTarget.ReadFramebuffer,
                FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D,
                from.Id,
                level: 0
            );
        m_From = from;
        m_Gl.BindTexture(TextureTarget.Texture2D, to.Id);
        // Takes its pixels from the framebuffer bound for reading, thus from the attached texture.
        m_Gl.CopyTexSubImage2D(
            TextureTarget.Texture2D,
            level: 0,
            target.X,
            target.Y,
            source.X,
            source.Y,
            (uint)source.Width,
            (uint)source.Height
        );
    }

    public void Dispose()
    {
        // Deletion alone would leave framebuffer 0 bound, not necessarily the earlier one.
        m_Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, m_BoundBefore);
        m_Gl.DeleteFramebuffer(m_Framebuffer);
    }
}
