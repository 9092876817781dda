namespace Dorvane.Client.Platform;

/// <summary>A player as another service knows him. The token proves it.</summary>
public sealed record SocialUser(string Id, string Email, string Token);

/// <summary>The program of a social network or games platform on this device.</summary>
public interface ISocialService
{
    bool IsAvailable { get; }

    /// <summary>Null when the player changed his mind, or it failed.</summary>
    Task<SocialUser?> LogIn();

    /// <summary>False when he did not share it.</summary>
    Task<bool> Share(string address);

    /// <summary>Something that the player did, for its statistics.</summary>
    void Note(string what);
}
