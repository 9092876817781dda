using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

/// <summary>
/// The fish of a table. Their paths are straight lines of 600 units from left to right, at depth 500. A fish of speed 1
/// takes 20 s for one.
/// </summary>
internal sealed class Aquarium
{
    public const int Samples = 200;

    /// <summary>A fish of kind 0 is worth 2, one of kind 1 is worth 100.</summary>
    public static readonly FishSetting Setting = new()
    {
        FishDataList = [new() { Gold = 2 }, new() { ID = 1, Gold = 100 }],
    };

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
                new()
                {
                    PathList = [0],
                    GroupDataArray = [new() { FishIndex = 0, Speed = 1, PosList = [new(0, 12, 5), new(-30, 0, 0)] }],
                },
                new()
                {
                    PathGroupData = new() { PathGroupIndex = 0, FishIndex = 1, Speed = 1 },
                },
            ],
        };
        Fish = new(new(Paths, Setting, new Random(1), Log.Add));
        Fish.Paid += Payouts.Add;
    }

    public FishPathFile Paths { get; }

    public SceneFishMgr Fish { get; }

    public List<FishPayout> Payouts { get; } = [];

    public List<string> Log { get; } = [];

    /// <summary>A straight path with an event after a third of it.</summary>
    /// <param name="times">For a stop, its duration in milliseconds; for a taunt, how often it is repeated.</param>
    public static PathLinearInterpolator Way(PathEventType what = PathEventType.EVENT_NONE, ushort times = 0)
    {
        const int length = 600;
        var samples = new SplineSampleData[Samples];
        for (var i = 0; i < Samples; i++)
        {
            var position = new Vector3(-length / 2 + (float)length * i / (Samples - 1), 0, 500);
            // Node 1 has the event. It is reached after a third of the samples, and holds for three of them.
            short node = 2;
            if (i * 3 < Samples)
                node = 0;
            else if (i * 3 < Samples + 9)
                node = 1;
            samples[i] = new(position, Quaternion.Identity, 1, node);
        }
        return new([default, new(what, times), default], samples, length);
    }

    /// <summary>Launches two small fish with layout 0, or three big ones with layout 1. Returns the first.</summary>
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
