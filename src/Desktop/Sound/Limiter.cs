using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>
/// Makes the whole mix as loud as other programs, and turns it down when many sounds at once would be too loud. The
/// volume returns slowly enough that nobody notices the change.
/// </summary>
public static unsafe class Limiter
{
    // How much louder the mix becomes, as long as its peaks stay below the ceiling.
    private const float Gain = 3.5f;
    private const float Ceiling = 0.9f;

    /// <summary>Fraction of a measured peak that still counts after a quarter of a second.</summary>
    private const float KeptPeak = 0.37f;

    private static float m_Loudest;

    public static void Mount(SDL_AudioDeviceID device) => SDL_SetAudioPostmixCallback(device, &Limit, 0);

    /// <summary>Amplifies and limits the samples in place.</summary>
    /// <param name="samples">Interleaved samples of all channels.</param>
    /// <param name="loudest">The recent peak after the amplification, which decays over time. Pass the same variable in
    /// each call.</param>
    public static void Limit(Span<float> samples, int channels, int rate, ref float loudest)
    {
        // How much of the peak is left after one sample, if KeptPeak is left after a quarter of a second.
        var fall = MathF.Pow(KeptPeak, 4f / rate);
        for (var start = 0; start + channels <= samples.Length; start += channels)
        {
            // One sample of each channel.
            var frame = samples.Slice(start, channels);
            loudest *= fall;
            foreach (var sample in frame)
                loudest = Math.Max(loudest, MathF.Abs(sample) * Gain);
            var factor = Gain;
            if (loudest > Ceiling)
                factor = Gain * Ceiling / loudest;
            foreach (ref var sample in frame)
                sample *= factor;
        }
    }

    /// <summary>Called by SDL on the audio thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Limit(nint _, SDL_AudioSpec* format, float* samples, int bytes) =>
        Limit(new Span<float>(samples, bytes / sizeof(float)), format->channels, format->freq, ref m_Loudest);
}
