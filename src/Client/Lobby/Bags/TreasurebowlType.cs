namespace Dorvane.Client.Lobby.Bags;

/// <summary>What the player does with bags of gold.</summary>
public enum TreasurebowlType
{
    Treasurebowl_Present,
    Treasurebowl_Useing,
}
