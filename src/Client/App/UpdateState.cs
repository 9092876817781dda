namespace Dorvane.Client.App;

public enum UpdateState
{
    /// <summary>Requests the version file.</summary>
    UPDATE_INIT = 2,

    /// <summary>Waits for the version file.</summary>
    UPDATE_DOWNLOAD_VERSION = 3,

    /// <summary>Downloads the changed packs.</summary>
    UPDATE_DOWNLOAD_RES = 4,

    /// <summary>Waits until all packs are saved, then goes on to the next application state.</summary>
    UPDATE_COMPLETE = 6,

    /// <summary>The client is too old: the player can only download the new one.</summary>
    UPDATE_NEW_CLIENT = 7,

    /// <summary>Waits until the web site has sent how to reach the servers, or has failed to.</summary>
    UPDATE_ENUM_PROXYSERVER = 8,
}
