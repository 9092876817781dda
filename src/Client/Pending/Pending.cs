#pragma warning disable
// Stand-ins for classes that are being written right now: whoever brings the real one deletes its line here.
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Net
{
    public class FTPClient : Singleton<FTPClient> { public void GlobalInit() { } public void Update(float d) { } }
    public class BestProxy { public static IEnumerable<Wait> EnumBestProxyServer() { yield break; } }
}
