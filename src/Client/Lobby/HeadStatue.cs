namespace Dorvane.Client.Lobby;

/// <summary>What the head bar shows: the player, or his contest.</summary>
public enum HeadStatue
{
    Head_Normal,
    Head_Contest,
}
