using System.Globalization;
using Dorvane.Client.App;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Desktop.Robot;

/// <summary>
/// Plays a script in the real window, with the pointer and keys of the system where there is a way to move them. One step a line:
/// "until LOGIC_LOGON", "see Path/Of/Node", "gone Path", "tap Path", "key Escape", "type words", "paste words",
/// "reads Path words" for the text in a field, "hold 100 -50" with the pointer down there in window units, "release", "wait 0.5", "picture name",
/// "window 800x600", and "books" until the player's gold is what the hall's book says.
/// </summary>
public sealed class Robot(string[] lines, IHands hands, Func<bool> areBooksEqual, Action<string> picture, Action<string> log)
{
    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(30);

    private readonly Queue<string> m_Lines = new(lines.Select(line => line.Split('#')[0].Trim()).Where(line => line.Length > 0));
    private TimeSpan m_Waited;

    /// <summary>Null while it plays; then whether all went well.</summary>
    public bool? Result { get; private set; }

    /// <summary>Once a frame.</summary>
    public void Step(Stage stage, TimeSpan frame)
    {
        if (Result is not null || hands.IsBusy)
            return;
        if (!m_Lines.TryPeek(out var line))
        {
            Result = true;
            return;
        }
        m_Waited += frame;
        var (verb, what) = line.IndexOf(' ') is var at and > 0 ? (line[..at], line[(at + 1)..].Trim()) : (line, "");
        if (Do(verb, what, stage))
        {
            log("robot: " + line);
            m_Lines.Dequeue();
            m_Waited = TimeSpan.Zero;
        }
        else if (m_Waited > m_Patience)
        {
            log($"robot: \"{line}\" did not come true in {m_Patience.TotalSeconds} s.");
            picture("failed");
            Result = false;
        }
    }

    /// <summary>False as long as the step has to wait.</summary>
    private bool Do(string verb, string what, Stage stage)
    {
        switch (verb)
        {
            case "until":
                return LogicManager.Instance.ActiveLogicType.ToString() == what;
            case "see":
                return stage.Find(what) is not null;
            case "gone":
                return stage.Find(what) is null;
            case "tap" when stage.Find(what) is { } node:
                hands.Tap(Stage.PlaceOf(node));
                return true;
            case "hold" when what.Split(' ') is [var x, var y]:
                hands.Hold(new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture)));
                return true;
            case "release":
                hands.Release();
                return true;
            case "books":
                return areBooksEqual();
            case "key":
                hands.Key(what);
                return true;
            case "type":
                hands.Type(what);
                return true;
            case "paste":
                hands.Paste(what);
                return true;
            case "reads" when what.IndexOf(' ') is var end and > 0:
                return stage.Find(what[..end])?.Get<TextField>()?.Text == what[(end + 1)..];
            case "wait":
                return m_Waited.TotalSeconds >= double.Parse(what, CultureInfo.InvariantCulture);
            case "picture":
                picture(what);
                return true;
            case "window" when what.Split('x') is [var width, var height]:
                hands.Resize(int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture));
                return true;
            case "tap":
                return false;
            default:
                throw new FormatException($"The robot does not know \"{verb} {what}\".");
        }
    }
}
