using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Lets prizes fly to the players who have won them, and caught chests into the chest window. This is only an
/// animation: the hall has already credited the prizes.
/// </summary>
public sealed class DropItemManager(Glitter glitter)
{
    private const float RestSeconds = 1.5f;
    private const float Spread = 90;
    private const float EndScale = 0.5f;

    private readonly List<DropCardItem> m_FishCards = [];

    public static Vector2 OwnCannon => CannonOf(SceneRuntime.MyClientSeat);

    public bool IsEmpty => m_FishCards.Count == 0;

    /// <summary>Position of a player's cannon, or of his gold icon if he has left.</summary>
    public static Vector2 CannonOf(byte clientSeat)
    {
        var player = SceneRuntime.PlayerMgr?.GetPlayer(clientSeat);
        return player?.Launcher.LauncherPos ?? SeatPlaces.GoldIcon(clientSeat);
    }

    /// <summary>Takes over a card that was on a fish, and lets it fly to <paramref name="end"/>.</summary>
    public void MoveCard(Node card, Vector2 end) => Fly(card, end, RestSeconds);

    /// <summary>Shows an item that a caught fish drops, and lets it fly to <paramref name="end"/>.</summary>
    public void MoveDropCard(Vector2 start, Vector2 end, uint item)
    {
        var template = ResManager.Instance.LoadObject<Node>("FishCard", "SceneRes/UI/", ResType.SceneRes);
        if (template is null)
            return;

        var card = template.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        card.SetSprite("Item", $"{item}");
        var aside = new Vector2(glitter.Chance.PlusMinus(1), glitter.Chance.PlusMinus(1));
        card.Place = new(start + aside * Spread, 0);
        Fly(card, end, RestSeconds);
    }

    /// <summary>
    /// Lets a node fly from where it is to <paramref name="end"/>. First it flashes and rests, so that the player
    /// notices it.
    /// </summary>
    public void Fly(Node card, Vector2 end, float restSeconds, float endScale = EndScale, Action? arrived = null)
    {
        glitter.Star(card.Place.AsVector2(), size: 150);
        m_FishCards.Add(new(card, end, restSeconds, endScale, Arrive));

        void Arrive()
        {
            glitter.Star(end, size: 200);
            arrived?.Invoke();
        }
    }

    public void Update(float delta)
    {
        for (var i = 0; i < m_FishCards.Count;)
        {
            var card = m_FishCards[i];
            var isUnderWay = card.Update(delta);
            if (isUnderWay)
            {
                i++;
                continue;
            }
            // The last one moves to this index and is updated next.
            Utility.ListRemoveAt(m_FishCards, i);
            card.Arrive();
        }
    }

    public void ShutDown()
    {
        m_FishCards.ForEach(static card => card.Destroy());
        m_FishCards.Clear();
    }
}
