namespace Dorvane.Client.Player;

/// <summary>Who the player is in the chat app. The texts are null while nothing waits to be confirmed.</summary>
public readonly record struct WXAccountInfo(string? nickname, string? openid, byte[]? headTexture);
