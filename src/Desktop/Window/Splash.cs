using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Scene;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Window;

/// <summary>The start's picture, shown before anything else is loaded: the player sees the sea, not an empty window.</summary>
public sealed class Splash(string? assetFolder)
{
    private const string Picture = "InnerRes/UpdateBackground.jpg";

    private static readonly SKImageInfo m_Usual = new((int)Stage.Width, (int)Stage.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);

    // It is decoded while the system opens the window.
    private readonly Task<SKBitmap?> m_Picture = Task.Run(() => Decode(assetFolder));

    public void Show(GameWindow window)
    {
        var gl = window.Gl;
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        var screen = new Letterbox(window.Width, window.Height);
        var (low, high) = (screen.ToPixels(new(-640, 360)), screen.ToPixels(new(640, -360)));
        var info = m_Usual.WithSize((int)(high.X - low.X), (int)(high.Y - low.Y));
        using var picture = m_Picture.GetAwaiter().GetResult();
        using var fitting = picture is null || picture.Info.Size == info.Size ? null : picture.Resize(info, SKSamplingOptions.Default);
        if (picture is not null)
            Copy(fitting ?? picture, gl, (int)low.X, window.Height - (int)low.Y);
        window.Show();
    }

    /// <summary>
    /// Pixel for pixel, in the order of bytes and rows that windows have: software GL then only copies. Else it would first have to make a program for it,
    /// which takes longer than all the rest.
    /// </summary>
    private static void Copy(SKBitmap picture, GL gl, int left, int top)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D<byte>(
            TextureTarget.Texture2D, 0, InternalFormat.Rgba, (uint)picture.Width, (uint)picture.Height, 0, PixelFormat.Bgra, PixelType.UnsignedByte, picture.GetPixelSpan());
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
        var source = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        gl.BlitFramebuffer(
            0, 0, picture.Width, picture.Height, left, top, left + picture.Width, top - picture.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.DeleteFramebuffer(source);
        gl.DeleteTexture(texture);
    }

    private static SKBitmap? Decode(string? assetFolder)
    {
        using var codec = assetFolder is null ? null : SKCodec.Create(Path.Combine(assetFolder, Picture));
        if (codec is null)
            return null;
        // Three quarters of its size are enough for half a second, and are there sooner.
        using var whole = SKBitmap.Decode(codec, m_Usual.WithSize(codec.GetScaledDimensions(0.75f)));
        return whole?.Resize(m_Usual, SKSamplingOptions.Default);
    }
}
