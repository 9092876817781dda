using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>Lets players log on with their account of a social network.</summary>
public abstract class SocialNetwork
{
    /// <summary>Raised after a log-in at the network, with the player's open ID and token.</summary>
    public event Action<string, string>? LoggedOn;

    public ISocialService Service { get; set; } = new NoSocialService();

    protected abstract string Name { get; }

    /// <summary>Starts the log-in at the network. <paramref name="action"/> only runs if the log-in succeeds.</summary>
    public void Login(Action? action)
    {
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        RunningClient.Current.StartInnerCoroutine(LogIn(action));
    }

    /// <summary>Returns the open ID by which our servers identify the player.</summary>
    protected abstract string OpenIdOf(SocialUser user);

    private IEnumerable<Wait> LogIn(Action? action)
    {
        var asked = Service.LogIn();
        yield return Wait.For(asked);
        var user = asked.IsCompletedSuccessfully ? asked.GetAwaiter().GetResult() : null;
        if (user is null)
        {
            LogMgr.Log($"{Name}: nobody logged in.");
            GlobalEffectMgr.Instance.CloseLoadingMessage();
            yield break;
        }
        LoggedOn?.Invoke(OpenIdOf(user), user.Token);
        action?.Invoke();
    }
}
