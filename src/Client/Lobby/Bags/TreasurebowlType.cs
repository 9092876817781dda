namespace Dorvane.Client.Lobby.Bags;

/// <summary>What happens to bags of gold.</summary>
public enum TreasurebowlType
{
    Treasurebowl_Present,
    Treasurebowl_Useing,
}
