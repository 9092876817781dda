using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Animation for gold that the player has bought: coins jump out of the middle of the screen and fly to his gold
/// display. The hall has already credited the gold.
/// </summary>
public static class CoinFlight
{
    private const int Coins = 14;
    private const float LeapSeconds = 0.4f;
    private const float FlySeconds = 0.5f;
    private const float SecondsBetweenCoins = 0.04f;
    private const float FadeSeconds = 0.04f;

    /// <param name="purse">Position of the gold display, in window units.</param>
    public static void To(Vector2 purse)
    {
        var layer = new Node("Coins", SceneObjMgr.Instance.m_UIPanelTransform);
        layer.Add(new Pane { Depth = (int)PanleLayer.SystemTips });
        layer.Stage!.Schedule.Run(layer, Fly(layer, new(purse, 0)));
    }

    private static IEnumerable<Wait> Fly(Node layer, Vector3 purse)
    {
        var motions = layer.Stage!.Motions;
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_GoldJump);

        // First, the coins leap out from the middle.
        for (var index = 0; index < Coins; index++)
        {
            var coin = new Node("Coin", layer);
            coin.Add(new Sprite { Name = "CommonCoin", Size = new(52) });
            // Arrange the coins like the seeds of a sunflower, so that they don't cover each other.
            const float goldenAngle = 2.4f;
            var angle = goldenAngle * index;
            var distance = 60 * MathF.Sqrt(index + 1);
            var direction = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            var position = direction * distance;
            motions.Place(coin, Vector3.Zero, position, LeapSeconds, new(Ease.Out));
        }
        yield return Wait.Seconds(LeapSeconds + 0.1f);

        // Then they fly from there into the purse, one after the other.
        for (var index = 0; index < Coins; index++)
        {
            var delay = index * SecondsBetweenCoins;
            motions.Place(layer[index], from: null, purse, FlySeconds, new(Ease.In, delay));
            // Each coin disappears when it reaches the purse.
            motions.Alpha(layer[index], from: null, to: 0, FadeSeconds, new(Ease.In, FlySeconds + delay));
        }

        const float lastDelay = (Coins - 1) * SecondsBetweenCoins;
        const float margin = 0.04f;
        yield return Wait.Seconds(lastDelay + FlySeconds + FadeSeconds + margin);
        layer.Drop();
    }
}
