using Dorvane.Client.App;

namespace Dorvane.Client.Net;

/// <summary>Fetches files from the servers: not built yet.</summary>
public sealed class FTPClient : Singleton<FTPClient>
{
    public void GlobalInit()
    {
    }

    public void Update(float delta)
    {
    }
}
