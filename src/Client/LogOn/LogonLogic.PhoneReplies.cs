/*
 * Turns the server's replies about phone codes, account searches and new passwords into messages
 * and a new State. Listen calls ListenToPhones from the constructor, and Handle then finds the
 * handler of a command in m_Replies. The two log-on replies go through TellReply, which ends a
 * refused attempt. The other two set LOGON_ERROR themselves, even on success, which stops the
 * timeout.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.LogOn.LogonState;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.LogOn;

/// <summary>Handles the replies to requests that identify the player by his phone number.</summary>
public partial class LogonLogic
{
    private void ListenToPhones()
    {
        m_Replies.On<LC_Cmd_PhoneLogon>(CMD_LC_PhoneLogon, OnCodeSent);
        m_Replies.On<LC_Cmd_PhoneLogonCheck>(CMD_LC_PhoneLogonCheck, OnCodeChecked);
        m_Replies.On<LC_Pkt_GetAccountByTelphone>(LC_Cmd_GetAccountByTelphone, OnAccountsFound);
        m_Replies.On<LC_Pkt_ForgetPassword>(LC_Cmd_ForgetPassword, OnPasswordReplaced);
    }

    private void OnCodeSent(LC_Cmd_PhoneLogon cmd)
    {
        // An ErrorID that isn't listed gives UOM_Init, so the attempt ends without a message.
        var failure = cmd.ErrorID switch
        {
            1 => UOM_PhoneLogon_Check_Failed_2,
            2 => UOM_PhoneLogon_Check_Failed_3,
            4 => UOM_PhoneLogon_Check_Failed_4,
            22 => UOM_PhoneLogon_Check_Failed_5,
            25 => UOM_PhoneLogon_Check_Failed_6,
            _ => UOM_Init,
        };
        // After a refusal, the state is LOGON_ERROR. The test below keeps it, so that LogonLogicUI
        // opens the window again.
        TellReply(cmd.ErrorID == 0, UOM_PhoneLogon_Check_Success, failure);
        // Ends the timeout for the server's reply: the player may need longer to type the code.
        if (!IsWaitLogon)
            State = LOGON_INIT;
        GlobalEffectMgr.Instance.CloseLoadingMessage();
    }

    private void OnCodeChecked(LC_Cmd_PhoneLogonCheck cmd)
    {
        var failure = cmd.ErrorID switch
        {
            3 => UOM_PhoneLog_Failed_4,
            4 => UOM_PhoneLog_Failed_5,
            _ => UOM_Init,
        };
        // A Result of true with user ID 0 counts as a refusal.
        TellReply(cmd is { Result: true, dwUserID: not 0 }, UOM_PhoneLog_Success, failure);
    }

    private void OnAccountsFound(LC_Pkt_GetAccountByTelphone cmd)
    {
        State = LOGON_ERROR;
        if (cmd.bSum > 0)
            LogicUI.ForgetPassWord.ShowAllAccount(cmd.szAccountName, cmd.iUserIDArray, cmd.bSum);
        else
            Windows.Tip("Ec_BindPhone_NoBundle", 1.5f);
    }

    private void OnPasswordReplaced(LC_Pkt_ForgetPassword cmd)
    {
        // SendRequest keeps this state while the reply is awaited, so a reply that arrives after a
        // timeout or GiveUp is dropped.
        if (State != LOGON_CHECKCODE_REQUEST)
        {
            LogMgr.Log("Nobody has asked for a new password.");
            return;
        }
        State = LOGON_ERROR;
        if (cmd.RESULT == 1)
            LogicUI.ForgetPassWord.LogOn();
        else if (cmd.RESULT == 0)
            Windows.Tip("Ec_BindPhone_RPasswordError", 1.5f);
    }
}
