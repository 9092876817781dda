namespace Dorvane.Client.Platform;

/// <summary>A player's account at another service. The token proves that it is his.</summary>
public sealed record SocialUser(string Id, string Email, string Token);

/// <summary>The app of a social network or games platform on this device.</summary>
public interface ISocialService
{
    bool IsAvailable { get; }

    /// <summary>Asks the player to log in to the service. Null if he cancelled or the log-in failed.</summary>
    Task<SocialUser?> LogIn();

    /// <summary>Lets the player share a link. False if he didn't.</summary>
    Task<bool> Share(string address);

    /// <summary>Reports an action of the player to the service's statistics.</summary>
    void Note(string what);
}
