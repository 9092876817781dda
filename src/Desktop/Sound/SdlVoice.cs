using Dorvane.Engine.Hosting;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>
/// Plays one sound at a time, through an SDL stream to the audio device. Use it only on the main thread.
/// </summary>
internal sealed unsafe class SdlVoice : IVoice
{
    private readonly SDL_AudioStream* m_Stream;
    private readonly float[] m_Piece = new float[8192];
    private OggClip? m_Clip;

    // Decodes a long sound while it plays; null for a short one.
    private VorbisReader? m_Reader;
    private float m_Volume = 1;
    private bool m_Loops;

    // Whether SDL has received the whole sound. It may still be playing the end.
    private bool m_IsWholeQueued;

    public SdlVoice(SDL_AudioDeviceID device)
    {
        var format = Format(channels: 2, rate: 44100);
        m_Stream = SDL_CreateAudioStream(&format, &format);
        SDL_BindAudioStream(device, m_Stream);
    }

    public bool IsDisposed { get; private set; }

    public bool IsPlaying => m_Clip is not null && (!m_IsWholeQueued || SDL_GetAudioStreamAvailable(m_Stream) > 0);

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
        m_Clip = null;
        m_Reader = null;
        m_IsWholeQueued = false;
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        Stop();
        IsDisposed = true;
        SDL_DestroyAudioStream(m_Stream);
    }

    /// <summary>
    /// Queues audio for up to a second, so that the sound survives long frames. It queues a quarter of a second at
    /// once, and the rest one piece per call, so that this frame doesn't become a long one itself.
    /// </summary>
    public void Feed()
    {
        if (m_Clip is not { } clip || m_IsWholeQueued)
            return;

        // Adds the first piece if less than a second is queued, and further ones while it is less than a quarter.
        var bytesPerSecond = clip.Rate * clip.Channels * sizeof(float);
        var enough = bytesPerSecond;
        while (SDL_GetAudioStreamQueued(m_Stream) < enough)
        {
            var isMoreToCome = QueueNext(clip);
            if (!isMoreToCome)
            {
                // The whole sound is queued: lets SDL play the queue to its last sample.
                m_IsWholeQueued = true;
                SDL_FlushAudioStream(m_Stream);
                return;
            }
            enough = bytesPerSecond / 4;
        }
    }

    private static SDL_AudioSpec Format(int channels, int rate) =>
        new()
        {
            format = SDL_AUDIO_F32,
            channels = channels,
            freq = rate,
        };

    /// <summary>Queues the next piece of the sound; false if no more will follow.</summary>
    private bool QueueNext(OggClip clip)
    {
        if (m_Reader is null)
        {
            // A short sound is a single piece, which is queued again if it loops.
            QueueSamples(clip.Samples);
            return m_Loops;
        }

        var read = m_Reader.ReadSamples(m_Piece, 0, m_Piece.Length);
        if (read == 0 && m_Loops)
        {
            m_Reader.SeekTo(0);
            read = m_Reader.ReadSamples(m_Piece, 0, m_Piece.Length);
        }
        QueueSamples(m_Piece.AsSpan(0, read));
        return read > 0;
    }

    private void QueueSamples(ReadOnlySpan<float> samples)
    {
        fixed (float* data = samples)
            SDL_PutAudioStreamData(m_Stream, (nint)data, samples.Length * sizeof(float));
    }
}
