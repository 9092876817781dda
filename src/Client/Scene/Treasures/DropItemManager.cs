using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>What flies to those who have won it. It only shows: the server has given it long since.</summary>
public sealed class DropItemManager(Glitter glitter)
{
    private const float RestSeconds = 1.5f, Spread = 90, EndScale = 0.5f;

    private readonly List<DropCardItem> m_FishCards = [];

    public static Vector2 OwnCannon => CannonOf(SceneRuntime.MyClientSeat);

    public bool IsEmpty => m_FishCards.Count == 0;

    public static Vector2 CannonOf(byte clientSeat) =>
        SceneRuntime.PlayerMgr?.GetPlayer(clientSeat)?.Launcher.LauncherPos ?? SeatPlaces.GoldIcon(clientSeat);

    /// <summary>Takes over a card that was on a fish.</summary>
    public void MoveCard(Node card, Vector2 end) => Fly(card, end, RestSeconds);

    /// <summary>A thing that a caught fish drops.</summary>
    public void MoveDropCard(Vector2 start, Vector2 end, uint item)
    {
        if (ResManager.Instance.LoadObject<Node>("FishCard", "SceneRes/UI/", ResType.SceneRes)?.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform) is not { } card)
            return;
        card.SetSprite("Item", $"{item}");
        card.Place = new(start + new Vector2(glitter.Chance.NextSingle() * 2 - 1, glitter.Chance.NextSingle() * 2 - 1) * Spread, 0);
        Fly(card, end, RestSeconds);
    }

    /// <summary>Anything, from where it is. The player's eyes have to find it before it flies.</summary>
    public void Fly(Node card, Vector2 end, float restSeconds, float endScale = EndScale, Action? arrived = null)
    {
        glitter.Star(card.Place.AsVector2(), 150);
        m_FishCards.Add(new(card, end, restSeconds, endScale, () =>
        {
            glitter.Star(end, 200);
            arrived?.Invoke();
        }));
    }

    public void Update(float delta)
    {
        for (var i = 0; i < m_FishCards.Count;)
        {
            var card = m_FishCards[i];
            if (card.Update(delta))
            {
                i++;
                continue;
            }
            // The last one takes this place and has its turn next.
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
