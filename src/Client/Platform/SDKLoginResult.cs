namespace Dorvane.Client.Platform;

public enum LoginState
{
    LOGIN_NONE,
    LOGIN_BEGIN,
    LOGIN_FAILED,
    LOGIN_OK,
}

/// <summary>Reply of the publisher's service to a log-on, with the player's identity there.</summary>
public sealed record SDKLoginResult(LoginState Result)
{
    public string UID { get; init; } = "";

    public string ChannelLabel { get; init; } = "";

    public string ChannelUid { get; init; } = "";

    public string ProductCode { get; init; } = "";

    public string ChannelCode { get; init; } = "";

    public string Token { get; init; } = "";

    public string UserName { get; init; } = "";

    public string CustomParams { get; init; } = "";
}
