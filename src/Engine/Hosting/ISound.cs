namespace Dorvane.Engine.Hosting;

/// <summary>Plays sounds. Without a sound device everything works, but silently.</summary>
public interface ISound
{
    /// <summary>Reads an OGG file; null if it contains no sound.</summary>
    IClip? Load(Stream ogg);

    /// <summary>Plays a clip once. It can't be stopped or changed afterwards.</summary>
    /// <param name="pitch">1 is the normal pitch; above 1, the clip sounds higher and is shorter.</param>
    void Play(IClip clip, float volume = 1, float pitch = 1);

    /// <summary>Creates a voice that the caller controls, for example for music.</summary>
    IVoice NewVoice();
}
