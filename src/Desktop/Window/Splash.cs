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
            DrawFitting(picture, window);
            SDL_DestroySurface(picture);
        }
        window.Show();
    }

    /// <summary>Scales the picture to the window, and draws it.</summary>
    private static void DrawFitting(SDL_Surface* picture, GameWindow window)
    {
        var screen = new Letterbox(window.Width, window.Height);
        // The corners in window units: the window has 1280 x 720 of them, and the origin is in its middle.
        var topLeft = screen.ToPixels(new(-640, 360));
        var bottomRight = screen.ToPixels(new(640, -360));
        var width = (int)(bottomRight.X - topLeft.X);
        var height = (int)(bottomRight.Y - topLeft.Y);
        var fitting = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
        SDL_BlitSurfaceScaled(picture, null, fitting, null, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
        // GL counts the rows of the window from the bottom.
        CopyToWindow(fitting, window.Gl, left: (int)topLeft.X, top: window.Height - (int)topLeft.Y);
        SDL_DestroySurface(fitting);
    }

    /// <summary>
    /// Copies the picture to the window without scaling, in the byte order and row order that windows use, because
    /// software GL can do that by plain copying. Otherwise it would first have to compile a program for it, which takes
    /// longer than everything else here.
    /// </summary>
    private static void CopyToWindow(SDL_Surface* picture, GL gl, int left, int top)
    {
        var width = picture->w;
        var height = picture->h;
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(
            TextureTarget.Texture2D, level: 0, InternalFormat.Rgba, (uint)width, (uint)height, border: 0,
            PixelFormat.Bgra, PixelType.UnsignedByte, (void*)picture->pixels
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
        var source = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTexture2D(
            FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture,
            level: 0
        );
        // Turns the rows round: the picture's first row is the top one, and GL counts the window's from the bottom.
        var right = left + width;
        var bottom = top - height;
        gl.BlitFramebuffer(
            0, 0, width, height,
            left, top, right, bottom,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest
        );
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.DeleteFramebuffer(source);
        gl.DeleteTexture(texture);
    }
}
