/*
 * Encodes sound by piping 16-bit samples to the program oggenc, and decodes it in-process with
 * NVorbis, converting between one array per channel and the codecs' interleaved order.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using NVorbis;

namespace Dorvane.Bake.Sound;

public static class Ogg
{
    /// <summary>Writes an Ogg Vorbis file. The same samples always result in the same file.</summary>
    public static void Write(string path, float[][] channels, double quality)
    {
        // In the file, the samples of the channels take turns.
        var samples = new short[channels[0].Length * channels.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            // With two channels, i = 5 is sample 2 of channel 1. Every channel needs at least the
            // first one's length.
            var channel = channels[i % channels.Length];
            var value = channel[i / channels.Length];
            // Values must stay within -1 to 1, which become -32767 to 32767; larger ones don't fit
            // a short.
            samples[i] = (short)MathF.Round(value * short.MaxValue);
        }
        // The fixed serial number keeps the output repeatable, since oggenc otherwise picks a
        // random one. The invariant culture keeps a decimal point in the quality.
        Tool.Run(
            MemoryMarshal.AsBytes<short>(samples),
            "oggenc", "-Q",
            "--serial", "1",
            "-q", quality.ToString(CultureInfo.InvariantCulture),
            "--raw", "--raw-bits", "16",
            "--raw-chan", $"{channels.Length}",
            "--raw-rate", $"{Band.Rate}",
            "-o", path,
            "-"
        );
    }

    public static float[][] Read(string path)
    {
        using var reader = new VorbisReader(path);
        var samples = new float[reader.TotalSamples * reader.Channels];
        var position = 0;
        int read;
        do
        {
            // One call may return fewer values than requested, so reading continues at the new
            // position until nothing more comes.
            read = reader.ReadSamples(samples, position, samples.Length - position);
            position += read;
        } while (read > 0);

        // The samples of the channels take turns.
        var channels = new float[reader.Channels][];
        for (var channel = 0; channel < channels.Length; channel++)
        {
            channels[channel] = new float[reader.TotalSamples];
            for (var i = 0; i < reader.TotalSamples; i++)
                channels[channel][i] = samples[i * channels.Length + channel];
        }
        return channels;
    }
}
