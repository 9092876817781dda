using System.Diagnostics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Bench;

/// <summary>
/// Measures one step of the fullest possible fish table, with everything that it shows, but without drawing it.
/// </summary>
public static class TableBench
{
    private const int Fish = 300;
    private const int BulletsOfEach = 30;
    private const int Coins = 500;
    private const int Steps = 40;

    public static string Step()
    {
        using var table = new FullTable();
        var scene = table.Scene;
        var times = new double[Steps];
        var allocated = 0L;

        // Only the last of the three runs counts: it reuses the objects that the others have created. It ends before
        // the coins reach the players, because each new sum of gold is a new text, which needs memory.
        for (var run = 0; run < 3; run++)
        {
            table.Fill(Fish, BulletsOfEach);
            CatchFor(table, Coins);
            for (var i = 0; i < 12; i++)
                scene.Update(FullTable.Frame);
            allocated = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Steps; i++)
            {
                var start = Stopwatch.GetTimestamp();
                scene.Update(FullTable.Frame);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
            for (var i = 0; i < 200 && run < 2; i++)
                scene.Update(FullTable.Frame);
        }
        Array.Sort(times);
        return $"{times[Steps / 2]:0.000} ms for {scene.FishMgr.FishNum} fish, {scene.BulletMgr.Bullets.Count()} bullets and {Coins} coins (at most 1), {allocated} bytes allocated (none)";
    }

    /// <summary>Catches as many fish as it takes to have at least <paramref name="gold"/> coins in the air.</summary>
    private static void CatchFor(FullTable table, int gold)
    {
        var caught = new List<NetFishCatched>();
        var coins = 0;
        foreach (var fish in table.Scene.FishMgr.FishList)
        {
            coins += Math.Max(1, (int)FishSetting.Instance.FishDataList[fish.FishType].goldnum);
            caught.Add(new() { CatchEvent = 1, FishID = fish.FishID });
            if (coins >= gold)
                break;
        }
        table.Tell(NetCmdType.CMD_CATCHED, new NetCmdCatched { BulletID = 0, Fishs = [.. caught] });
    }
}
