namespace Dorvane.Client.App;

/// <summary>The log: plain lines, from any thread. Digests, tokens, identity, bank and card data never go here.</summary>
public static class LogMgr
{
    public static void Log(string str) => RunningClient.Current.Host.Log(str);
}
