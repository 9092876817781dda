using Dorvane.Client.Platform;

namespace Dorvane.Client.Player;

/// <summary>The accounts that this device knows: the one to log on with, and those that were here before.</summary>
public sealed class RememberedAccounts : Singleton<RememberedAccounts>
{
    public RememberedAccounts() => AccountData = new(AccountList);

    public AccountList AccountList { get; } = new();

    public AccountData AccountData { get; }

    /// <summary>The servers have named the player's account.</summary>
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
}
