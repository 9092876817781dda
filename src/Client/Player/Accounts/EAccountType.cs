namespace Dorvane.Client.Player;

/// <summary>The service with which a player logs on, for the statistics.</summary>
public enum EAccountType
{
    Facebook,
    Google,
    Phone,
}
