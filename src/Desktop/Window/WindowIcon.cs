using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>Sets the icon of the window, which the task bar shows, too.</summary>
internal static unsafe class WindowIcon
{
    private const string Picture = "InnerRes/icon.ico";

    public static void Show(SDL_Window* window, string? assetFolder)
    {
        // On Windows the icon is part of the program file, and the system picks the size that it needs.
        if (OperatingSystem.IsWindows() || assetFolder is null)
            return;

        using var codec = SKCodec.Create(Path.Combine(assetFolder, Picture));
        if (codec is null)
            return;

        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var icon = SKBitmap.Decode(codec, info);
        if (icon is null)
            return;
        var surface = SDL_CreateSurfaceFrom(
            icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, icon.GetPixels(), icon.RowBytes
        );
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }
}
