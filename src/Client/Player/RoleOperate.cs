using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// Verifies the player's real name, phone and e-mail address, and receives replies about orders in the store.
/// </summary>
public sealed class RoleOperate : RoleManager
{
    /// <summary>Results of a request for a code: success, and the last of the refusals that follow it.</summary>
    private const byte CodeSent = 50;
    private const byte LastCodeRefusal = 53;

    /// <summary>Results of binding a phone: success, and the last of the refusals that follow it.</summary>
    private const byte PhoneBound = 55;
    private const byte LastPhoneRefusal = 58;

    /// <summary>Seconds that a code is shown: long enough to read and type it.</summary>
    private const float CodeSeconds = 15;

    public RoleOperate()
    {
        On<LC_Cmd_RealNameVerification>(CMD_LC_RealNameVerification, static cmd => TellIfAny(MessageOf(cmd)));
        On<LC_Cmd_GetPhoneVerificationNum>(CMD_LC_GetPhoneVerificationNum, HandleCode);
        On<LC_Cmd_BindPhone>(CMD_LC_BindPhone, HandleBoundPhone);
        On<LC_Cmd_BuyEntityItem>(CMD_LC_BuyEntityItem, static cmd => TellIfAny(MessageOf(cmd)));
        On<LC_Cmd_BindEmail>(CMD_LC_BindEmail, static cmd => TellIfAny(MessageOf(cmd)));
        On<LC_Cmd_PhonePay>(CMD_LC_PhonePay, static cmd => TellIfAny(MessageOf(cmd)));
        On<LC_Cmd_AddNormalOrderID>(CMD_LC_AddNormalOrderID, HandleOrder);
    }

    public bool OnRealNameVerification(string name, string idCard)
    {
        if (!AccountRules.IsText(FishDataInfo.MIN_NAME_LENTH, FishDataInfo.MAX_NAME_LENTH, name))
            return Fail(UOM_Operate_RealNameVerification_Failed_1);
        if (!AccountRules.IsText(FishDataInfo.MIN_IDENTITY_LENGTH, FishDataInfo.MAX_IDENTITY_LENGTH, idCard))
            return Fail(UOM_Operate_RealNameVerification_Failed_2);
        return Send(CMD_CL_RealNameVerification, new CL_Cmd_RealNameVerification { Name = name, IDCard = idCard });
    }

    /// <summary>
    /// Requests a verification code by text message. A player who has bound a phone can't get a code for another
    /// number.
    /// </summary>
    public bool OnGetPhoneVerificationNum(ulong phoneNum)
    {
        var boundPhone = BoundPhone;
        if (boundPhone != 0 && boundPhone != phoneNum)
            return false;
        return FishDataInfo.IsCanUsePhone(phoneNum)
            ? OnGetPhoneVerification(phoneNum)
            : Fail(UOM_Operate_GetPhoneVerificationNum_Failed_1);
    }

    public bool OnResetGetPhoneVerificationNum() => OnGetPhoneVerificationNum(BoundPhone);

    /// <summary>
    /// Requests a verification code without checking the number, which becomes the player's phone once he has entered
    /// the code.
    /// </summary>
    public bool OnGetPhoneVerification(ulong phoneNum)
    {
        AskForCode(phoneNum);
        var account = RememberedAccounts.Instance.AccountData;
        account.SaveAccountData();
        account.TempPhoneInfo = account.TempPhoneInfo with { PhoneNumber = phoneNum };
        return true;
    }

    /// <param name="secPassword">Isn't sent: the code alone binds the phone.</param>
    public bool OnBindPhone(uint bindValue, string secPassword) =>
        Send(CMD_CL_BindPhone, new CL_Cmd_BindPhone { BindNumber = bindValue });

    public bool OnBindEmail(string email) =>
        AccountRules.IsText(FishDataInfo.MIN_EMAIL_LENGTH, FishDataInfo.MAX_EMAIL_LENGTH, email)
            ? Send(CMD_CL_BindEmail, new CL_Cmd_BindEmail { EMail = email })
            : Fail(UOM_Operate_BindEmail_Failed_1);

    public void SendBindTelphone(long telphoneNum, uint checkCode, uint userID) =>
        Send(
            CL_Cmd_BindTelphone,
            new CL_Pkt_BindTelphone
            {
                USERID = userID,
                ITELPHONE = telphoneNum,
                ICHECKCODE = checkCode,
            }
        );

    public void SendRealnameAuth(
        uint dwUserID,
        ulong iTelphone,
        uint iCheckCode,
        string szRealname,
        string szIdentity
    ) =>
        Send(
            CL_Cmd_RealnameAuth,
            new CL_Pkt_RealnameAuth
            {
                dwUserID = dwUserID,
                iTelphone = (long)iTelphone,
                iCheckCode = iCheckCode,
                szRealname = szRealname,
                szIdentity = szIdentity,
            }
        );

    /// <summary>The phone number that the player has bound; 0 if there is none, or if it isn't known yet.</summary>
    private static ulong BoundPhone => Player.EntityManager.GetRoleEntityInfo()?.Phone ?? 0;

    private static UserOperateMessage MessageOf(LC_Cmd_RealNameVerification cmd) =>
        cmd.ErrorID switch
        {
            1 => UOM_Operate_RealNameVerification_Sucess,
            2 => UOM_Operate_RealNameVerification_Failed_4,
            3 => UOM_Operate_RealNameVerification_Failed_3,
            4 => UOM_Operate_RealNameVerification_Failed_5,
            5 => UOM_Operate_RealNameVerification_Failed_6,
            6 => UOM_Operate_RealNameVerification_Failed_7,
            _ => UOM_Init,
        };

    private static UserOperateMessage MessageOf(LC_Cmd_GetPhoneVerificationNum cmd) =>
        cmd.ErrorID switch
        {
            22 => UOM_PhoneLogon_Check_Failed_5,
            25 => UOM_PhoneLogon_Check_Failed_6,
            CodeSent => UOM_Operate_GetPhoneVerificationNum_Sucess,
            51 => UOM_Operate_GetPhoneVerificationNum_Failed_2,
            52 => UOM_Operate_GetPhoneVerificationNum_Failed_3,
            LastCodeRefusal => UOM_Operate_GetPhoneVerificationNum_Failed_4,
            54 => UOM_Operate_GetPhoneVerificationNum_Sucess_1,
            _ => UOM_Init,
        };

    private static UserOperateMessage MessageOf(LC_Cmd_BindPhone cmd) =>
        cmd.ErrorID switch
        {
            22 => UOM_PhoneLogon_Check_Failed_5,
            25 => UOM_PhoneLogon_Check_Failed_6,
            PhoneBound => UOM_Operate_BindPhone_Sucess,
            56 => UOM_Operate_BindPhone_Failed_1,
            57 => UOM_Operate_BindPhone_Failed_2,
            LastPhoneRefusal => UOM_Operate_BindPhone_Failed_3,
            _ => UOM_Init,
        };

    private static UserOperateMessage MessageOf(LC_Cmd_BuyEntityItem cmd) =>
        cmd.ErrorID switch
        {
            150 => UOM_Operate_EntityItem_Sucess,
            151 => UOM_Operate_EntityItem_Failed_1,
            _ => UOM_Init,
        };

    private static UserOperateMessage MessageOf(LC_Cmd_BindEmail cmd) =>
        cmd.ErrorID switch
        {
            100 => UOM_Operate_BindEmail_Sucess,
            101 => UOM_Operate_BindEmail_Failed_2,
            102 => UOM_Operate_BindEmail_Failed_3,
            _ => UOM_Init,
        };

    private static UserOperateMessage MessageOf(LC_Cmd_PhonePay cmd) =>
        cmd.ErrorID switch
        {
            200 => UOM_Operate_PhonePay_Sucess,
            201 => UOM_Operate_PhonePay_Failed_1,
            202 => UOM_Operate_PhonePay_Failed_2,
            _ => UOM_Init,
        };

    /// <summary>Tells the player a result, unless it has no message (UOM_Init).</summary>
    private static void TellIfAny(UserOperateMessage code)
    {
        if (code != UOM_Init)
            Tell(code);
    }

    /// <summary>
    /// Asks the web site to send a code by text message. The local hall can't send any: its reply contains the message,
    /// which is shown here.
    /// </summary>
    private static void AskForCode(ulong phoneNum)
    {
        var token = Utility.GetMd5(FishConfig.Instance.m_FishUrl.getCodeMd5 + phoneNum);
        WebCall.Ask(
            RunningClient.Current.Stage.World,
            $"/api/sms/index?mobile={phoneNum}&token={token}",
            static answer =>
            {
                if (answer.Error is { } error)
                {
                    News.Instance.Tell(new OnGetPhoneVerificationNumReuslt(false, error));
                    return;
                }
                var text = answer["Message"].Text;
                if (text.Length > 0)
                    GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, CodeSeconds, false);
            }
        );
    }

    /// <summary>Reads a Latin-1 text that ends at the first zero byte.</summary>
    private static string ReadText(byte[] bytes) => Encoding.Latin1.GetString(bytes).Split('\0')[0];

    private static void HandleCode(LC_Cmd_GetPhoneVerificationNum cmd)
    {
        TellIfAny(MessageOf(cmd));
        if (cmd.ErrorID is >= CodeSent and <= LastCodeRefusal)
            Raise(new tagEntityBindPhoneEvent(cmd.ErrorID == CodeSent, IsFirst: false, cmd.ErrorID));
    }

    private static void HandleBoundPhone(LC_Cmd_BindPhone cmd)
    {
        var isBound = cmd.ErrorID == PhoneBound;
        if (isBound)
        {
            RememberedAccounts.Instance.AccountData.LoadTempPhoneInfo();
            RememberedAccounts.Instance.AccountData.SaveAccountData();
        }
        TellIfAny(MessageOf(cmd));
        if (cmd.ErrorID is >= PhoneBound and <= LastPhoneRefusal)
            Raise(new tagEntityBindPhoneEvent(isBound, isBound && cmd.IsFirstBind, cmd.ErrorID));
    }

    private static void HandleOrder(LC_Cmd_AddNormalOrderID cmd)
    {
        var transaction = ReadText(cmd.Transid);
        var sign = ReadText(cmd.Sign);
        Raise(new tagAddRechargeOrderInfoEvent(cmd.Result, cmd.ShopID, cmd.OrderID, transaction, sign));
    }
}
