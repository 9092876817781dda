namespace Dorvane.Client.Scene;

/// <summary>Whether the player uses, owns or lacks a cannon.</summary>
public enum LaunchState
{
    AlreadyEquip,
    AlreadyGet,
    WithOutGet,

    /// <summary>Placeholder for a future cannon.</summary>
    None,
}
