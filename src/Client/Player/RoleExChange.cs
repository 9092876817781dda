using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Gift codes. The player enters a code, and the hall checks it and gives the reward.</summary>
public sealed class RoleExChange : RoleManager
{
    private const int CodeLength = 16;

    public RoleExChange() => On<LC_Cmd_RoleUseExChangeCode>(CMD_LC_RoleUseExChangeCode, HandleUseExChangeResult);

    /// <summary>Whether there are gift codes for the channel through which the player got the game.</summary>
    public bool IsShowExChangeUI { get; private set; }

    private static OrderedDictionary<byte, tagExChange> Kinds => FishConfig.Instance.m_ExChangeMap.m_ExChangeMap;

    public void SetPlayerRoleIsShowExChange()
    {
        var channel = FishConfig.ChannelKey(SDKMgr.Instance.LoginData.ChannelLabel);
        IsShowExChangeUI = Kinds.Values.Any(kind => kind.ChannelID == 0 || kind.ChannelID == channel);
    }

    /// <summary>Sends a code to the hall exactly as it was typed. Returns false if it can't be a code.</summary>
    public bool OnUseExChangeCode(string code) =>
        FishConfig.Instance.m_ErrorString.CheckStringIsError(CodeLength, CodeLength, code, StringCheckType.SCT_CDKey)
            ? Send(CL_Cmd_RoleUseExChangeCode, new CL_Pkt_RoleUseExChangeCode { ExChangeCode = code })
            : Fail(UOM_ExChange_Failed_1);

    /// <summary>Whether a message tells the player that his code was refused.</summary>
    public static bool IsRefusal(UserOperateMessage message) =>
        message is UOM_ExChange_Failed_1 or UOM_ExChange_Failed_2 or UOM_ExChange_Failed_3 or UOM_ExChange_Failed_4;

    private static void HandleUseExChangeResult(LC_Cmd_RoleUseExChangeCode cmd)
    {
        var kind = Kinds.GetValueOrDefault(cmd.ID);
        if (cmd.Result)
        {
            Tell(UOM_ExChange_Sucess);
            if (kind is not null)
                Raise(new tagUseExChangeEvent(kind.RewardID));
        }
        else if (cmd.ID == 0 || kind is null)
            Tell(UOM_ExChange_Failed_2);
        else
        {
            // The TypeID of a kind is also its bit in the player's states. If he hasn't used the kind yet, the code has
            // expired.
            var hasUsedKind = (Me.GetExChangeStates() & kind.TypeID) != 0;
            Tell(hasUsedKind ? UOM_ExChange_Failed_3 : UOM_ExChange_Failed_4);
        }
    }
}
