using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// Changes that the player makes to his profile. If there are several reasons against a change, he is told only the
/// first one.
/// </summary>
public sealed partial class RoleInfo
{
    /// <summary>
    /// Start of the names that the server gives to new players. They can change such a name for free.
    /// </summary>
    private const string GuestName = "Guest";

    public bool HasGuestName => RoleMe.GetNickName().StartsWith(GuestName, StringComparison.Ordinal);

    private static tagFishSystem Prices => FishConfig.Instance.m_SystemConfig;

    public bool ChangeGender() => SendChangeRoleGender(!RoleMe.GetGender());

    public bool SendChangeRoleGender(bool bGender)
    {
        if (bGender == RoleMe.GetGender())
            return Fail(UOM_Role_Gender_Failed_1);
        if (!CanPay(Prices.ChangeGenderNeedItemID, Prices.ChangeGenderNeedItemSum))
            return Fail(UOM_Role_Gender_Failed_2);
        return Send(CMD_CL_ChangeRoleGender, new CL_Cmd_ChangeRoleGender { bGender = bGender });
    }

    public bool ChangeNickName(string name) => SendChangeRoleNickName(name);

    public bool SendChangeRoleNickName(string nickName)
    {
        if (!CheckNickName(nickName))
            return false;
        if (!HasGuestName && !CanPay(Prices.ChangeNickNameNeedItemID, Prices.ChangeNickNameNeedItemSum))
            return Fail(UOM_Role_NickName_Failed_4);
        return Send(CMD_CL_ChangeRoleNickName, new CL_Cmd_ChangeRoleNickName { NickName = nickName });
    }

    public bool FirstNickName(string name) => SendFirstNickName(name);

    /// <summary>Asks the server to give a new player the name that he has chosen, which costs nothing.</summary>
    public bool SendFirstNickName(string nickName)
    {
        if (!CheckNickName(nickName))
            return false;
        return Send(CMD_CL_ChangeRoleNickName, new CL_Cmd_ChangeRoleNickName { NickName = nickName });
    }

    public bool ChangeSystemFaceID(uint faceID) => SendChangeRoleNormalFaceID(faceID);

    public bool SendChangeRoleNormalFaceID(uint faceID) =>
        faceID == RoleMe.GetFaceID()
            ? Fail(UOM_Role_ChangeFace_Failed_1)
            : Send(CMD_CL_ChangeRoleNormalFaceID, new CL_Cmd_ChangeRoleNormalFaceID { dwFaceID = faceID });

    public void SendIsShowIpAddress(bool states)
    {
        if (states == RoleMe.IsShowIpAddress())
            Tell(UOM_Role_IsShowIpAddress_Failed_1);
        else
            Send(CMD_CL_ChangeRoleIsShowIpAddress, new CL_Cmd_ChangeRoleIsShowIpAddress { IsShowIpAddress = states });
    }

    public bool ChangeRoleShareSatate(bool states)
    {
        if (states == RoleMe.GetShareStates())
            return false;
        return Send(CMD_CL_ChangeRoleShareStates, new CL_Cmd_ChangeRoleShareStates { ShareStates = states });
    }

    /// <summary>Asks the server to send the player's whole record again.</summary>
    public void ResetSceneInfo() => Send(CMD_CL_ResetRoleInfo, new CL_Cmd_ResetRoleInfo());

    /// <summary>Asks the server to check for paid orders.</summary>
    public bool SendOrderPaid() => Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid { dwUserID = RoleMe.GetUserID() });

    /// <summary>Number of prizes that the player can still buy with red packets today.</summary>
    public byte GetCanUseCashSum() => (byte)Math.Max(0, Player.RoleVip.GetUseMedalSum() - RoleMe.GetCashSum());

    /// <summary>
    /// Checks a new name, but not whether the player can pay for it. If the name isn't allowed, he is told why.
    /// </summary>
    public bool CheckNickName(string nickName)
    {
        if (nickName is [>= '0' and <= '9', ..])
        {
            GlobalHallUIMgr.Instance.Tip("UOM_Role_NickName_Failed_5", 1);
            return false;
        }
        if (!AccountRules.IsText(FishDataInfo.NickNameMinLength, FishDataInfo.MAX_NICKNAME, nickName))
            return Fail(UOM_Role_NickName_Failed_1);
        if (nickName == RoleMe.GetNickName())
            return Fail(UOM_Role_NickName_Failed_2);
        return true;
    }

    private static bool CanPay(uint itemID, uint itemSum) =>
        itemID == 0 || itemSum == 0 || Player.ItemManager.GetItemSum(itemID, isConvert: true) >= itemSum;
}
