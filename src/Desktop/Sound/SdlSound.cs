using Dorvane.Engine.Hosting;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>Plays through the system's sound device; SDL mixes one stream for each voice. Without a device all goes on in silence, at the right speed.</summary>
public sealed unsafe class SdlSound : ISound, IDisposable
{
    private const int MostAtOnce = 32;

    private readonly SDL_AudioDeviceID m_Device;
    private readonly List<SdlVoice> m_Voices = [];
    private readonly SdlVoice[] m_Spare = new SdlVoice[MostAtOnce];

    /// <summary>The line tells when there is no device.</summary>
    public SdlSound(Action<string> log)
    {
        if (!Open(out m_Device))
        {
            log($"No sound device ({SDL_GetError()}): playing in silence.");
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy");
            if (!Open(out m_Device))
                throw new MissingException($"Not even silent sound works ({SDL_GetError()}).");
        }
        Limiter.Mount(m_Device);
        for (var i = 0; i < MostAtOnce; i++)
            m_Spare[i] = new(m_Device);
    }

    public IClip? Load(Stream ogg) => OggClip.Read(ogg);

    /// <summary>When all voices are busy the sound is left out.</summary>
    public void Play(IClip clip, float volume = 1, float pitch = 1)
    {
        if (Array.Find(m_Spare, static voice => !voice.IsPlaying) is not { } voice)
            return;
        (voice.Volume, voice.Pitch) = (volume, pitch);
        voice.Play(clip, loop: false);
    }

    public IVoice NewVoice()
    {
        var voice = new SdlVoice(m_Device);
        m_Voices.Add(voice);
        return voice;
    }

    /// <summary>Once a frame: lasting sounds are decoded a little ahead.</summary>
    public void Update()
    {
        m_Voices.RemoveAll(static voice => voice.IsDisposed);
        foreach (var voice in m_Voices)
            voice.Feed();
        foreach (var voice in m_Spare)
            voice.Feed();
    }

    /// <summary>Before the window closes, or the program would hang.</summary>
    public void Dispose()
    {
        foreach (var voice in m_Voices.Concat(m_Spare))
            voice.Dispose();
        SDL_CloseAudioDevice(m_Device);
    }

    private static bool Open(out SDL_AudioDeviceID device)
    {
        device = default;
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device != 0)
            return true;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return false;
    }
}
