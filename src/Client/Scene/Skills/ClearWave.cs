using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The wave that crosses the screen and carries all fish away.</summary>
internal static class ClearWave
{
    /// <summary>Seconds until the wave enters the screen, and seconds that it takes to cross it.</summary>
    public const float FirstSeconds = 1.1f;
    public const float ScreenSeconds = 1.5f;

    private const float Life = 4;

    /// <returns>A timer that starts now, <see cref="FirstSeconds"/> before the wave enters the screen. The fish use it
    /// to know when the wave reaches them.</returns>
    public static ILifeTimer Show(bool isLeftToRight)
    {
        var parent = SceneObjMgr.Instance.m_UIPanelTransform;
        var direction = isLeftToRight ? 1 : -1;
        var wave = new Node("ClearWave", parent) { Scale = new(direction, 1, 1) };
        wave.Add(new Pane { Depth = -1 });
        wave.Add(
            new Sprite
            {
                Name = "Glow/wave",
                Size = new(420, 840),
                Pivot = new(0.85f, 0.5f),
            }
        );

        // The wave moves on beyond the edge at the same speed until it is completely out of sight.
        const float screenWidths = 1.4f;
        var start = new Vector3(-Stage.Width / 2 * direction, 0, 0);
        var end = new Vector3(Stage.Width * (screenWidths - 0.5f) * direction, 0, 0);
        var motions = RunningClient.Current.Stage.Motions;
        motions.Place(wave, start, end, ScreenSeconds * screenWidths, new(Delay: FirstSeconds));
        SceneRuntime.EffectMgr?.Sparks?.Wake(direction, FirstSeconds, ScreenSeconds);
        var effect = new GlobalEffectData(wave, delay: 0, Life, scaling: 1);
        GlobalEffectMgr.Instance.AddEffect(effect);
        return effect;
    }

    /// <summary>Shows a bubble at a fish that notices the coming wave.</summary>
    public static GlobalEffectData Mark(Fish fish)
    {
        var mark = new Node("Startled", SceneObjMgr.Instance.m_UIPanelTransform);
        mark.Add(new Sprite { Name = "Glow/bubble", Size = new(26) });
        var effect = new GlobalEffectData(fish, mark, delay: 0, Life, OnWindows, scaling: 1)
        {
            Offset = new(0, 0.05f, 0),
        };
        GlobalEffectMgr.Instance.AddEffect(effect);
        return effect;
    }

    private static Vector3 OnWindows(Vector3 place) =>
        new(Lens.ToScreen(place with { Z = Math.Max(place.Z, 1) }) / Stage.UnitsOfWorld, 0);
}
