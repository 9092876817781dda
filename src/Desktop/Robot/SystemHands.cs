using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Desktop.Window;

namespace Dorvane.Desktop.Robot;

/// <summary>
/// Moves the pointer and the keys of the whole X screen, so that everything between them and the game takes part. Needs "xdotool" and "xclip".
/// </summary>
internal sealed class SystemHands(GameWindow window) : IHands
{
    private Process? m_Moving;

    public bool IsBusy => m_Moving is { HasExited: false };

    public void Tap(Vector2 at)
    {
        var place = window.ToScreen(at);
        Run("mousemove", Text(place.X), Text(place.Y), "sleep", "0.05", "mousedown", "1", "sleep", "0.05", "mouseup", "1");
    }

    public void Hold(Vector2 at)
    {
        var place = window.ToScreen(at);
        Run("mousemove", Text(place.X), Text(place.Y), "mousedown", "1");
    }

    public void Release() => Run("mouseup", "1");

    // A bare virtual screen has no window manager that would give the window the keyboard.
    public void Key(string name) => Run("windowfocus", "--sync", window.SystemNumber, "key", name);

    // A character that no key has borrows one for as long as the delay; a busy window needs time to look it up there.
    public void Type(string text) =>
        Run("windowfocus", "--sync", window.SystemNumber, "type", "--delay", text.All(char.IsAscii) ? "100" : "600", text);

    public void Paste(string text)
    {
        // It goes on behind the scenes as the program that the text comes from, and takes a moment to say so.
        using var other = Process.Start(new ProcessStartInfo("xclip", ["-selection", "clipboard"]) { RedirectStandardInput = true })!;
        other.StandardInput.Write(text);
        other.StandardInput.Close();
        other.WaitForExit();
        Run("sleep", "0.2", "windowfocus", "--sync", window.SystemNumber, "key", "ctrl+v");
    }

    public void Resize(int width, int height) => window.Resize(width, height);

    private static string Text(float number) => ((int)number).ToString(CultureInfo.InvariantCulture);

    /// <summary>Does not wait: the window must go on to see what happens.</summary>
    private void Run(params string[] words)
    {
        m_Moving?.Dispose();
        m_Moving = Process.Start(new ProcessStartInfo("xdotool", words));
    }
}
