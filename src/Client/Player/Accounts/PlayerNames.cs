using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Player;

/// <summary>What the players of this device are called in the hall, by their accounts. It stands with the device's small choices.</summary>
public static class PlayerNames
{
    // The last one's account and name, with a blank between them.
    private const string LastKey = "lastPlayer";

    /// <summary>The account that played here last; null for none.</summary>
    public static string? Last => Preferences.Get(LastKey)?.Split(' ')[0];

    private static IPreferences Preferences => RunningClient.Current.Host.Preferences;

    /// <summary>His account's name where no other is known.</summary>
    public static string Of(string account) =>
        Preferences.Get(KeyOf(account)) ?? (Preferences.Get(LastKey)?.Split(' ', 2) is [var last, { Length: > 0 } name] && last == account ? name : account);

    /// <summary>He plays here now.</summary>
    public static void Keep(string account, string name)
    {
        Preferences.Set(LastKey, $"{account} {name}");
        Preferences.Set(KeyOf(account), name);
    }

    public static void Forget(string account) => Preferences.Set(KeyOf(account), null);

    private static string KeyOf(string account) => "player." + account;
}
