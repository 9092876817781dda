namespace Dorvane.Client.Lobby.NameCards;

/// <summary>Where a player's name card was opened.</summary>
public enum CardsParentUIType
{
    Scene_Head,
    Friend_Head,
    Other_Head,
    Brolla_Head,
    FriendOther_Head,
}
