namespace Dorvane.Engine.Hosting;

/// <summary>One lasting voice: at most one clip at a time, until it is disposed of.</summary>
public interface IVoice : IDisposable
{
    float Volume { get; set; }

    void Play(IClip clip, bool loop);

    void Stop();
}
