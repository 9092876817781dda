using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>Lets players log on as who they are elsewhere.</summary>
public abstract class SocialNetwork
{
    /// <summary>An open id and its token.</summary>
    public event Action<string, string>? LoggedOn;

    public ISocialService Service { get; set; } = new NoSocialService();

    protected abstract string Name { get; }

    /// <summary>The action runs after a log-in, not after one that the player gave up.</summary>
    public void Login(Action? action)
    {
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        RunningClient.Current.StartInnerCoroutine(LogIn(action));
    }

    /// <summary>The name by which our servers know the player.</summary>
    protected abstract string OpenIdOf(SocialUser user);

    private IEnumerable<Wait> LogIn(Action? action)
    {
        var asked = Service.LogIn();
        yield return Wait.For(asked);
        if (!asked.IsCompletedSuccessfully || asked.GetAwaiter().GetResult() is not { } user)
        {
            LogMgr.Log($"{Name}: nobody logged in.");
            GlobalEffectMgr.Instance.CloseLoadingMessage();
            yield break;
        }
        LoggedOn?.Invoke(OpenIdOf(user), user.Token);
        action?.Invoke();
    }
}
