using Dorvane.Engine.Hosting;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>One stream to the device. Main thread only.</summary>
internal sealed unsafe class SdlVoice : IVoice
{
    private readonly SDL_AudioStream* m_Stream;
    private readonly float[] m_Piece = new float[8192];
    private OggClip? m_Clip;
    private VorbisReader? m_Reader;
    private float m_Volume = 1;
    private bool m_Loops;
    private bool m_IsFed;

    public SdlVoice(SDL_AudioDeviceID device)
    {
        var format = Format(2, 44100);
        m_Stream = SDL_CreateAudioStream(&format, &format);
        SDL_BindAudioStream(device, m_Stream);
    }

    public bool IsDisposed { get; private set; }

    public bool IsPlaying => m_Clip is not null && (!m_IsFed || SDL_GetAudioStreamAvailable(m_Stream) > 0);

    public float Volume
    {
        get => m_Volume;
        set
        {
            m_Volume = Math.Clamp(value, 0, 1);
            SDL_SetAudioStreamGain(m_Stream, m_Volume);
        }
    }

    public float Pitch
    {
        set => SDL_SetAudioStreamFrequencyRatio(m_Stream, value);
    }

    public void Play(IClip clip, bool loop)
    {
        Stop();
        m_Clip = (OggClip)clip;
        m_Loops = loop;
        var format = Format(m_Clip.Channels, m_Clip.Rate);
        SDL_SetAudioStreamFormat(m_Stream, &format, null);
        if (!m_Clip.IsShort)
            m_Reader = m_Clip.OpenReader();
        Feed();
    }

    public void Stop()
    {
        SDL_ClearAudioStream(m_Stream);
        m_Reader?.Dispose();
        (m_Clip, m_Reader, m_IsFed) = (null, null, false);
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        Stop();
        IsDisposed = true;
        SDL_DestroyAudioStream(m_Stream);
    }

    /// <summary>Keeps a second ahead, for frames that take long: a quarter of it at once, and the rest piece by piece, so that this one doesn't.</summary>
    public void Feed()
    {
        if (m_Clip is not { } clip || m_IsFed)
            return;
        var second = clip.Rate * clip.Channels * sizeof(float);
        for (var most = second; SDL_GetAudioStreamQueued(m_Stream) < most; most = second / 4)
        {
            if (!Put(clip))
            {
                // Nothing more will come: play it to its last sample.
                m_IsFed = true;
                SDL_FlushAudioStream(m_Stream);
                return;
            }
        }
    }

    private static SDL_AudioSpec Format(int channels, int rate) => new() { format = SDL_AUDIO_F32, channels = channels, freq = rate };

    /// <summary>The next piece; false at the end of a sound that does not loop.</summary>
    private bool Put(OggClip clip)
    {
        if (m_Reader is null)
        {
            Put(clip.Samples);
            return m_Loops;
        }
        var read = m_Reader.ReadSamples(m_Piece, 0, m_Piece.Length);
        if (read == 0 && m_Loops)
        {
            m_Reader.SeekTo(0);
            read = m_Reader.ReadSamples(m_Piece, 0, m_Piece.Length);
        }
        Put(m_Piece.AsSpan(0, read));
        return read > 0;
    }

    private void Put(ReadOnlySpan<float> samples)
    {
        fixed (float* data = samples)
            SDL_PutAudioStreamData(m_Stream, (nint)data, samples.Length * sizeof(float));
    }
}
