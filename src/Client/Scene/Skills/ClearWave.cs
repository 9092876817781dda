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

    /// <summary>Seconds after which the wave, or the bubble at a fish, is removed.</summary>
    private const float Life = 4;

    /// <returns>A timer that starts now, <see cref="FirstSeconds"/> before the wave enters the screen. The fish use it
    /// to know when the wave reaches them.</returns>
    public static ILifeTimer Show(bool isLeftToRight)
    {
        var direction = isLeftToRight ? 1 : -1;
        var wave = NewWave(direction);

        // The wave moves from one edge of the screen to the other, and then on at the same speed until it is completely
        // out of sight.
        const float screenWidths = 1.4f;
        var distance = new Vector3(Stage.Width * screenWidths * direction, 0, 0);
        var start = new Vector3(-Stage.Width / 2 * direction, 0, 0);
        var end = start + distance;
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

    private static Node NewWave(int direction)
    {
        // The picture shows a wave that moves to the right. For the other direction it is mirrored.
        var wave = new Node("ClearWave", SceneObjMgr.Instance.m_UIPanelTransform) { Scale = new(direction, 1, 1) };
        wave.Add(new Pane { Depth = -1 });
        wave.Add(
            new Sprite
            {
                Name = "Glow/wave",
                Size = new(420, 840),
                Pivot = new(0.85f, 0.5f), // the front of the wave, which is at the node's position
            }
        );
        return wave;
    }

    /// <summary>Converts a position in the sea to that of a window at the same point of the screen.</summary>
    private static Vector3 OnWindows(Vector3 inSea)
    {
        // A point behind the camera would have no position on the screen.
        var inFront = inSea with { Z = Math.Max(inSea.Z, 1) };
        return new(Lens.ToScreen(inFront) / Stage.UnitsOfWorld, 0);
    }
}
