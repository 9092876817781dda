/*
 * Steps a SceneFishMgr on its own, with no client, stage or drawing around it. It launches groups
 * until the sea is full, slows the fish so that their number holds, and then times each update by
 * itself. The first half of the steps also warms up the code before allocations are counted.
 */
using System.Diagnostics;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Desktop;
using Dorvane.Engine.Hosting;

namespace Dorvane.Bench;

/// <summary>A table as full as it gets, without anybody who looks.</summary>
public static class FishBench
{
    private const int Fish = 300, Steps = 600;

    public static string Step()
    {
        var paths = new FishPathFile();
        using (var file = new BinaryReader(new FolderAssets(AssetFolder.Find()).Open("PathRes/NewFishData.bytes")!))
            paths.Read(file);
        var sea = new SceneFishMgr(new(paths, new FishSetting(), new Random(3), _ => { }));
        ushort id = 1;
        while (sea.FishNum < Fish)
        {
            // The ids run 1, 41, 81, 121, so id % 60 goes round the groups 1, 41 and 21. A launch
            // may add several fish, so the total can pass 300.
            sea.LaunchFish(new() { GroupID = (ushort)(id % 60), PathID = paths.Groups[id % 60].PathList[0], StartID = id }, 1.5f);
            id += 40;
        }

        // Nobody may leave meanwhile: all swim at a tenth of their speed, and half of them are slowed down.
        foreach (var fish in sea.FishList)
        {
            fish.Controller.TimeController.OrignalSpeed *= 0.1f;
            if (fish.FishID % 2 == 0)
                fish.AddOpt(new FishOptReduction(0.5f, new(0.5f, 1, 100, 1)));
        }
        var times = new double[Steps];
        var allocated = 0L;
        for (var i = 0; i < Steps; i++)
        {
            // Only steps 300 to 599 count for memory, while the times cover all 600.
            if (i == Steps / 2)
                allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            sea.Update(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        // After sorting, index 300 holds the median, so a few slow steps don't move the result.
        return $"{times[Steps / 2]:0.000} ms for {sea.FishNum} (at most 0.6), {allocated} bytes allocated (none)";
    }
}
