namespace Dorvane.Client.App;

public enum UpdateState
{
    /// <summary>Asks for the version file.</summary>
    UPDATE_INIT = 2,

    /// <summary>Waits for it.</summary>
    UPDATE_DOWNLOAD_VERSION = 3,

    /// <summary>Fetches the changed packs.</summary>
    UPDATE_DOWNLOAD_RES = 4,

    /// <summary>Waits until all are saved, then goes on.</summary>
    UPDATE_COMPLETE = 6,

    /// <summary>This client is too old: the player can only fetch the new one.</summary>
    UPDATE_NEW_CLIENT = 7,

    /// <summary>Waits for the web site's word about the servers.</summary>
    UPDATE_ENUM_PROXYSERVER = 8,
}
