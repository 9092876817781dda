using Dorvane.Desktop.Drawing;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>
/// The splash screen, shown before anything else is loaded: the player sees the sea instead of an empty window.
/// </summary>
public sealed unsafe class Splash(string? assetFolder)
{
    // A BMP file, because SDL can read it. Loading another library for it would take longer than everything else here.
    private const string Picture = "InnerRes/Splash.bmp";

    public void Show(GameWindow window)
    {
        var gl = window.Gl;
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        var picture = assetFolder is null ? null : SDL_LoadBMP(Path.Combine(assetFolder, Picture));
        if (picture is not null)
        {
            var screen = new Letterbox(window.Width, window.Height);
            var low = screen.ToPixels(new(-640, 360));
            var high = screen.ToPixels(new(640, -360));
            var fitting = SDL_CreateSurface(
                (int)(high.X - low.X),
                (int)(high.Y - low.Y),
                SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888
            );
            SDL_BlitSurfaceScaled(picture, null, fitting, null, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
            Copy(fitting, gl, (int)low.X, window.Height - (int)low.Y);
            SDL_DestroySurface(fitting);
            SDL_DestroySurface(picture);
        }
        window.Show();
    }

    /// <summary>
    /// Copies the picture to the window without scaling, in the byte order and row order that windows use, because
    /// software GL can do that by plain copying. Otherwise it would first have to compile a program for it, which takes
    /// longer than everything else here.
    /// </summary>
    private static void Copy(SDL_Surface* picture, GL gl, int left, int top)
    {
        var width = picture->w;
        var height = picture->h;
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Bgra,
            PixelType.UnsignedByte,
            (void*)picture->pixels
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
        var source = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTexture2D(
            FramebufferTarget.ReadFramebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            texture,
            0
        );
        gl.BlitFramebuffer(
            0, 0, width, height, left, top, left + width, top - height, ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.DeleteFramebuffer(source);
        gl.DeleteTexture(texture);
    }
}
