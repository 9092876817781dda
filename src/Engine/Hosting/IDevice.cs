using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Hosting;

/// <summary>The player's machine: its screen, clipboard, browser and other services of the system.</summary>
public interface IDevice
{
    /// <summary>A random ID, created once per installation.</summary>
    string Id { get; }

    /// <summary>
    /// The game's language for this system: "ChineseSimplified" if the system's language is Chinese, otherwise
    /// "English".
    /// </summary>
    string Language { get; }

    /// <summary>The folder in which the program stores the player's data.</summary>
    string DataFolder { get; }

    /// <summary>Size of the drawing area in physical pixels.</summary>
    (int Width, int Height) Screen { get; }

    string Clipboard { get; set; }

    /// <summary>
    /// Copies a picture file to the clipboard. Returns false if the file is no picture or the system refuses it.
    /// </summary>
    bool CopyPicture(byte[] file);

    /// <summary>
    /// Takes a screenshot of a part of the window as soon as the current frame is drawn. Returns a PNG file, or null if
    /// the part has no pixels.
    /// </summary>
    /// <param name="part">In window units, with the origin in the middle of the window.</param>
    Task<byte[]?> Capture(Box part);

    /// <summary>
    /// Opens an address in the system's browser. Returns false if it isn't an absolute http or https address, or if no
    /// browser opened.
    /// </summary>
    bool Browse(string address);

    /// <summary>
    /// Lets the player choose a picture file. Returns its path, or null if he chose none or the system has no such
    /// dialogue.
    /// </summary>
    Task<string?> ChoosePicture();

    /// <summary>Sets whether the system must keep the screen on while the player does nothing.</summary>
    void KeepAwake(bool awake);
}
