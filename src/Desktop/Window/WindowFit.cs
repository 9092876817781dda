using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>
/// Sets a new window's size: scaled like everything else on the desktop, but never larger than the free part of the
/// screen.
/// </summary>
internal static unsafe class WindowFit
{
    public const int Width = 1280;
    public const int Height = 720;

    // Height of a title bar, for systems that don't report it yet.
    private const int UsualTitle = 36;

    public static void Apply(SDL_Window* window)
    {
        var display = SDL_GetDisplayForWindow(window);
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(display, &free))
            return;

        var desktopScale = SDL_GetDisplayContentScale(display);
        int top;
        int left;
        int bottom;
        int right;

        // If the system doesn't report the borders yet, SDL sets all four to 0.
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        if (top == 0)
            top = (int)(UsualTitle * desktopScale);

        var freeWidth = free.w - left - right;
        var freeHeight = free.h - top - bottom;
        var largestScale = Math.Min((float)freeWidth / Width, (float)freeHeight / Height);
        var scale = Math.Min(desktopScale, largestScale);
        var width = (int)(Width * scale);
        var height = (int)(Height * scale);
        SDL_SetWindowSize(window, width, height);

        // Centres the window.
        var x = free.x + left + (freeWidth - width) / 2;
        var y = free.y + top + (freeHeight - height) / 2;
        SDL_SetWindowPosition(window, x, y);
    }
}
