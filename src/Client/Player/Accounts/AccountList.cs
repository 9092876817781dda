namespace Dorvane.Client.Player;

/// <summary>
/// All accounts that were used on this device, by name. Several clients may share the file, so each change reads it
/// first. Changes that couldn't be written are kept and written with the next one.
/// </summary>
public sealed class AccountList
{
    /// <summary>Changes that aren't in the file yet, by account name; null for a deleted account.</summary>
    private readonly Dictionary<string, NormalAccountInfo?> m_Unsaved = [];
    private readonly HashSet<string> m_Deleted = [];

    public Dictionary<string, NormalAccountInfo> AccountInfoList { get; } = [];

    public bool IsSaved => m_Unsaved.Count == 0;

    /// <summary>
    /// Adds or replaces an account. One without a name is ignored: the player could neither choose nor delete it.
    /// </summary>
    public void Add(NormalAccountInfo entry)
    {
        if (entry.UID.Length == 0)
            return;
        m_Unsaved[entry.UID] = entry;
        m_Deleted.Remove(entry.UID);
        SaveAccountData();
    }

    /// <summary>True if the account isn't in the list, although it wasn't deleted here: the file has lost it.</summary>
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

    /// <summary>Adds the accounts in the file to the list. Accounts that are only in the list stay there.</summary>
    public void LoadAccountData() => TryLoad();

    public void SaveAccountData()
    {
        if (!TryLoad())
            return;
        var isSaved = AccountFile.TryWrite(RuntimeInfo.Instance.GetAccountListFileName(), Write);
        if (isSaved)
            m_Unsaved.Clear();
    }

    /// <summary>
    /// Adds the accounts in the file to the list, and then repeats the changes that aren't in the file yet. Returns
    /// false if the file can't be read now.
    /// </summary>
    private bool TryLoad()
    {
        var isRead = AccountFile.TryRead(RuntimeInfo.Instance.GetAccountListFileName(), Read);
        foreach (var (name, entry) in m_Unsaved)
            if (entry is { } known)
                AccountInfoList[name] = known;
            else
                AccountInfoList.Remove(name);
        return isRead;
    }

    private void Read(BinaryReader file)
    {
        var count = file.ReadUInt32();
        for (var index = 0u; index < count; index++)
        {
            var name = file.ReadString();
            var entry = new NormalAccountInfo(name, file.ReadUInt32(), file.ReadUInt32(), file.ReadUInt32());
            if (name.Length > 0)
                AccountInfoList[name] = entry;
        }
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
