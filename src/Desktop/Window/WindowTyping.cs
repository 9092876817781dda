using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>
/// Switches text input on and off. The input method works, and text arrives, only between Open and Close.
/// </summary>
internal sealed unsafe class WindowTyping(GameWindow window) : ITyping
{
    public void Open() => SDL_StartTextInput(window.Handle);

    public void Close() => SDL_StopTextInput(window.Handle);

    public void Place(Box field, float caret)
    {
        var screen = new Letterbox(window.Width, window.Height);
        // SDL expects the desktop's units, of which a window unit has this many.
        var scale = screen.Scale / window.Density;
        var corner = screen.ToPixels(new(field.Left, field.Top)) / window.Density;
        var area = new SDL_Rect
        {
            x = (int)corner.X,
            y = (int)corner.Y,
            w = (int)(field.Width * scale),
            h = (int)(field.Height * scale),
        };
        SDL_SetTextInputArea(window.Handle, &area, (int)(caret * scale));
    }
}
