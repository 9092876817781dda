using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games;

/// <summary>
/// Counts a shown amount up or down to a new one: a value per frame, for at most <see cref="MostFrames"/> frames,
/// ending exactly at the new amount.
/// <code>
/// CountUp.Run(m_Gold, before, after, amount => m_Gold.Text = Utility.NumberToStr(amount), End);
/// yield return Wait.For(CountUp.Steps(0, win, ShowWin));   // inside a routine
/// </code>
/// </summary>
public static class CountUp
{
    public const int MostFrames = 45;

    /// <summary>
    /// Starts counting, and shows the first value at once. The count stops if <paramref name="owner"/> is removed.
    /// </summary>
    public static Routine Run(IOwner owner, long from, long to, Action<long> show, Action? end = null) =>
        RunningClient.Current.Stage.Schedule.Run(owner, StepsAndEnd(from, to, show, end));

    public static IEnumerable<Wait> Steps(long from, long to, Action<long> show)
    {
        var difference = (Int128)to - from;
        var frames = (int)Int128.Min(Int128.Abs(difference), MostFrames);
        for (var frame = 0; frame < frames; frame++)
        {
            var sum = from + difference * frame / frames;
            show((long)sum);
            yield return Wait.EndOfFrame;
        }
        show(to);
    }

    private static IEnumerable<Wait> StepsAndEnd(long from, long to, Action<long> show, Action? end)
    {
        yield return Wait.For(Steps(from, to, show));
        end?.Invoke();
    }
}
