namespace Dorvane.Client.Player;

/// <summary>What the players of this device are called in the hall, by their accounts. It stands with the device's small choices.</summary>
public static class PlayerNames
{
    /// <summary>The last one's account and name, with a blank between them.</summary>
    public const string LastKey = "lastPlayer";

    /// <summary>The account that played here last; null for none.</summary>
    public static string? Last => Read(LastKey)?.Split(' ')[0];

    /// <summary>His account's name where no other is known.</summary>
    public static string Of(string account) =>
        Read(KeyOf(account)) ?? (Read(LastKey)?.Split(' ', 2) is [var last, { Length: > 0 } name] && last == account ? name : account);

    public static string KeyOf(string account) => "player." + account;

    private static string? Read(string key) => RunningClient.Current.Host.Preferences.Get(key);
}
