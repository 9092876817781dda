using System.Diagnostics;

namespace Dorvane.Bench;

public static class Timing
{
    /// <summary>
    /// Returns how many nanoseconds each action takes. The actions are measured in turn, many times, and the best time
    /// of each counts, so that other programs on the machine disturb all of them alike.
    /// </summary>
    public static double[] Compare(params Action[] actions)
    {
        const int turns = 60,
            calls = 20_000;
        var best = new double[actions.Length];
        Array.Fill(best, double.MaxValue);
        for (var turn = 0; turn < turns; turn++)
        {
            for (var i = 0; i < actions.Length; i++)
            {
                var action = actions[i];
                var start = Stopwatch.GetTimestamp();
                for (var call = 0; call < calls; call++)
                    action();
                best[i] = Math.Min(best[i], Stopwatch.GetElapsedTime(start).TotalNanoseconds / calls);
            }
        }
        return best;
    }
}
