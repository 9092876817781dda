using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>Bends the loudest moments of the whole mix instead of cutting them off: twenty sounds at once must not crackle.</summary>
internal static unsafe class Limiter
{
    /// <summary>Whatever is softer stays as it is.</summary>
    private const float Knee = 0.7f;

    public static void Mount(SDL_AudioDeviceID device) => SDL_SetAudioPostmixCallback(device, &Bend, 0);

    public static float Bend(float sample)
    {
        var over = MathF.Abs(sample) - Knee;
        return over <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(over / (1 - Knee)), sample);
    }

    /// <summary>Runs on the sound's own thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Bend(nint unused, SDL_AudioSpec* format, float* samples, int bytes)
    {
        foreach (ref var sample in new Span<float>(samples, bytes / sizeof(float)))
            sample = Bend(sample);
    }
}
