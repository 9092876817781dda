namespace Dorvane.Client.Platform;

/// <summary>Stands in for the social service on a desktop, which has none.</summary>
public sealed class NoSocialService : ISocialService
{
    public bool IsAvailable => false;

    public Task<SocialUser?> LogIn() => Task.FromResult<SocialUser?>(null);

    public Task<bool> Share(string address) => Task.FromResult(false);

    public void Note(string what) { }
}
