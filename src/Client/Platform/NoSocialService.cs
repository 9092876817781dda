namespace Dorvane.Client.Platform;

/// <summary>A desktop has no such program.</summary>
public sealed class NoSocialService : ISocialService
{
    public bool IsAvailable => false;

    public Task<SocialUser?> LogIn() => Task.FromResult<SocialUser?>(null);

    public Task<bool> Share(string address) => Task.FromResult(false);

    public void Note(string what)
    {
    }
}
