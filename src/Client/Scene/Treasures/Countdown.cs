using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Gives a player some seconds for something, and shows them.</summary>
internal static class Countdown
{
    /// <summary>For a routine: ends when he has done it, or when the time is over.</summary>
    public static IEnumerable<Wait> Run(Label label, float seconds, Func<bool> isDone)
    {
        label.Node.Shown = true;
        for (var since = Utility.GetTickCount(); !isDone() && seconds - Utility.TickSpan(since) is > 0 and var left;)
        {
            label.Write($"{(int)left}");
            yield return Wait.Frame;
        }
        label.Node.Shown = false;
    }
}
