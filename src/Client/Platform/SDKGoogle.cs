namespace Dorvane.Client.Platform;

/// <summary>
/// Log-on with an account of the games platform. Our servers identify these players by their e-mail address.
/// </summary>
public sealed class SDKGoogle : SocialNetwork
{
    public static SDKGoogle Instance => RunningClient.Current.Get<SDKGoogle>();

    protected override string Name => "Google";

    protected override string OpenIdOf(SocialUser user) => user.Email;
}
