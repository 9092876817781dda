using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Player;

/// <summary>The nicknames of this device's players, by account. They are stored in the device's preferences.</summary>
public static class PlayerNames
{
    // Key of the last player's account and nickname, separated by a space.
    private const string LastKey = "lastPlayer";

    /// <summary>The account that played here last; null if there is none.</summary>
    public static string? Last => Preferences.Get(LastKey)?.Split(' ')[0];

    private static IPreferences Preferences => RunningClient.Current.Host.Preferences;

    /// <summary>Returns the account's nickname, or the account name if no nickname is known.</summary>
    public static string Of(string account)
    {
        if (Preferences.Get(KeyOf(account)) is { } known)
            return known;

        var lastPlayer = Preferences.Get(LastKey)?.Split(' ', 2);
        if (lastPlayer is [var lastAccount, { Length: > 0 } name] && lastAccount == account)
            return name;
        return account;
    }

    /// <summary>Remembers the account as the last one used here, and its nickname.</summary>
    public static void Keep(string account, string name)
    {
        Preferences.Set(LastKey, $"{account} {name}");
        Preferences.Set(KeyOf(account), name);
    }

    public static void Forget(string account) => Preferences.Set(KeyOf(account), null);

    private static string KeyOf(string account) => "player." + account;
}
