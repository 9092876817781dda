using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Receives the messages that all players see, and sends those of this player.</summary>
public sealed class RoleMessage : RoleManager
{
    public const int LongestCall = 128;

    public RoleMessage()
    {
        On<LC_Cmd_SendMessage>(CMD_LC_SendMessage, static cmd =>
        {
            LogMgr.Log("HandMessage  :  " + cmd.Message);
            var type = (MessageType)cmd.MessageType;
            Raise(new tagNoticeOnceEvent(type, cmd.MessageColor, cmd.Message ?? "", cmd.StepNum, cmd.StepSec));
        });
        On<LC_Cmd_Fish_SendVipMessage>(LC_VipOnLineMessage, static cmd =>
            News.Instance.Tell(new VipHasCome(Utility.CharToString(cmd.szNickName)))
        );
        On<LC_Cmd_Fish_GetScoreMessage>(LC_SendMessage, static cmd =>
        {
            var nickName = Utility.CharToString(cmd.szNickName);
            var game = Utility.CharToString(cmd.szGameName);
            News.Instance.Tell(new PlayerHasWon(nickName, cmd.bGameType, game, cmd.iGetScore, cmd.usFishType));
        });
    }

    /// <summary>Returns a player's message to all in the form in which it is sent: his name, then the text.</summary>
    public static string Call(string nickName, string words) => $"[{nickName}]/lb:{words}";

    /// <summary>
    /// Splits a message that <see cref="Call"/> has composed. Names may contain colons and brackets, so it is split
    /// only at the mark between name and text.
    /// </summary>
    public static bool TryReadCall(string text, out string nickName, out string words)
    {
        const string mark = "]/lb:";
        var end = text.IndexOf(mark, StringComparison.Ordinal);
        if (end <= 0 || text[0] != '[')
        {
            nickName = "";
            words = text;
            return false;
        }
        nickName = text[1..end];
        words = text[(end + mark.Length)..];
        return true;
    }

    /// <summary>Sends a message to all players in the hall. It costs a horn, which the hall takes.</summary>
    /// <returns>Whether the message was sent.</returns>
    public bool SendMessageToServer(string text, uint colour, byte rolls, byte interval)
    {
        var system = FishConfig.Instance.m_SystemConfig;
        if (!AccountRules.IsText(1, LongestCall, text))
            return Fail(UOM_Message_SendMessage_Failed_1);
        var horns = Player.ItemManager.GetItemSum(system.SendMessageItemID, isConvert: true);
        if (horns < system.SendMessageItemSum)
            return Fail(UOM_Message_SendMessage_Failed_2);
        if (!NetServices.Instance.IsConnected)
            return false;

        var message = Call(Me.GetNickName(), text);
        Send(
            CMD_CL_SendMessage,
            new CL_Cmd_SendMessage
            {
                MessageType = (byte)MessageType.MT_Center,
                MessageColor = colour,
                StepNum = rolls,
                StepSec = interval,
                MessageSize = (ushort)message.Length,
                Message = message,
            }
        );
        Tell(UOM_Message_SendMessage_Sucess);
        return true;
    }
}
