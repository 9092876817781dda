using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>
/// Makes the whole mix as loud as other programs are, and turns it down for the moment where twenty sounds at once would be too much. It comes back slowly
/// enough that nobody hears it work.
/// </summary>
public static unsafe class Limiter
{
    private const float Louder = 3.5f, Ceiling = 0.9f;

    /// <summary>What is left of a loud moment after a quarter of a second.</summary>
    private const float Left = 0.37f;

    private static float m_Loudest;

    public static void Mount(SDL_AudioDeviceID device) => SDL_SetAudioPostmixCallback(device, &Limit, 0);

    /// <param name="samples">Of all channels in turn.</param>
    /// <param name="loudest">The loudest moment of late, from call to call.</param>
    public static void Limit(Span<float> samples, int channels, int rate, ref float loudest)
    {
        var fall = MathF.Pow(Left, 4f / rate);
        for (var at = 0; at + channels <= samples.Length; at += channels)
        {
            var moment = samples.Slice(at, channels);
            loudest *= fall;
            foreach (var sample in moment)
                loudest = Math.Max(loudest, MathF.Abs(sample) * Louder);
            var factor = loudest > Ceiling ? Louder * Ceiling / loudest : Louder;
            foreach (ref var sample in moment)
                sample *= factor;
        }
    }

    /// <summary>Runs on the sound's own thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Limit(nint unused, SDL_AudioSpec* format, float* samples, int bytes) =>
        Limit(new Span<float>(samples, bytes / sizeof(float)), format->channels, format->freq, ref m_Loudest);
}
