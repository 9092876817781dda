using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Takes what the hall has to say to everybody, and calls through it.</summary>
public sealed class RoleMessage : RoleManager
{
    public const int LongestCall = 128;

    public RoleMessage()
    {
        On<LC_Cmd_SendMessage>(CMD_LC_SendMessage, static cmd =>
        {
            LogMgr.Log("HandMessage  :  " + cmd.Message);
            Raise(new tagNoticeOnceEvent((MessageType)cmd.MessageType, cmd.MessageColor, cmd.Message ?? "", cmd.StepNum, cmd.StepSec));
        });
        On<LC_Cmd_Fish_SendVipMessage>(LC_VipOnLineMessage, static cmd => News.Instance.Tell(new VipHasCome(Utility.CharToString(cmd.szNickName))));
        On<LC_Cmd_Fish_GetScoreMessage>(LC_SendMessage, static cmd =>
            News.Instance.Tell(new PlayerHasWon(Utility.CharToString(cmd.szNickName), cmd.bGameType, Utility.CharToString(cmd.szGameName), cmd.iGetScore, cmd.usFishType)));
    }

    /// <summary>A player's call, as it travels: his name, then his words.</summary>
    public static string Call(string nickName, string words) => $"[{nickName}]/lb:{words}";

    /// <summary>Takes a call apart. Names may hold colons and brackets, so only the mark between the two counts.</summary>
    public static bool TryReadCall(string text, out string nickName, out string words)
    {
        var end = text.IndexOf("]/lb:", StringComparison.Ordinal);
        var isCall = end > 0 && text[0] == '[';
        (nickName, words) = isCall ? (text[1..end], text[(end + 5)..]) : ("", text);
        return isCall;
    }

    /// <summary>Calls something to all who are in the hall. It costs a horn, which the hall takes.</summary>
    /// <returns>Whether it is on its way.</returns>
    public bool SendMessageToServer(string text, uint colour, byte rolls, byte interval)
    {
        var system = FishConfig.Instance.m_SystemConfig;
        if (!FishConfig.Instance.m_ErrorString.CheckStringIsError(1, LongestCall, text, StringCheckType.SCT_Normal))
            return Fail(UOM_Message_SendMessage_Failed_1);
        if (Player.ItemManager.GetItemSum(system.SendMessageItemID, true) < system.SendMessageItemSum)
            return Fail(UOM_Message_SendMessage_Failed_2);
        if (!NetServices.Instance.IsConnected)
            return false;

        var call = Call(Me.GetNickName(), text);
        Send(CMD_CL_SendMessage, new CL_Cmd_SendMessage
        {
            MessageType = (byte)MessageType.MT_Center,
            MessageColor = colour,
            StepNum = rolls,
            StepSec = interval,
            MessageSize = (ushort)call.Length,
            Message = call,
        });
        Tell(UOM_Message_SendMessage_Sucess);
        return true;
    }
}
