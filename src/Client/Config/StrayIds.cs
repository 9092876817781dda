namespace Dorvane.Client.Config;

/// <summary>
/// Logs IDs that the server sends and our tables lack, each only once. What needs such an ID isn't shown.
/// </summary>
public sealed class StrayIds : Singleton<StrayIds>
{
    private readonly HashSet<(string, long)> m_Told = [];

    public void Tell(string table, long id)
    {
        if (m_Told.Add((table, id)))
            LogMgr.Log($"The server names {table} {id}, which is in no table.");
    }
}
