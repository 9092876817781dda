using Dorvane.Engine.Hosting;
using NVorbis;

namespace Dorvane.Desktop.Sound;

/// <summary>A sound: short ones are kept decoded, long ones as a file in memory that is decoded while it plays.</summary>
internal sealed class OggClip : IClip
{
    private static readonly TimeSpan m_Short = TimeSpan.FromSeconds(5);

    private readonly byte[] m_File;
    private readonly float[]? m_Samples;

    private OggClip(byte[] file)
    {
        m_File = file;
        using var reader = OpenReader();
        (Channels, Rate, Length) = (reader.Channels, reader.SampleRate, reader.TotalTime);
        if (Length > m_Short)
            return;

        m_Samples = new float[reader.TotalSamples * Channels];
        for (int at = 0, read; (read = reader.ReadSamples(m_Samples, at, m_Samples.Length - at)) > 0;)
            at += read;
        m_File = [];
    }

    public int Channels { get; }

    public int Rate { get; }

    public TimeSpan Length { get; }

    /// <summary>Null for long ones: those are read piece by piece.</summary>
    public ReadOnlySpan<float> Samples => m_Samples;

    public bool IsShort => m_Samples is not null;

    public static OggClip? Read(Stream ogg)
    {
        using var copy = new MemoryStream();
        ogg.CopyTo(copy);
        try
        {
            return new(copy.ToArray());
        }
        catch (Exception fault) when (fault is ArgumentException or InvalidDataException or InvalidOperationException or EndOfStreamException)
        {
            return null;
        }
    }

    public VorbisReader OpenReader() => new(new MemoryStream(m_File, writable: false), closeOnDispose: true);
}
