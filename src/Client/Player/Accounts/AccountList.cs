namespace Dorvane.Client.Player;

/// <summary>Every account that was used on this device, by name.</summary>
public sealed class AccountList
{
    public Dictionary<string, NormalAccountInfo> AccountInfoList { get; } = [];

    /// <summary>A nameless entry could be neither chosen nor deleted.</summary>
    public void Add(NormalAccountInfo entry)
    {
        if (entry.UID.Length == 0)
            return;
        AccountInfoList[entry.UID] = entry;
        SaveAccountData();
    }

    public bool Delete(string uid)
    {
        LogMgr.Log("删除一个账户：" + uid);
        if (!AccountInfoList.Remove(uid))
            return false;
        SaveAccountData();
        return true;
    }

    /// <summary>Adds what the file holds; what is known already stays.</summary>
    public void LoadAccountData()
    {
        var entries = new List<NormalAccountInfo>();
        var isRead = AccountFile.Read(RuntimeInfo.Instance.GetAccountListFileName(), file =>
        {
            for (var left = file.ReadUInt32(); left > 0; left--)
                entries.Add(new(file.ReadString(), file.ReadUInt32(), file.ReadUInt32(), file.ReadUInt32()));
        });
        if (!isRead)
        {
            AccountInfoList.Clear();
            return;
        }
        foreach (var entry in entries)
            if (entry.UID.Length > 0)
                AccountInfoList[entry.UID] = entry;
    }

    public void SaveAccountData() => AccountFile.Write(RuntimeInfo.Instance.GetAccountListFileName(), file =>
    {
        file.Write((uint)AccountInfoList.Count);
        foreach (var (name, entry) in AccountInfoList)
        {
            file.Write(name);
            file.Write(entry.CRC1);
            file.Write(entry.CRC2);
            file.Write(entry.CRC3);
        }
    });
}
