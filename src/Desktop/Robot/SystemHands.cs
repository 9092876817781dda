using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Dorvane.Desktop.Window;

namespace Dorvane.Desktop.Robot;

/// <summary>
/// Lets a robot use the window, at positions in window units. It moves the real pointer and presses the real keys of
/// the X screen, so that everything between them and the game is tested, too. Needs "xdotool" and "xclip".
/// </summary>
internal sealed class SystemHands(GameWindow window)
{
    // The program that does the last action; null before the first one.
    private Process? m_Action;

    /// <summary>Whether the last action is still going on.</summary>
    public bool IsBusy => m_Action is { HasExited: false };

    public void Tap(Vector2 position) =>
        RunXdotool([.. MoveTo(position), "sleep", "0.05", "mousedown", "1", "sleep", "0.05", "mouseup", "1"]);

    /// <summary>Drags in small steps, as a hand moves: a single jump wouldn't count as a drag.</summary>
    public void Drag(Vector2 start, Vector2 distance)
    {
        const int moves = 8;
        List<string> words = [.. MoveTo(start), "sleep", "0.03", "mousedown", "1", "sleep", "0.05"];
        for (var i = 1; i <= moves; i++)
        {
            var position = start + distance * i / moves;
            words.AddRange([.. MoveTo(position), "sleep", "0.03"]);
        }
        RunXdotool([.. words, "mouseup", "1"]);
    }

    /// <summary>Turns the mouse wheel by this many clicks: up if positive, down if negative.</summary>
    public void Scroll(Vector2 position, int clicks)
    {
        var wheelButton = clicks > 0 ? "4" : "5";
        RunXdotool([.. MoveTo(position), "click", "--repeat", Text(Math.Abs(clicks)), wheelButton]);
    }

    /// <summary>
    /// Moves the pointer to a position, presses the button and keeps it down until <see cref="Release"/>.
    /// </summary>
    public void Hold(Vector2 position) => RunXdotool([.. MoveTo(position), "mousedown", "1"]);

    public void Release() => RunXdotool("mouseup", "1");

    /// <summary>Presses a key or a combination, such as "Escape" or "ctrl+a".</summary>
    public void Key(string name) => RunXdotool([.. FocusWindow(), "key", name]);

    public void Type(string text)
    {
        // xdotool assigns a character that isn't on the keyboard to a spare key until the delay (in milliseconds) is
        // over. A busy window needs that time to look it up.
        var delay = text.All(char.IsAscii) ? "100" : "600";
        RunXdotool([.. FocusWindow(), "type", "--delay", delay, text]);
    }

    /// <summary>Copies the text in another program, and pastes it into the window.</summary>
    public void Paste(string text)
    {
        // xclip continues in the background to provide the copied text, and takes a moment to announce it.
        var program = new ProcessStartInfo("xclip", ["-selection", "clipboard"]) { RedirectStandardInput = true };
        using var other = Process.Start(program)!;
        other.StandardInput.Write(text);
        other.StandardInput.Close();
        other.WaitForExit();
        RunXdotool(["sleep", "0.2", .. FocusWindow(), "key", "ctrl+v"]);
    }

    public void Resize(int width, int height) => window.Resize(width, height);

    /// <summary>Returns the words that move the pointer to a position in window units.</summary>
    private string[] MoveTo(Vector2 position)
    {
        var onScreen = window.ToScreen(position);
        return ["mousemove", Text(onScreen.X), Text(onScreen.Y)];
    }

    /// <summary>
    /// Returns the words that give the window the keyboard: a virtual screen has no window manager that would do it.
    /// </summary>
    private string[] FocusWindow() => ["windowfocus", "--sync", window.SystemNumber];

    private static string Text(float number) => ((int)number).ToString(CultureInfo.InvariantCulture);

    /// <summary>Starts xdotool without waiting for it: the window has to keep running to receive the input.</summary>
    private void RunXdotool(params string[] words)
    {
        m_Action?.Dispose();
        m_Action = Process.Start(new ProcessStartInfo("xdotool", words));
    }
}
