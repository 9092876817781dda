namespace Dorvane.Client.Player;

/// <summary>What the player typed: an account name or phone number, and a password or code.</summary>
public readonly record struct AccountInfo(string UID, string PWD);
