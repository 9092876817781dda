using Dorvane.Client.Platform;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Player;

/// <summary>
/// The accounts that this device remembers: the one to log on with, and all that were used here before.
/// </summary>
public sealed class RememberedAccounts : Singleton<RememberedAccounts>, IDisposable
{
    private const float RetrySeconds = 5;

    private bool m_IsRetrying;
    private bool m_HasWarnedPlayer;

    public RememberedAccounts()
    {
        AccountData = new(AccountList);
        AccountData.Unsaved += StartRetry;
    }

    public AccountList AccountList { get; } = new();

    public AccountData AccountData { get; }

    /// <summary>
    /// Tries once more to save an unsaved account when the client closes: a guest's password is stored nowhere else.
    /// </summary>
    public void Dispose()
    {
        if (!AccountData.IsSaved)
            AccountData.SaveAccountData();
    }

    /// <summary>Saves an account as the one to log on with next time.</summary>
    public void Remember(NormalAccountInfo account)
    {
        AccountData.AccountInfo = account;
        AccountData.SaveAccountData();
    }

    public void SaveAccountPassWord(uint crc1, uint crc2, uint crc3)
    {
        if (AccountData.bIsSavePassword)
            Remember(AccountData.AccountInfo with { CRC1 = crc1, CRC2 = crc2, CRC3 = crc3 });
    }

    public void SavePhoneNum(ulong phone)
    {
        AccountData.PhoneInfo = AccountData.PhoneInfo with { PhoneNumber = phone };
        AccountData.SaveAccountData();
    }

    public void SavePhonePassWord(string password)
    {
        if (!AccountData.bIsSavePhonePassword)
            return;
        NativeInterface.ComputeCrc("", password, out var crc1, out var crc2, out var crc3);
        AccountData.PhoneInfo = new(AccountData.PhoneInfo.PhoneNumber, crc1, crc2, crc3);
        AccountData.SaveAccountData();
    }

    private void StartRetry()
    {
        if (m_IsRetrying)
            return;
        m_IsRetrying = true;
        RunningClient.Current.StartInnerCoroutine(SaveUntilItSucceeds());
    }

    /// <summary>
    /// Tries to save the account until it succeeds: the disk may get free space, or another program may release the
    /// file. The player can go on playing and is told only once.
    /// </summary>
    private IEnumerable<Wait> SaveUntilItSucceeds()
    {
        while (!AccountData.IsSaved)
        {
            yield return Wait.Seconds(RetrySeconds);
            AccountData.SaveAccountData();
            if (AccountData.IsSaved || m_HasWarnedPlayer)
                continue;
            m_HasWarnedPlayer = true;
            GlobalHallUIMgr.Instance.Tip("Account_Unsaved", 8);
        }
        m_IsRetrying = false;
    }
}
