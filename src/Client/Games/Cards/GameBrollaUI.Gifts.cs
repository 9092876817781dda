using System.Numerics;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Games.Cards;

/// <summary>Gifts that players at the table send each other.</summary>
public sealed partial class GameBrollaUI
{
    private static readonly Vector2 m_BankerHead = new(-370, 285);

    /// <summary>
    /// Offset that makes gifts burst on a player's picture: their effects are drawn to burst above a cannon.
    /// </summary>
    private static readonly Vector2 m_GiftOffset = new(30, -120);

    private readonly SendGiftEff m_Gifts = new(PanleLayer.MiniGame);

    public override void ShutDown()
    {
        m_Gifts.ShutDown();
        base.ShutDown();
    }

    private void ShowGift(tagCharmRewardOnce gift)
    {
        if (gift.SrcUserID == Me.GetUserID())
            GlobalHallUIMgr.Instance.CloseNameCardUI();
        var from = PlaceOf(gift.SrcUserID);
        var to = PlaceOf(gift.DestUserID) + m_GiftOffset;
        m_Gifts.ShowGiftEffForBrolla(from, to, gift.CharmIndex);
    }

    /// <summary>
    /// Where a player is on the screen: at his picture, or behind the button of the player list if he has no seat.
    /// </summary>
    private Vector2 PlaceOf(uint user)
    {
        if (user == Me.GetUserID())
            return m_OwnHead;
        var seat = Table.SeatOf(user);
        if (seat >= 0)
            return m_SeatPlaces[seat];
        return user == Table.TableBankerUserInfo.dwUserID ? m_BankerHead : m_Crowd;
    }
}
