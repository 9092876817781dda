namespace Dorvane.Client.Core;

/// <summary>
/// Writes plain lines to the log, from any thread. Never log digests, tokens, or identity, bank and card data.
/// </summary>
public static class LogMgr
{
    public static void Log(string str) => Log(str, isFault: false);

    /// <summary>Logs a line that the on-screen console highlights.</summary>
    public static void LogFault(string str) => Log(str, isFault: true);

    private static void Log(string str, bool isFault)
    {
        var client = RunningClient.Current;
        client.Host.Log(str);
        client.Get<ConsoleLines>().Add(str, isFault);
    }
}
