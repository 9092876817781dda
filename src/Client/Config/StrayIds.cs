namespace Dorvane.Client.Config;

/// <summary>Ids that the server names and our tables lack. What needs them is left out; each is told once.</summary>
public sealed class StrayIds : Singleton<StrayIds>
{
    private readonly HashSet<(string, long)> m_Told = [];

    public void Tell(string table, long id)
    {
        if (m_Told.Add((table, id)))
            LogMgr.Log($"The server names {table} {id}, which is in no table.");
    }
}
