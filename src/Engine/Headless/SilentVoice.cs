/*
 * Records the last orders given to a voice, for tests to check.
 */
using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

public sealed class SilentVoice : IVoice
{
    public IClip? Clip { get; private set; }

    /// <summary>
    /// No clip ends by itself: this stays true until Stop or Dispose.
    /// </summary>
    public bool IsPlaying { get; private set; }

    public bool Loops { get; private set; }

    public float Volume { get; set; } = 1;

    public bool IsDisposed { get; private set; }

    public void Play(IClip clip, bool loop)
    {
        Clip = clip;
        Loops = loop;
        IsPlaying = true;
    }

    public void Stop()
    {
        // Loops keeps its last value.
        Clip = null;
        IsPlaying = false;
    }

    public void Dispose()
    {
        Stop();
        IsDisposed = true;
    }
}
