namespace Dorvane.Client.Player;

/// <summary>
/// The account that this device logged on with last. What the player enters waits in the pending entries until the servers accept it. Passwords are known
/// as digests only.
/// </summary>
public sealed class AccountData(AccountList accounts)
{
    private const uint Magic = 0x2BA7EBA4;

    /// <summary>Files of before phones could log on.</summary>
    private const uint FirstMagic = 0x2BA7EBA3;

    private const byte Version = 1;

    /// <summary>1 while the server still lets this account take a new name and password.</summary>
    public byte TAG { get; set; }

    public bool bIsSavePassword { get; set; } = true;

    public NormalAccountInfo AccountInfo { get; set; } = new();

    public NormalAccountInfo TempAccountInfo { get; set; } = new();

    public bool bIsSavePhonePassword { get; set; }

    public PhoneAccountInfo PhoneInfo { get; set; }

    public PhoneAccountInfo TempPhoneInfo { get; set; }

    public WXAccountInfo WXInfo { get; set; }

    public WXAccountInfo TempWInfo { get; set; }

    /// <summary>What was entered here isn't in the files yet.</summary>
    public event Action? Unsaved;

    public bool IsSaved { get; private set; } = true;

    /// <summary>One of the two files was locked, damaged or somebody else's when it was read: more players may stand in it.</summary>
    public static bool HasUnread => AccountFile.IsUnread(RuntimeInfo.Instance.GetAccountFileName()) || AccountFile.IsUnread(RuntimeInfo.Instance.GetAccountListFileName());

    /// <summary>Where the file names nobody, another of the device's players takes his place: else the next log-on would make a new one.</summary>
    public void LoadAccountData()
    {
        accounts.LoadAccountData();
        if (ReadFile() is { } loaded)
            (TAG, bIsSavePassword, AccountInfo, bIsSavePhonePassword, PhoneInfo) =
                (loaded.TAG, loaded.bIsSavePassword, loaded.AccountInfo, loaded.bIsSavePhonePassword, loaded.PhoneInfo);
        if (AccountInfo.UID.Length == 0)
            AccountInfo = PlayerNames.Last is { } last && accounts.AccountInfoList.TryGetValue(last, out var known) ? known : accounts.AccountInfoList.Values.LastOrDefault(new NormalAccountInfo());
        // What one of the two files has lost, the other one gives back to it.
        if (AccountInfo.UID.Length > 0)
            SaveAccountData();
    }

    /// <summary>Another window may have given the account a new password meanwhile.</summary>
    public NormalAccountInfo Refresh()
    {
        accounts.LoadAccountData();
        return AccountInfo = accounts.AccountInfoList.GetValueOrDefault(AccountInfo.UID, AccountInfo);
    }

    /// <summary>Remembers the account in the list, too. Digests that may not be saved stay in memory.</summary>
    public void SaveAccountData()
    {
        // Another window may have saved its player here, and his key must stay somewhere.
        if (ReadFile()?.AccountInfo is { HasPassword: true } other && accounts.Misses(other.UID))
            accounts.Add(other);
        accounts.Add(AccountInfo);
        var isWritten = AccountFile.TryWrite(RuntimeInfo.Instance.GetAccountFileName(), file =>
        {
            file.Write(Magic);
            file.Write(Version);
            file.Write(TAG);
            file.Write(AccountInfo.UID);
            file.Write(bIsSavePassword);
            WriteDigests(file, bIsSavePassword, AccountInfo.CRC1, AccountInfo.CRC2, AccountInfo.CRC3);
            file.Write(PhoneInfo.PhoneNumber);
            file.Write(bIsSavePhonePassword);
            WriteDigests(file, bIsSavePhonePassword, PhoneInfo.phoneCRC1, PhoneInfo.phoneCRC2, PhoneInfo.phoneCRC3);
            file.Write(WXInfo.nickname ?? "");
        });
        IsSaved = isWritten && accounts.IsSaved;
        if (!IsSaved)
            Unsaved?.Invoke();
    }

    public void LoadTempAccountInfo()
    {
        if (TempAccountInfo.UID.Length > 0)
            (AccountInfo, TempAccountInfo) = (TempAccountInfo, new());
    }

    public void LoadTempPhoneInfo()
    {
        if (TempPhoneInfo.PhoneNumber != 0)
            (PhoneInfo, TempPhoneInfo) = (TempPhoneInfo, default);
    }

    public void LoadTempWXInfo()
    {
        if (TempWInfo is { nickname: not null, headTexture: not null })
            (WXInfo, TempWInfo) = (TempWInfo, default);
    }

    /// <summary>What was entered came to nothing.</summary>
    public void ClearPending() => (TempAccountInfo, TempPhoneInfo, TempWInfo) = (new(), default, default);

    public void ClearPhoneInfo() => PhoneInfo = default;

    private static void WriteDigests(BinaryWriter file, bool isSaved, params ReadOnlySpan<uint> digests)
    {
        foreach (var digest in digests)
            file.Write(isSaved ? digest : 0);
    }

    /// <summary>Null for a file of somebody else, which says nothing, and for one that can't be read now.</summary>
    private AccountData? ReadFile()
    {
        var (loaded, isOurs, name) = (new AccountData(accounts), true, RuntimeInfo.Instance.GetAccountFileName());
        if (AccountFile.TryRead(name, file => isOurs = loaded.Read(file)) && isOurs)
            return loaded;
        if (!isOurs)
            AccountFile.Keep(name);
        return null;
    }

    private bool Read(BinaryReader file)
    {
        var magic = file.ReadUInt32();
        if (magic is not (Magic or FirstMagic))
            return false;

        _ = file.ReadByte();
        TAG = file.ReadByte();
        var name = file.ReadString();
        bIsSavePassword = magic == FirstMagic || file.ReadBoolean();
        AccountInfo = new(name, file.ReadUInt32(), file.ReadUInt32(), file.ReadUInt32());
        bIsSavePhonePassword = true;
        if (magic == FirstMagic)
            return true;

        var phone = file.ReadUInt64();
        bIsSavePhonePassword = file.ReadBoolean();
        PhoneInfo = new(phone, file.ReadUInt32(), file.ReadUInt32(), file.ReadUInt32());
        return true;
    }
}
