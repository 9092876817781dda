using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Dorvane.Desktop.Window;

namespace Dorvane.Desktop.Robot;

/// <summary>
/// How a robot touches the window, in its units: moves the pointer and the keys of the whole X screen, so that everything between them and the game takes part. Needs "xdotool" and "xclip".
/// </summary>
internal sealed class SystemHands(GameWindow window)
{
    private Process? m_Moving;

    /// <summary>Still at the last thing they were told.</summary>
    public bool IsBusy => m_Moving is { HasExited: false };

    public void Tap(Vector2 at)
    {
        var place = window.ToScreen(at);
        Run("mousemove", Text(place.X), Text(place.Y), "sleep", "0.05", "mousedown", "1", "sleep", "0.05", "mouseup", "1");
    }

    /// <summary>In steps, as a hand moves: one leap would be no drag.</summary>
    public void Drag(Vector2 at, Vector2 by)
    {
        const int moves = 8;
        var words = new List<string>();
        for (var i = 0; i <= moves; i++)
        {
            var place = window.ToScreen(at + by * i / moves);
            words.AddRange(["mousemove", Text(place.X), Text(place.Y), "sleep", "0.03"]);
            if (i == 0)
                words.AddRange(["mousedown", "1", "sleep", "0.05"]);
        }
        Run([.. words, "mouseup", "1"]);
    }

    /// <summary>Turns the wheel so many clicks up, or down.</summary>
    public void Scroll(Vector2 at, int clicks)
    {
        var place = window.ToScreen(at);
        Run("mousemove", Text(place.X), Text(place.Y), "click", "--repeat", Text(Math.Abs(clicks)), clicks > 0 ? "4" : "5");
    }

    /// <summary>Moves there with the button down, and keeps it down.</summary>
    public void Hold(Vector2 at)
    {
        var place = window.ToScreen(at);
        Run("mousemove", Text(place.X), Text(place.Y), "mousedown", "1");
    }

    public void Release() => Run("mouseup", "1");

    /// <summary>By its usual name, such as "Escape" or "ctrl+a".</summary>
    // A bare virtual screen has no window manager that would give the window the keyboard.
    public void Key(string name) => Run("windowfocus", "--sync", window.SystemNumber, "key", name);

    // A character that no key has borrows one for as long as the delay; a busy window needs time to look it up there.
    public void Type(string text) =>
        Run("windowfocus", "--sync", window.SystemNumber, "type", "--delay", text.All(char.IsAscii) ? "100" : "600", text);

    /// <summary>Out of another program.</summary>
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
