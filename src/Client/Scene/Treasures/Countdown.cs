using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Gives the player some seconds to do something, and can show how many are left.</summary>
internal static class Countdown
{
    /// <summary>A routine that ends when <paramref name="isDone"/> returns true or the time is up.</summary>
    /// <param name="label">Shows the remaining seconds; null if they are not shown.</param>
    public static IEnumerable<Wait> Run(Label? label, float seconds, Func<bool> isDone)
    {
        label?.Node.Shown = true;
        while (!isDone() && seconds > 0)
        {
            label?.Write($"{(int)seconds}");
            var since = Utility.GetTickCount();
            yield return Wait.Frame;
            var frameSeconds = Utility.TickSpan(since);
            // Counts only a part of a very long frame: the player can't react while the picture stands still.
            seconds -= Utility.Seen(frameSeconds);
        }
        label?.Node.Shown = false;
    }
}
