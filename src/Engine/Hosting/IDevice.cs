using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Hosting;

/// <summary>The machine, its screen and what the system offers beside a window.</summary>
public interface IDevice
{
    /// <summary>A random name, made once per installation.</summary>
    string Id { get; }

    /// <summary>The system's language as an English word, such as "English" or "ChineseSimplified".</summary>
    string Language { get; }

    /// <summary>Where this program may keep its files.</summary>
    string DataFolder { get; }

    /// <summary>The drawing area in real pixels.</summary>
    (int Width, int Height) Screen { get; }

    string Clipboard { get; set; }

    /// <summary>Puts a picture there, from its file. False where the system takes none.</summary>
    bool CopyPicture(byte[] file);

    /// <summary>A part of what the window shows, as soon as the running frame is drawn, as a PNG file; null where nothing is.</summary>
    /// <param name="part">In window units, from the window's middle.</param>
    Task<byte[]?> Capture(Box part);

    /// <summary>Opens an address in the system's browser. False where it is no absolute http or https address, or none opened.</summary>
    bool Browse(string address);

    /// <summary>Lets the player choose a picture file; null when none was chosen.</summary>
    Task<string?> ChoosePicture();

    /// <summary>Whether the screen stays on by itself.</summary>
    void KeepAwake(bool awake);
}
