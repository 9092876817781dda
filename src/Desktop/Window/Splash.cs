using Dorvane.Client.Scene;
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
        var gl = window.Gl;
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);

        // Software GL takes long to prepare its first copy, and so does the picture: it practises meanwhile.
        using (var nothing = new Drawing.Texture(gl, 3, 3))
            Copy(nothing, window);
        using var picture = m_Picture.GetAwaiter().GetResult();
        if (picture is null)
            return;
        using var texture = new Drawing.Texture(gl, picture.Width, picture.Height);
        texture.Write(0, 0, picture.Width, picture.Height, picture.GetPixelSpan());
        Copy(texture, window);
        window.Show();
    }

    private static void Copy(Drawing.Texture texture, GameWindow window)
    {
        var gl = window.Gl;
        var source = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture.Id, 0);
        var screen = new Letterbox(window.Width, window.Height);
        var (low, high) = (screen.ToPixels(new(-640, -360)), screen.ToPixels(new(640, 360)));
        gl.BlitFramebuffer(0, 0, texture.Width, texture.Height, (int)low.X, (int)low.Y, (int)high.X, (int)high.Y, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.DeleteFramebuffer(source);
    }

    private static SKBitmap? Decode(string? assetFolder)
    {
        using var codec = assetFolder is null ? null : SKCodec.Create(Path.Combine(assetFolder, Picture));
        if (codec is null)
            return null;
        // Three quarters of its size are enough for half a second, and are there sooner.
        var size = codec.GetScaledDimensions(0.75f);
        return SKBitmap.Decode(codec, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, codec.Info.AlphaType));
    }
}
