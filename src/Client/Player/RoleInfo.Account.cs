using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The player's account. Passwords are only sent as digests.</summary>
public sealed partial class RoleInfo
{
    private const float TipSeconds = 1.5f;

    private static AccountData Account => RememberedAccounts.Instance.AccountData;

    /// <summary>Asks the server to give a guest's account a name and a password of its own.</summary>
    public bool ResetAccountInfo(string accountInfo, string password)
    {
        if (!RoleMe.GetIsCanResetAccount())
            return Fail(UOM_Role_ResetAccount_Failed_1);
        if (!AccountRules.IsName(accountInfo))
            return Fail(UOM_Role_ResetAccount_Failed_2);
        if (!AccountRules.IsPassword(password))
            return Fail(UOM_Role_ResetAccount_Failed_3);

        NativeInterface.ComputeCrc(accountInfo, password, out var crc1, out var crc2, out var crc3);
        Send(
            CMD_CL_AccountResetAccount,
            new CL_Cmd_AccountResetAccount
            {
                NewAccountName = accountInfo,
                PasswordCrc1 = crc1,
                PasswordCrc2 = crc2,
                PasswordCrc3 = crc3,
            }
        );
        Account.TempPhoneInfo = new();
        Account.TempAccountInfo = new()
        {
            UID = accountInfo,
            CRC1 = crc1,
            CRC2 = crc2,
            CRC3 = crc3,
        };
        return true;
    }

    public bool ResetAccountPassword(string oldPassword, string newPassword)
    {
        if (!AccountRules.IsPassword(oldPassword))
            return Fail(UOM_Role_ChangePassword_Failed_1);
        if (!AccountRules.IsPassword(newPassword))
            return Fail(UOM_Role_ChangePassword_Failed_2);
        if (oldPassword == newPassword)
            return Fail(UOM_Role_ChangePassword_Failed_3);

        var cmd = new CL_Cmd_ResetPassword();
        NativeInterface.ComputeCrc(
            "", oldPassword, out cmd.OldPasswordCrc1, out cmd.OldPasswordCrc2, out cmd.OldPasswordCrc3
        );
        NativeInterface.ComputeCrc(
            "", newPassword, out cmd.NewPasswordCrc1, out cmd.NewPasswordCrc2, out cmd.NewPasswordCrc3
        );
        return Send(CMD_CL_ResetPassword, cmd);
    }

    public bool ChangeSecPassword(string oldPassword, string newPassword)
    {
        if (!AccountRules.IsPassword(oldPassword))
            return Fail(UOM_ChangeSecPass_Faile_1);
        if (!AccountRules.IsPassword(newPassword))
            return Fail(UOM_ChangeSecPass_Faile_2);
        if (oldPassword == newPassword)
            return Fail(UOM_ChangeSecPass_Faile_3);

        var cmd = new CL_Cmd_ChangeSecondPassword();
        NativeInterface.ComputeCrc("", oldPassword, out cmd.dwOldCrc1, out cmd.dwOldCrc2, out cmd.dwOldCrc3);
        NativeInterface.ComputeCrc("", newPassword, out cmd.dwNewCrc1, out cmd.dwNewCrc2, out cmd.dwNewCrc3);
        // Saves the account as it is before the change: if the hall refuses the new password, HandleSecondPassword
        // loads the account from the file again.
        Account.SaveAccountData();
        // The second password is for logging on by phone, so it must never be stored as the account's password.
        var phone = Player.EntityManager.GetRoleEntityInfo()?.Phone ?? 0;
        Account.TempPhoneInfo = new(phone, cmd.dwNewCrc1, cmd.dwNewCrc2, cmd.dwNewCrc3);
        return Send(CMD_CL_ChangeSecondPassword, cmd);
    }

    public void SendBindTelphoneRequest(long telPhone, uint useID) =>
        Send(CL_BindTelphoneRequest, new CL_BindTelphoneRequestCmd { USERID = useID, ITELPHONE = telPhone });

    private void HandleAccount()
    {
        On<LC_Cmd_ResetPassword>(CMD_LC_ResetPassword, HandlePassword);
        On<LC_Cmd_AccountResetAccount>(CMD_LC_AccountResetAccount, HandleNewAccount);
        On<LC_Cmd_SetSecondPassword>(CMD_LC_SetSecondPassword, static _ => Raise(new tagRoleResetBindPhoneEvent()));
        On<LC_Cmd_ChangeSecondPassword>(CMD_LC_ChangeSecondPassword, HandleSecondPassword);
        On<LC_BindTelphoneRequestCmd>(LC_BindTelphoneRequest, static cmd =>
            News.Instance.Tell(new IsCanBindTelphone(cmd.BRESULT))
        );
        On<LC_Pkt_BindTelphone>(LC_Cmd_BindTelphone, HandleBoundPhone);
        On<LC_Pkt_RealnameAuth>(LC_Cmd_RealnameAuth, HandleRealName);
        On<LC_Pkt_WebToken>(LC_Cmd_WebToken, static cmd =>
        {
            LogMgr.Log("WebToken-Handle");
            ServerSetting.Instance.webToken = cmd.szWebToken;
        });
    }

    private static void HandleBoundPhone(LC_Pkt_BindTelphone cmd)
    {
        var isBound = cmd.BRESULT == 0;
        if (isBound)
            Player.EntityManager.GetRoleEntityInfo()?.Phone = (ulong)cmd.ITELPHONE;
        News.Instance.Tell(new BindTelphoneResult(cmd.BRESULT));
    }

    private static void HandlePassword(LC_Cmd_ResetPassword cmd)
    {
        if (!cmd.Result)
        {
            Tell(UOM_Role_ChangePassword_Failed_6);
            return;
        }
        RememberedAccounts.Instance.SaveAccountPassWord(cmd.NewPasswordCrc1, cmd.NewPasswordCrc2, cmd.NewPasswordCrc3);
        News.Instance.Tell(new PasswordChanged());
        Tell(UOM_Role_ChangePassword_Sucess);
    }

    private void HandleNewAccount(LC_Cmd_AccountResetAccount cmd)
    {
        if (cmd.Result)
        {
            RoleMe.SetAccountIsCanReset(false);
            var guest = Account.AccountInfo.UID;
            Account.LoadTempAccountInfo();
            Account.SaveAccountData();
            // The account now has its new name: nobody can log on with the guest name any more.
            if (guest != Account.AccountInfo.UID)
                RememberedAccounts.Instance.AccountList.Delete(guest);
        }
        // A name that the server has refused must not become the remembered account at the next log-on.
        Account.TempAccountInfo = new();
        Tell(cmd.Result ? UOM_Role_ResetAccount_Sucess : UOM_Role_ResetAccount_Failed_5);
    }

    private static void HandleSecondPassword(LC_Cmd_ChangeSecondPassword cmd)
    {
        if (cmd.Result)
        {
            Account.LoadTempPhoneInfo();
            Account.SaveAccountData();
        }
        else
        {
            Account.LoadAccountData();
        }
        Account.TempPhoneInfo = default;
        Tell(cmd.Result ? UOM_ChangeSecPass_Success : UOM_ChangeSecPass_Faile_6);
        Raise(new tagRoleChangeSecPwdEvent(cmd.Result));
    }

    private static void HandleRealName(LC_Pkt_RealnameAuth cmd)
    {
        var hadPhone = Player.EntityManager.GetRoleEntityInfo() is { Phone: not 0 };
        if (cmd.byResult != 0)
        {
            GlobalHallUIMgr.Instance.Tip("UOM_Operate_BindPhone_Failed_1", TipSeconds);
            return;
        }
        if (Player.EntityManager.GetRoleEntityInfo() is { } entity)
        {
            entity.Phone = (ulong)cmd.iTelphone;
            entity.Name = cmd.szRealname;
            entity.IdentityID = cmd.szIdentity;
            Raise(new tagEntityChangeEvent());
        }
        GlobalHallUIMgr.Instance.ShutDownRealnameAuth();
        GlobalHallUIMgr.Instance.Tip("UOM_Operate_RealNameVerification_Sucess", TipSeconds);
        if (!hadPhone)
            Rewards.Show(Prices.FirstBindPhoneRewardID, TipBox_0_ZiTi.Sign);
    }
}
