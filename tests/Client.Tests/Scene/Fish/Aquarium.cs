using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

/// <summary>A table's fish on straight ways of 600 units at depth 500, from left to right. A fish of speed 1 needs 20 s for one.</summary>
internal sealed class Aquarium
{
    public const int Samples = 200;

    /// <summary>Kind 0 is worth 2, kind 1 is worth 100.</summary>
    public static readonly FishSetting Setting = new() { FishDataList = [new() { Gold = 2 }, new() { ID = 1, Gold = 100 }] };

    public Aquarium(PathEventType what = PathEventType.EVENT_NONE, ushort times = 0)
    {
        var pair = new FishPathFile.PathPair(Way(what, times), Way(what, times));
        Paths = new()
        {
            Paths = [pair],
            PathGroups = [new([pair.Normal, pair.Normal, pair.Normal], [pair.Inverted, pair.Inverted, pair.Inverted])],
            Fish = [new(new(20, 10, 5), [1, 0.8f, 1.5f, 1]), new(new(100, 50, 20), [1, 1, 2, 1])],
            Groups =
            [
                new() { PathList = [0], GroupDataArray = [new() { FishIndex = 0, Speed = 1, PosList = [new(0, 12, 5), new(-30, 0, 0)] }] },
                new() { PathGroupData = new() { PathGroupIndex = 0, FishIndex = 1, Speed = 1 } },
            ],
        };
        Fish = new(new(Paths, Setting, new Random(1), Log.Add));
        Fish.Paid += Payouts.Add;
    }

    public FishPathFile Paths { get; }

    public SceneFishMgr Fish { get; }

    public List<FishPayout> Payouts { get; } = [];

    public List<string> Log { get; } = [];

    /// <summary>After a third of the way there may be something that holds a fish up.</summary>
    public static PathLinearInterpolator Way(PathEventType what = PathEventType.EVENT_NONE, ushort times = 0) =>
        new([default, new(what, times), default], [.. Enumerable.Range(0, Samples).Select(i =>
            new SplineSampleData(new(-300 + 600f * i / (Samples - 1), 0, 500), Quaternion.Identity, 1, (short)(i * 3 < Samples ? 0 : i * 3 < Samples + 9 ? 1 : 2)))], 600);

    /// <summary>Two small fish, or three big ones.</summary>
    public Fish Launch(ushort layout = 0, ushort id = 1, float age = 0)
    {
        Fish.LaunchFish(new() { GroupID = layout, StartID = id }, age);
        return Fish.FindFishByID(id)!;
    }

    public void Step(float seconds)
    {
        for (var left = seconds; left > 0.0001f; left -= 0.02f)
            Fish.Update(Math.Min(left, 0.02f));
    }
}
