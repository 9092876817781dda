using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.BossHunt;

/// <summary>Coins that leap out of the boss and fly to the player's gold.</summary>
/// <param name="coins">Has <see cref="Count"/> children, each the sprite of a coin.</param>
public sealed class HuntCoins(Node coins)
{
    public const int Count = 6;

    /// <summary>Pictures of a turning coin.</summary>
    private static readonly string[] m_Frames =
    [.. Enumerable.Range(0, GoldEffectData.Frames).Select(static frame => $"Table/coin/{frame}")];

    private readonly GoldEffectData[] m_Flights = new GoldEffectData[Count];
    private int m_FlyingCount;

    /// <param name="reach">How far the coins leap sideways and up or down at most, before they fly to the gold.</param>
    public void Throw(Vector2 from, Vector2 to, float reach, Random chance)
    {
        for (var i = 0; i < Count; i++)
        {
            var x = 2 * chance.NextSingle() - 1;
            var y = 2 * chance.NextSingle() - 1;
            m_Flights[i] = new()
            {
                Look = CoinLook.Gold,
                Start = from,
                Spot = from + new Vector2(x, y) * reach,
                End = to,
                Wait = 0.5f * i / Count,
            };
        }
        m_FlyingCount = Count;
    }

    public void Update(float delta)
    {
        if (m_FlyingCount == 0)
            return;
        m_FlyingCount = 0;
        for (var i = 0; i < Count; i++)
        {
            var coin = coins[i];
            var isFlying = m_Flights[i].Update(delta);
            coin.Shown = isFlying;
            if (!isFlying)
                continue;
            m_FlyingCount++;
            var position = m_Flights[i].Pose(out var size, out var alpha, out var frame);
            coin.Place = new(position, 0);
            coin.Scale = new(size);
            coin.Alpha = alpha;
            coin.Need<Sprite>().Name = m_Frames[frame];
        }
    }
}
