using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Gives a player some seconds for something, and shows them.</summary>
internal static class Countdown
{
    /// <summary>For a routine: ends when he has done it, or when the time is over.</summary>
    /// <param name="label">Null where nobody needs to know how many are left.</param>
    public static IEnumerable<Wait> Run(Label? label, float seconds, Func<bool> isDone)
    {
        label?.Node.Shown = true;
        while (!isDone() && seconds > 0)
        {
            label?.Write($"{(int)seconds}");
            var since = Utility.GetTickCount();
            yield return Wait.Frame;
            seconds -= Utility.Seen(Utility.TickSpan(since));
        }
        label?.Node.Shown = false;
    }
}
