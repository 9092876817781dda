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
    public static void FollowPresses() => SDL_SetX11EventHook(&KeepTime, 0);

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
    private static SDLBool KeepTime(nint _, nint rawEvent)
    {
        // From XGenericEventCookie on 64-bit systems: what the event's fields contain, and where they are.
        const int genericEvent = 35;
        const int buttonPress = 4;
        const int kindOffset = 36;
        const int dataOffset = 48;

        // Where XIDeviceEvent, to which the data field points, has its time.
        const int timeOffset = 40;

        m_Time = 0;
        var type = *(int*)rawEvent;
        if (type != genericEvent)
            return true;
        var kind = *(int*)(rawEvent + kindOffset);
        if (kind != buttonPress)
            return true;

        var press = *(nint*)(rawEvent + dataOffset);
        m_Time = *(ulong*)(press + timeOffset);
        return true;
    }
}
