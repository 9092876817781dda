/*
 * Draws gifts, taunting fish and the fish gallery. Gifts are plain layouts placed side by side,
 * while taunts need a running fish scene: paths loaded, scene objects created, fish launched and
 * time moved on by hand. Path data is loaded in the background, so code that uses it waits for
 * IsInitOK first.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;

namespace Dorvane.Desktop.Tests.Samples;

/// <summary>Other things in a fish room: gifts, taunts, relief gold and a lent cannon. Also the fish gallery.</summary>
internal sealed class Sea : Sample
{
    public Sea()
    {
        // Blocks without a time limit until the paths are loaded.
        Prepare<FishShow>(static _ => SpinWait.SpinUntil(static () => PathManager.Instance.IsInitOK));
        Fill<FishShow>(static window => Turn(window.m_BaseWndObject!, 22));
        Prepare<SceneNewGuide>(static _ => Play());
        Scene("Gifts", ShowGifts);
        Scene("Taunts", ShowTaunts);
    }

    private static void Turn(Node window, int fish)
    {
        var player = new TestStage(window.Stage!);
        for (var i = 0; i < fish; i++)
            player.Tap("FishShowWind/Sea/Next");
    }

    private static void ShowGifts()
    {
        Play();
        SceneObjMgr.Instance.SwapBackgroundImage(1);
        var i = 0;
        // Gifts stand 240 apart from -480 on, so five of them end at 480 and a sixth would stand
        // at 720.
        foreach (var gift in FishConfig.Instance.m_CharmInfo.CharmIndexMap.Values)
            Place($"Gift/{gift.ItemID}").Place = new(-480 + 240 * i++, -60, 0);
    }

    private static void ShowTaunts()
    {
        Play();
        SceneObjMgr.Instance.SwapBackgroundImage(1);
        SpinWait.SpinUntil(static () => PathManager.Instance.IsInitOK);
        // Init creates the managers that are read below, so it has to come before them.
        SceneRuntime.Init(new());
        var fish = SceneRuntime.FishMgr!;
        var view = new FishView(fish, RunningClient.Current.Stage.World, FishResManager.Instance.GetFishObj);
        SceneRuntime.EffectMgr!.Init();
        ushort id = 1;
        foreach (var kind in (byte[])[20, 23, 27])
        {
            var groups = PathManager.Instance.File.Groups;
            // Takes the first group whose first school is of this kind. The list pattern skips
            // empty groups, and First throws if no group matches.
            var group = Enumerable
                .Range(0, groups.Count)
                .First(number => groups[number].GroupDataArray is [var school, ..] && school.FishIndex == kind);
            // PathID is computed before id++ runs. With three paths, the ids 1, 2 and 3 take paths
            // 1, 2 and 0. An empty path list would divide by zero.
            fish.LaunchFish(
                new()
                {
                    GroupID = (ushort)group,
                    PathID = groups[group].PathList[id % groups[group].PathList.Length],
                    StartID = id++,
                },
                0
            );
            // Runs six seconds after each launch, so at the end the first fish has been under way
            // for 18 seconds, the second for 12 and the third for 6.
            for (var i = 0; i < 300; i++)
                fish.Update(0.02f);
        }
        view.Update(0.02f);
        SceneRuntime.EffectMgr.Update(0.02f);
    }

    /// <summary>
    /// Places a copy under the UI panel and returns it, so the caller moves the copy and not the
    /// loaded layout.
    /// </summary>
    private static Node Place(string layout) =>
        ResManager
            .Instance.LoadObject<Node>(layout, "SceneRes/UI/", ResType.SceneRes)!
            .CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
}
