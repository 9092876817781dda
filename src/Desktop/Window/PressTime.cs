using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>
/// Gives mouse presses under X the time at which they happened: SDL stamps them with the time at which it fetched them.
/// Other systems stamp them correctly.
/// </summary>
internal static unsafe class PressTime
{
    // X's time of the press that SDL is handling, in milliseconds; 0 during all other events, and on other systems.
    private static ulong m_Time;

    /// <summary>Asks SDL to show us each raw X event, just before it creates its own event from it.</summary>
    public static void Follow() => SDL_SetX11EventHook(&Keep, 0);

    /// <summary>
    /// Replaces the timestamp of a new press by X's time, if there is one. It is in milliseconds, unlike SDL's
    /// nanoseconds: compare it only with other presses.
    /// </summary>
    public static void Correct(ref SDL_MouseButtonEvent press)
    {
        if (m_Time != 0)
            press.timestamp = m_Time;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Keep(nint data, nint raw)
    {
        // The offsets are those of XGenericEventCookie and XIDeviceEvent on 64-bit systems.
        const int genericEvent = 35;
        const int buttonPress = 4;
        var isPress = *(int*)raw == genericEvent && *(int*)(raw + 36) == buttonPress;
        m_Time = isPress ? *(ulong*)(*(nint*)(raw + 48) + 40) : 0;
        return true;
    }
}
