namespace Dorvane.Client.Player;

/// <summary>Not built yet.</summary>
public sealed class RoleCharm : RoleManager;
