namespace Dorvane.Client.Player;

/// <summary>Where a new player comes from, for the statistics.</summary>
public enum EAccountType
{
    Facebook,
    Google,
    Phone,
}
