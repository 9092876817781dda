namespace Dorvane.Client.Scene;

/// <summary>What a cannon is to the player.</summary>
public enum LaunchState
{
    AlreadyEquip,
    AlreadyGet,
    WithOutGet,

    /// <summary>No cannon yet.</summary>
    None,
}
