using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby;

/// <summary>One list that the lobby gets from the web site, and who takes it.</summary>
public sealed record WebList(string Address, Action<string> Load)
{
    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Asks for all at once, so that a dead web site costs one wait and not one for each, and hands them out in their order. What doesn't come, or can't
    /// be read, leaves its feature as it was.
    /// </summary>
    public static IEnumerable<Wait> LoadAll(IEnumerable<WebList> lists)
    {
        (WebList List, Task<WebReply> Reply)[] asked = [.. lists.Select(static list => (list, list.Ask()))];
        foreach (var (list, reply) in asked)
        {
            yield return Wait.For(reply);
            list.Take(reply.GetAwaiter().GetResult());
        }
    }

    private Task<WebReply> Ask()
    {
        // The query holds the player's token.
        LogMgr.Log(Address.Split('?')[0]);
        return RunningClient.Current.Host.Web.Get(Address, m_Patience);
    }

    private void Take(WebReply reply)
    {
        if (reply.Error is not null)
        {
            LogMgr.Log(reply.Error);
            return;
        }
        try
        {
            Load(reply.Text);
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
        }
    }
}
