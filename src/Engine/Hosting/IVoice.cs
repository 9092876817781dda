namespace Dorvane.Engine.Hosting;

/// <summary>Plays one clip at a time, until it is disposed.</summary>
public interface IVoice : IDisposable
{
    float Volume { get; set; }

    void Play(IClip clip, bool loop);

    void Stop();
}
