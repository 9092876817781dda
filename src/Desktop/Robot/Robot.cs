using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Desktop.Robot;

/// <summary>
/// Plays a script in the real window, with the system's pointer and keyboard. "tests/rounds/README.md" lists the
/// commands.
/// </summary>
internal sealed class Robot(IEnumerable<Step> steps, SystemHands hands, ScriptedRound round, RobotClock clock)
{
    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(30);

    private readonly Queue<Step> m_Steps = new(steps);

    // By the path of the node that showed the number.
    private readonly Dictionary<string, double> m_NotedNumbers = [];

    // When the current step began, as a timestamp.
    private long m_StepStart = clock.GetTimestamp();

    /// <summary>Null while the script is playing; then whether every step succeeded.</summary>
    public bool? Result { get; private set; }

    /// <summary>Whether the robot is only waiting, in a "wait" or "await" step, so that time may pass faster.</summary>
    public bool IsIdle => !hands.IsBusy && m_Steps.TryPeek(out var step) && step.Verb is "wait" or "await";

    /// <summary>Call once for each frame that is shown.</summary>
    public void Act(Stage stage)
    {
        if (Result is not null || hands.IsBusy)
            return;
        if (!m_Steps.TryPeek(out var step))
        {
            Result = true;
            return;
        }

        var waited = clock.GetElapsedTime(m_StepStart);
        var isDone = TryStep(step, stage, waited);
        if (isDone)
        {
            round.Log(step.ToString());
            m_Steps.Dequeue();
            m_StepStart = clock.GetTimestamp();
        }
        else if (waited > m_Patience && step.Verb is not ("wait" or "await"))
        {
            round.Log($"{step} did not come true in {m_Patience.TotalSeconds} s.");
            round.TakePicture("failed");
            Result = false;
        }
    }

    /// <summary>
    /// Tries to do a step. Returns false if the step has to wait, and must be tried again in the next frame.
    /// </summary>
    private bool TryStep(in Step step, Stage stage, TimeSpan waited)
    {
        var what = step.What;
        // Many commands have the path of a node as their first argument, and further words after it.
        var space = what.IndexOf(' ');
        var path = space > 0 ? what[..space] : what;
        var words = space > 0 ? what[(space + 1)..] : "";
        // Null if no visible node has this path, and in steps whose argument isn't a path.
        var node = stage.Find(path);
        switch (step.Verb)
        {
            case "until":
                return LogicManager.Instance.ActiveLogicType.ToString() == what;
            case "wait":
                return waited.TotalSeconds >= Number(what);
            case "see" or "await":
                return node is not null;
            case "gone":
                return node is null;
            case "reads":
                return node is not null && Texts(node).Contains(words);
            case "books":
                return round.MatchesHall();
            case "note":
                return TryNote(path, node);
            case "more" or "less":
                return IsMoreOrLess(step.Verb, path, node);
            case "tap" or "drag" or "scroll" or "copy":
                if (node is not null)
                    UseNode(node, step.Verb, words);
                return node is not null;
            case "hold" or "release" or "key" or "type" or "paste" or "window":
                UseWindow(step.Verb, what);
                return true;
            default:
                ArrangeRound(step, path, words);
                return true;
        }
    }

    /// <summary>Does something with a node, by mouse or keyboard.</summary>
    private void UseNode(Node node, string verb, string words)
    {
        switch (verb)
        {
            case "tap":
                hands.Tap(Stage.PlaceOf(node));
                break;
            case "drag":
                hands.Drag(Stage.PlaceOf(node), Point(words));
                break;
            case "scroll":
                hands.Scroll(Stage.PlaceOf(node), (int)Number(words));
                break;
            case "copy":
                // Types the last number that the node shows, such as a code.
                var numbers = Texts(node).SelectMany(static text => Regex.Matches(text, "[0-9]+"));
                hands.Type(numbers.Last().Value);
                break;
        }
    }

    private void UseWindow(string verb, string what)
    {
        switch (verb)
        {
            case "hold":
                hands.Hold(Point(what));
                break;
            case "release":
                hands.Release();
                break;
            case "key":
                hands.Key(what);
                break;
            case "type":
                hands.Type(what);
                break;
            case "paste":
                hands.Paste(what);
                break;
            case "window":
                // Such as "800x600".
                var size = Point(what.Replace('x', ' '));
                hands.Resize((int)size.X, (int)size.Y);
                break;
        }
    }

    /// <summary>Does a step that needs neither mouse nor keyboard, such as giving the player gold.</summary>
    /// <param name="firstWord">The first word of the step's argument.</param>
    /// <param name="otherWords">The words after it; empty if there are none.</param>
    private void ArrangeRound(in Step step, string firstWord, string otherWords)
    {
        var what = step.What;
        switch (step.Verb)
        {
            case "luck":
                round.BringLuck(what == "on");
                break;
            case "gold":
                round.SetGold((uint)Number(what));
                break;
            case "picture":
                round.TakePicture(what);
                break;
            case "give":
                var itemID = (uint)Number(firstWord);
                var count = (uint)Number(otherWords);
                round.Give(itemID, count);
                break;
            case "vip":
                round.SetVip((byte)Number(what));
                break;
            case "clock":
                round.SetClock(TimeOnly.Parse(what, CultureInfo.InvariantCulture));
                break;
            case "player":
                round.ShowPlayer((int)Number(what));
                break;
            default:
                throw new MissingException($"The robot does not understand {step}.");
        }
    }

    /// <summary>Notes the number that a node shows. Returns false if there is no node or it shows no number.</summary>
    private bool TryNote(string path, Node? node)
    {
        if (ShownNumber(node) is not { } number)
            return false;
        m_NotedNumbers[path] = number;
        return true;
    }

    /// <summary>
    /// Returns whether the number that a node shows is now more or less than the noted one. False if there is no node
    /// or it shows no number.
    /// </summary>
    private bool IsMoreOrLess(string verb, string path, Node? node)
    {
        if (ShownNumber(node) is not { } number)
            return false;
        var noted = m_NotedNumbers[path];
        return verb == "more" ? number > noted : number < noted;
    }

    /// <summary>Returns the first number that a node shows; null if there is no node or no number.</summary>
    private static double? ShownNumber(Node? node)
    {
        if (node is null)
            return null;
        var text = Texts(node).FirstOrDefault(text => text.Any(char.IsAsciiDigit));
        // Accepts thousands separators, too: 1,286,500.
        return double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    /// <summary>Returns what is typed into a node's text fields, and what its visible labels show.</summary>
    private static IEnumerable<string> Texts(Node node) =>
        [
            .. node.All<TextField>().Select(field => field.Text),
            .. node.All<Label>().Where(label => label.Node.Visible).Select(label => ColourMarks.Strip(label.Text)),
        ];

    private static double Number(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new MissingException($"\"{text}\" is no number.");

    private static Vector2 Point(string text) =>
        text.Split(' ') is [var x, var y]
            ? new((float)Number(x), (float)Number(y))
            : throw new MissingException($"\"{text}\" are not two numbers.");
}
