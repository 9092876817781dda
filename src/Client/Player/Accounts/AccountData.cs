namespace Dorvane.Client.Player;

/// <summary>
/// The account with which this device logged on last. What the player enters is kept in the Temp properties until the
/// servers accept it. Passwords are known only as digests.
/// </summary>
public sealed class AccountData(AccountList accounts)
{
    private const uint Magic = 0x2BA7EBA4;

    /// <summary>Marks files from before players could log on by phone.</summary>
    private const uint FirstMagic = 0x2BA7EBA3;

    private const byte Version = 1;

    /// <summary>1 while the player is a guest, who may still choose an account name and password.</summary>
    public byte TAG { get; set; }

    public bool bIsSavePassword { get; set; } = true;

    public NormalAccountInfo AccountInfo { get; set; } = new();

    public NormalAccountInfo TempAccountInfo { get; set; } = new();

    public bool bIsSavePhonePassword { get; set; }

    public PhoneAccountInfo PhoneInfo { get; set; }

    public PhoneAccountInfo TempPhoneInfo { get; set; }

    public WXAccountInfo WXInfo { get; set; }

    public WXAccountInfo TempWInfo { get; set; }

    /// <summary>Raised when the account couldn't be written to the files.</summary>
    public event Action? Unsaved;

    public bool IsSaved { get; private set; } = true;

    /// <summary>
    /// True if one of the two account files can't be read now, is damaged or has an unknown format: it may contain
    /// accounts that we don't know.
    /// </summary>
    public static bool HasUnread =>
        AccountFile.IsUnread(RuntimeInfo.Instance.GetAccountFileName())
        || AccountFile.IsUnread(RuntimeInfo.Instance.GetAccountListFileName());

    /// <summary>
    /// Loads the account. If the file names none, takes the player who was here last, or another one that this device
    /// knows. Otherwise the next log-on would create a new account.
    /// </summary>
    public void LoadAccountData()
    {
        accounts.LoadAccountData();
        if (ReadFile() is { } loaded)
        {
            TAG = loaded.TAG;
            bIsSavePassword = loaded.bIsSavePassword;
            AccountInfo = loaded.AccountInfo;
            bIsSavePhonePassword = loaded.bIsSavePhonePassword;
            PhoneInfo = loaded.PhoneInfo;
        }
        if (AccountInfo.UID.Length == 0)
            AccountInfo = FindKnownAccount();
        // Writes both files: if one of them has lost the account, it gets it back from the other.
        if (AccountInfo.UID.Length > 0)
            SaveAccountData();
    }

    /// <summary>
    /// Reads the account again from the account list: another client on this device may have changed its password.
    /// </summary>
    public NormalAccountInfo Refresh()
    {
        accounts.LoadAccountData();
        AccountInfo = accounts.AccountInfoList.GetValueOrDefault(AccountInfo.UID, AccountInfo);
        return AccountInfo;
    }

    /// <summary>
    /// Saves the account in the account file and in the account list. If the player doesn't want his password saved,
    /// the account file gets no digests.
    /// </summary>
    public void SaveAccountData()
    {
        // Another client may have saved its account in this file, which is about to be overwritten. That account must
        // stay in the list, or its password is lost.
        var stored = ReadFile()?.AccountInfo ?? new();
        if (stored.HasPassword && accounts.Misses(stored.UID))
            accounts.Add(stored);
        accounts.Add(AccountInfo);
        var isWritten = AccountFile.TryWrite(RuntimeInfo.Instance.GetAccountFileName(), Write);
        IsSaved = isWritten && accounts.IsSaved;
        if (!IsSaved)
            Unsaved?.Invoke();
    }

    public void LoadTempAccountInfo()
    {
        if (TempAccountInfo.UID.Length > 0)
        {
            AccountInfo = TempAccountInfo;
            TempAccountInfo = new();
        }
    }

    public void LoadTempPhoneInfo()
    {
        if (TempPhoneInfo.PhoneNumber != 0)
        {
            PhoneInfo = TempPhoneInfo;
            TempPhoneInfo = default;
        }
    }

    public void LoadTempWXInfo()
    {
        if (TempWInfo is { nickname: not null, headTexture: not null })
        {
            WXInfo = TempWInfo;
            TempWInfo = default;
        }
    }

    /// <summary>Drops what the player entered, because the servers didn't accept it.</summary>
    public void ClearPending()
    {
        TempAccountInfo = new();
        TempPhoneInfo = default;
        TempWInfo = default;
    }

    public void ClearPhoneInfo() => PhoneInfo = default;

    /// <summary>
    /// Returns the player who was here last or, if the list doesn't contain him, its last account. An account without a
    /// name if the list is empty.
    /// </summary>
    private NormalAccountInfo FindKnownAccount()
    {
        if (PlayerNames.Last is { } last && accounts.AccountInfoList.TryGetValue(last, out var known))
            return known;
        return accounts.AccountInfoList.Values.LastOrDefault(new NormalAccountInfo());
    }

    private void Write(BinaryWriter file)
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
    }

    private static void WriteDigests(BinaryWriter file, bool isSaved, params ReadOnlySpan<uint> digests)
    {
        foreach (var digest in digests)
            file.Write(isSaved ? digest : 0);
    }

    /// <summary>Reads the account file. Null if it can't be read now, or if its format is unknown.</summary>
    private AccountData? ReadFile()
    {
        var loaded = new AccountData(accounts);
        var isKnownFormat = true;
        var name = RuntimeInfo.Instance.GetAccountFileName();
        var isRead = AccountFile.TryRead(name, file => isKnownFormat = loaded.Read(file));
        if (!isKnownFormat)
        {
            AccountFile.MarkAsNotFullyRead(name);
            return null;
        }
        return isRead ? loaded : null;
    }

    /// <summary>Returns false if the format is unknown.</summary>
    private bool Read(BinaryReader file)
    {
        var magic = file.ReadUInt32();
        if (magic is not (Magic or FirstMagic))
            return false;

        // The first format has neither the options to save passwords nor a phone.
        var isFirstFormat = magic == FirstMagic;

        // Skips the version.
        _ = file.ReadByte();
        TAG = file.ReadByte();
        var name = file.ReadString();
        if (isFirstFormat)
            bIsSavePassword = true;
        else
            bIsSavePassword = file.ReadBoolean();
        var digests = ReadDigests(file);
        AccountInfo = new(name, digests.First, digests.Second, digests.Third);
        // Also the value for a file that is damaged after this point.
        bIsSavePhonePassword = true;
        if (isFirstFormat)
            return true;

        var phone = file.ReadUInt64();
        bIsSavePhonePassword = file.ReadBoolean();
        var phoneDigests = ReadDigests(file);
        PhoneInfo = new(phone, phoneDigests.First, phoneDigests.Second, phoneDigests.Third);
        return true;
    }

    private static (uint First, uint Second, uint Third) ReadDigests(BinaryReader file)
    {
        var first = file.ReadUInt32();
        var second = file.ReadUInt32();
        var third = file.ReadUInt32();
        return (first, second, third);
    }
}
