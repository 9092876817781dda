using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.LogOn;

/// <summary>Handles log-ons and registrations that the log-on server has refused.</summary>
public partial class LogonLogic
{
    // Sent instead of a user ID if a registration is refused: too many accounts from this IP address, too many on this
    // device, wrong code. 0 is a refusal, too.
    private const uint RefusedByAddress = 0xFFFFFFFF;
    private const uint RefusedByDevice = 0xFFFFFFFE;
    private const uint RefusedCode = 0xFFFFFFFD;

    /// <summary>
    /// True if the name and password of this attempt are those of an account that this device remembers.
    /// </summary>
    private static bool IsRemembered =>
        Account.TempAccountInfo is { HasPassword: true } entry
        && GlobalLogon.Instance.AccountList.AccountInfoList.ContainsValue(entry);

    private void OnRefused(LC_Cmd_AccountOnlyID cmd)
    {
        if (cmd.LogonTypeID == LoggedOn)
        {
            OnLogonRefused();
            return;
        }
        if (cmd.LogonTypeID == Registered)
            TellRefusal(reason: cmd.dwUserID);
        Account.ClearPending();
        Fail();
    }

    private void OnLogonRefused()
    {
        if (IsRemembered)
        {
            var refusedName = Account.TempAccountInfo.UID;
            EndRefusedLogon();
            OfferNewAccount(refusedName);
        }
        else
        {
            // The player may have mistyped the name or the password.
            MsgEventHandle.Tell(UOM_Logon_NormalLogon_Failed_4);
            EndRefusedLogon();
        }
    }

    private void EndRefusedLogon()
    {
        // The phone button logs on with the account that was used last, without a new code. If that account is refused,
        // the button must ask for a code again, or it would send the same account with each click, for up to a month.
        if (Account.TempAccountInfo == Account.AccountInfo)
            ForgetFirstLogon();
        Account.ClearPending();
        Fail();
    }

    /// <summary>
    /// Called when the server has refused a name and password that are in this device's list. The player hasn't
    /// mistyped them, so another hall may be using this port today. The account therefore stays in the list, and the
    /// player is offered a new one.
    /// </summary>
    private static void OfferNewAccount(string refusedName)
    {
        var question = StringTable.Instance.GetString("Logon_Refused", PlayerNames.Of(refusedName));
        GlobalEffectMgr.Instance.ShowMessageBox(question, MssageType.BeginAnew, roomId: 0, exData: 0);
    }

    private static void TellRefusal(uint reason)
    {
        var limits = FishConfig.Instance.m_SystemConfig;
        switch (reason)
        {
            case RefusedByAddress:
                Windows.Tip("UOM_Logon_Register_Failed_7", 2, limits.MaxAccountSameIP);
                break;
            case RefusedByDevice:
                Windows.Tip("UOM_Logon_Register_Failed_8", 2, limits.MaxAccountSameMAC);
                break;
            default:
                Windows.Tip(reason == RefusedCode ? "UOM_Logon_Register_codeError" : "UOM_Logon_Register_Failed", 2);
                break;
        }
    }
}
