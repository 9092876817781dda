using System.Diagnostics;

namespace Dorvane.Bench;

public static class Timing
{
    /// <summary>Nanoseconds of each action. They take turns, and the best of many turns counts, so that a busy machine disturbs all alike.</summary>
    public static double[] Compare(params Action[] actions)
    {
        const int turns = 60, calls = 20_000;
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
