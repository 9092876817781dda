using Dorvane.Desktop.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Window;

/// <summary>The start's picture, shown before anything else is loaded: the player sees the sea, not an empty window.</summary>
public sealed class Splash(string? assetFolder)
{
    private const string Picture = "InnerRes/UpdateBackground.jpg";

    // It is decoded while the system opens the window.
    private readonly Task<SKBitmap?> m_Picture = Task.Run(() => Decode(assetFolder));

    public void Show(GameWindow window)
    {
        using var picture = m_Picture.GetAwaiter().GetResult();
        if (picture is null)
            return;
        var gl = window.Gl;
        using var texture = new Drawing.Texture(gl, picture.Width, picture.Height);
        texture.Write(0, 0, picture.Width, picture.Height, picture.GetPixelSpan());
        var source = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture.Id, 0);

        var screen = new Letterbox(window.Width, window.Height);
        var (low, high) = (screen.ToPixels(new(-640, -360)), screen.ToPixels(new(640, 360)));
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        gl.BlitFramebuffer(0, 0, picture.Width, picture.Height, (int)low.X, (int)low.Y, (int)high.X, (int)high.Y, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        gl.DeleteFramebuffer(source);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        window.Show();
    }

    private static SKBitmap? Decode(string? assetFolder)
    {
        using var codec = assetFolder is null ? null : SKCodec.Create(Path.Combine(assetFolder, Picture));
        return codec is null ? null : SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888));
    }
}
