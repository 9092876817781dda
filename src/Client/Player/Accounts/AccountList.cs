namespace Dorvane.Client.Player;

/// <summary>
/// Every account that was used on this device, by name. Several windows may share its file, so each change reads it first; what couldn't be written waits.
/// </summary>
public sealed class AccountList
{
    /// <summary>Null for a deleted one.</summary>
    private readonly Dictionary<string, NormalAccountInfo?> m_Unsaved = [];
    private readonly HashSet<string> m_Deleted = [];

    public Dictionary<string, NormalAccountInfo> AccountInfoList { get; } = [];

    public bool IsSaved => m_Unsaved.Count == 0;

    /// <summary>A nameless entry could be neither chosen nor deleted.</summary>
    public void Add(NormalAccountInfo entry)
    {
        if (entry.UID.Length == 0)
            return;
        m_Unsaved[entry.UID] = entry;
        m_Deleted.Remove(entry.UID);
        SaveAccountData();
    }

    /// <summary>Lost from the file, and not deleted here.</summary>
    public bool Misses(string uid) => !AccountInfoList.ContainsKey(uid) && !m_Deleted.Contains(uid);

    public bool Delete(string uid)
    {
        LogMgr.Log("删除一个账户：" + uid);
        if (!AccountInfoList.ContainsKey(uid))
            return false;
        m_Unsaved[uid] = null;
        m_Deleted.Add(uid);
        SaveAccountData();
        return true;
    }

    /// <summary>Adds what the file holds; what is known already stays.</summary>
    public void LoadAccountData() => TryLoad();

    public void SaveAccountData()
    {
        if (TryLoad() && AccountFile.TryWrite(RuntimeInfo.Instance.GetAccountListFileName(), Write))
            m_Unsaved.Clear();
    }

    private bool TryLoad()
    {
        var isRead = AccountFile.TryRead(RuntimeInfo.Instance.GetAccountListFileName(), file =>
        {
            for (var left = file.ReadUInt32(); left > 0; left--)
                if (new NormalAccountInfo(file.ReadString(), file.ReadUInt32(), file.ReadUInt32(), file.ReadUInt32()) is { UID.Length: > 0 } entry)
                    AccountInfoList[entry.UID] = entry;
        });
        foreach (var (name, entry) in m_Unsaved)
            if (entry is { } known)
                AccountInfoList[name] = known;
            else
                AccountInfoList.Remove(name);
        return isRead;
    }

    private void Write(BinaryWriter file)
    {
        file.Write((uint)AccountInfoList.Count);
        foreach (var (name, entry) in AccountInfoList)
        {
            file.Write(name);
            file.Write(entry.CRC1);
            file.Write(entry.CRC2);
            file.Write(entry.CRC3);
        }
    }
}
