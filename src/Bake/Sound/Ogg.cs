using System.Globalization;
using System.Runtime.InteropServices;
using NVorbis;

namespace Dorvane.Bake.Sound;

public static class Ogg
{
    /// <summary>Writes an Ogg Vorbis file. The same samples always result in the same file.</summary>
    public static void Write(string path, float[][] channels, double quality)
    {
        var samples = new short[channels[0].Length * channels.Length];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(channels[i % channels.Length][i / channels.Length] * short.MaxValue);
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
        for (int read, at = 0; (read = reader.ReadSamples(samples, at, samples.Length - at)) > 0;)
            at += read;
        return
        [
            .. Enumerable
                .Range(0, reader.Channels)
                .Select(channel => samples.Where((_, i) => i % reader.Channels == channel).ToArray()),
        ];
    }
}
