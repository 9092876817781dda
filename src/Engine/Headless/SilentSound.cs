/*
 * Replaces playback with lists that a test can read: one-shot sounds go to one, created voices to
 * the other.
 */
using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

/// <summary>Sound for tests: it plays nothing and records what would have been played.</summary>
public sealed class SilentSound : ISound
{
    public List<(IClip Clip, float Volume)> Played { get; } = [];

    public List<SilentVoice> Voices { get; } = [];

    /// <summary>
    /// The stream isn't read, so even invalid data gives a clip.
    /// </summary>
    public IClip? Load(Stream ogg) => new SilentClip();

    public void Play(IClip clip, float volume = 1, float pitch = 1) => Played.Add((clip, volume));

    public IVoice NewVoice()
    {
        var voice = new SilentVoice();
        // Disposing a voice doesn't remove it here.
        Voices.Add(voice);
        return voice;
    }

    private sealed class SilentClip : IClip
    {
        public TimeSpan Length => TimeSpan.FromSeconds(1);
    }
}
