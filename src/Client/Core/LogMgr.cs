using Dorvane.Client.Config;

namespace Dorvane.Client.Core;

/// <summary>The log: plain lines, from any thread. Digests, tokens, identity, bank and card data never go here.</summary>
public static class LogMgr
{
    public static void Log(string str)
    {
        var client = RunningClient.Current;
        client.Host.Log(str);
        client.Get<ConsoleLines>().Add(str);
    }
}
