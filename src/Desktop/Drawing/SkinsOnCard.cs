using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>The patterns that are laid on creatures. They stay on the graphics card: there are few, and they are small.</summary>
internal sealed class SkinsOnCard(GL gl) : IDisposable
{
    private readonly Dictionary<Picture, uint> m_All = [];

    public void Bind(Picture? skin, int unit)
    {
        if (skin is null)
            return;
        // Its own unit first: what another one holds must stay.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (!m_All.TryGetValue(skin, out var texture))
            m_All[skin] = texture = Upload(skin);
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
        using var pixels = skin.Paint(2);
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D<byte>(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)pixels.Width, (uint)pixels.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels.GetPixelSpan());
        gl.GenerateMipmap(TextureTarget.Texture2D);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapNearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        return texture;
    }
}
