namespace Dorvane.Client.Player;

/// <summary>The player's account in the chat app. The values are null if there is none.</summary>
public readonly record struct WXAccountInfo(string? nickname, string? openid, byte[]? headTexture);
