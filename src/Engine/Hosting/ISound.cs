namespace Dorvane.Engine.Hosting;

/// <summary>Plays sounds. Without a sound device everything works in silence.</summary>
public interface ISound
{
    /// <summary>Reads an OGG file; null where it holds no sound.</summary>
    IClip? Load(Stream ogg);

    /// <summary>Plays a clip once and forgets it.</summary>
    /// <param name="pitch">Above 1 it sounds higher and ends sooner.</param>
    void Play(IClip clip, float volume = 1, float pitch = 1);

    /// <summary>A voice that lasts, such as the music's.</summary>
    IVoice NewVoice();
}
