using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The wave that crosses the screen and takes all fish along.</summary>
internal static class ClearWave
{
    /// <summary>When it comes into view, and how long it takes across the screen.</summary>
    public const float FirstSeconds = 1.1f, ScreenSeconds = 1.5f;

    private const float Life = 4;

    /// <returns>By its time the fish know when it reaches them.</returns>
    public static ILifeTimer Show(bool isLeftToRight)
    {
        var (parent, way) = (SceneObjMgr.Instance.m_UIPanelTransform, isLeftToRight ? 1 : -1);
        var wave = new Node("ClearWave", parent) { Scale = new(way, 1, 1) };
        wave.Add(new Pane { Depth = -1 });
        wave.Add(new Sprite { Name = "Glow/wave", Size = new(420, 840), Pivot = new(0.85f, 0.5f) });

        // It runs on beyond the screen at the same pace, until all of it is out of sight.
        const float beyond = 1.4f;
        RunningClient.Current.Stage.Motions.Place(wave, new(-Stage.Width / 2 * way, 0, 0), new(Stage.Width * (beyond - 0.5f) * way, 0, 0), ScreenSeconds * beyond, new(Delay: FirstSeconds));
        SceneRuntime.EffectMgr?.Sparks?.Wake(way, FirstSeconds, ScreenSeconds);
        var effect = new GlobalEffectData(wave, 0, Life, 1);
        GlobalEffectMgr.Instance.AddEffect(effect);
        return effect;
    }

    /// <summary>A fish notices what is coming.</summary>
    public static GlobalEffectData Mark(Fish fish)
    {
        var mark = new Node("Startled", SceneObjMgr.Instance.m_UIPanelTransform);
        mark.Add(new Sprite { Name = "Glow/bubble", Size = new(26) });
        var effect = new GlobalEffectData(fish, mark, 0, Life, OnWindows, 1) { Offset = new(0, 0.05f, 0) };
        GlobalEffectMgr.Instance.AddEffect(effect);
        return effect;
    }

    private static Vector3 OnWindows(Vector3 place) => new(Lens.ToScreen(place with { Z = Math.Max(place.Z, 1) }) / Stage.UnitsOfWorld, 0);
}
