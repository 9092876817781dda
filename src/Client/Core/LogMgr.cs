namespace Dorvane.Client.Core;

/// <summary>The log: plain lines, from any thread. Digests, tokens, identity, bank and card data never go here.</summary>
public static class LogMgr
{
    public static void Log(string str) => Log(str, isFault: false);

    /// <summary>The same, but it stands out in the console.</summary>
    public static void LogFault(string str) => Log(str, isFault: true);

    private static void Log(string str, bool isFault)
    {
        var client = RunningClient.Current;
        client.Host.Log(str);
        client.Get<ConsoleLines>().Add(str, isFault);
    }
}
