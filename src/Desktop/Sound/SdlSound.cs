using Dorvane.Engine.Hosting;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Sound;

/// <summary>
/// Plays sounds on the system's audio device; SDL mixes one stream for each voice. Without a device, sounds play
/// silently at their normal speed.
/// </summary>
public sealed unsafe class SdlSound : ISound, IDisposable
{
    private const int MostAtOnce = 32;

    private readonly SDL_AudioDeviceID m_Device;

    // Voices that the game controls itself, until it disposes them.
    private readonly List<SdlVoice> m_Voices = [];

    // Voices for sounds that are played only once.
    private readonly SdlVoice[] m_OnceVoices = new SdlVoice[MostAtOnce];

    /// <param name="log">Receives a message if there is no audio device.</param>
    public SdlSound(Action<string> log)
    {
        if (!TryOpen(out m_Device))
        {
            log($"No sound device ({SDL_GetError()}): playing in silence.");
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy");
            if (!TryOpen(out m_Device))
                throw new MissingException($"Not even silent sound works ({SDL_GetError()}).");
        }
        Limiter.Mount(m_Device);
        for (var i = 0; i < MostAtOnce; i++)
            m_OnceVoices[i] = new(m_Device);
    }

    public IClip? Load(Stream ogg) => OggClip.Read(ogg);

    /// <summary>Plays a sound once. If all voices are busy, the sound is skipped.</summary>
    public void Play(IClip clip, float volume = 1, float pitch = 1)
    {
        var voice = Array.Find(m_OnceVoices, static voice => !voice.IsPlaying);
        if (voice is null)
            return;

        voice.Volume = volume;
        voice.Pitch = pitch;
        voice.Play(clip, loop: false);
    }

    public IVoice NewVoice()
    {
        var voice = new SdlVoice(m_Device);
        m_Voices.Add(voice);
        return voice;
    }

    /// <summary>Call once in each frame: it queues the next part of the sounds that are playing.</summary>
    public void Update()
    {
        m_Voices.RemoveAll(static voice => voice.IsDisposed);
        foreach (var voice in m_Voices)
            voice.Feed();
        foreach (var voice in m_OnceVoices)
            voice.Feed();
    }

    /// <summary>Call this before the window closes: otherwise the program hangs.</summary>
    public void Dispose()
    {
        foreach (var voice in m_Voices.Concat(m_OnceVoices))
            voice.Dispose();
        SDL_CloseAudioDevice(m_Device);
    }

    private static bool TryOpen(out SDL_AudioDeviceID device)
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
