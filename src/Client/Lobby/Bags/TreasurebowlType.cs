namespace Dorvane.Client.Lobby.Bags;

/// <summary>What the player does with treasure bowls.</summary>
public enum TreasurebowlType
{
    Treasurebowl_Present,
    Treasurebowl_Useing,
}
