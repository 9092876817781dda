using System.Buffers.Binary;
using Dorvane.Engine.Hosting;
using NVorbis;

namespace Dorvane.Desktop.Sound;

/// <summary>
/// A sound. Short ones are kept decoded; long ones are kept as an OGG file in memory, and decoded while they play.
/// </summary>
internal sealed class OggClip : IClip
{
    // Where the first page of a file has the format, in bytes.
    private const int FirstPacket = 28;
    private const int ChannelsOffset = FirstPacket + 11;
    private const int RateOffset = FirstPacket + 12;

    // Where the last page has the number of its last sample, which is the length of the sound.
    private const int SampleNumberOffset = 6;

    private static readonly TimeSpan m_Short = TimeSpan.FromSeconds(5);

    private readonly byte[] m_File;
    private readonly Task<float[]>? m_Samples;

    private OggClip(byte[] file)
    {
        m_File = file;
        Channels = file[ChannelsOffset];
        Rate = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(RateOffset));
        // Each page begins with these letters.
        var lastPageStart = file.AsSpan().LastIndexOf("OggS"u8);
        var lastPage = file.AsSpan(lastPageStart);
        var samplesPerChannel = BinaryPrimitives.ReadInt64LittleEndian(lastPage[SampleNumberOffset..]);
        Length = TimeSpan.FromSeconds(samplesPerChannel / (double)Rate);

        // Short sounds are decoded on another thread: at the start, one frame loads dozens.
        if (Length <= m_Short)
            m_Samples = Task.Run(Decode);
    }

    public int Channels { get; }

    public int Rate { get; }

    public TimeSpan Length { get; }

    /// <summary>
    /// The decoded samples of a short sound; waits until they are ready. Empty for a long sound, which is read with
    /// <see cref="OpenReader"/>.
    /// </summary>
    public ReadOnlySpan<float> Samples => m_Samples is null ? default : m_Samples.GetAwaiter().GetResult();

    public bool IsShort => m_Samples is not null;

    public static OggClip? Read(Stream ogg)
    {
        using var copy = new MemoryStream();
        ogg.CopyTo(copy);
        var file = copy.ToArray();
        var isOgg = file.Length > 2 * FirstPacket && file.AsSpan(FirstPacket).StartsWith("\u0001vorbis"u8);
        return isOgg ? new(file) : null;
    }

    public VorbisReader OpenReader() => new(new MemoryStream(m_File, writable: false), closeOnDispose: true);

    /// <summary>Decodes the whole sound. If the file is damaged, the sound is silent from there on.</summary>
    private float[] Decode()
    {
        var samplesPerChannel = (int)Math.Round(Length.TotalSeconds * Rate);
        var samples = new float[samplesPerChannel * Channels];
        try
        {
            using var reader = OpenReader();
            var position = 0;
            int read;
            do
            {
                read = reader.ReadSamples(samples, position, samples.Length - position);
                position += read;
            } while (read > 0);
        }
        catch (Exception fault) when (IsDamage(fault)) { }
        return samples;
    }

    private static bool IsDamage(Exception fault) =>
        fault is ArgumentException or InvalidDataException or InvalidOperationException or EndOfStreamException;
}
