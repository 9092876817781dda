namespace Dorvane.Client.Platform;

/// <summary>The games platform. Our servers know its players by their e-mail address.</summary>
public sealed class SDKGoogle : SocialNetwork
{
    public static SDKGoogle Instance => RunningClient.Current.Get<SDKGoogle>();

    protected override string Name => "Google";

    protected override string OpenIdOf(SocialUser user) => user.Email;
}
