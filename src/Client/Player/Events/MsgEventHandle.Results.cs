/*
 * Shows the outcome of the player's operations as timed tips. Both events carry a code and
 * optional text arguments, which Tell looks up and formats. When a mail has been sent, the chat
 * windows are closed first.
 */
using Dorvane.Client.Config;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

public static partial class MsgEventHandle
{
    private static Row[] Results =>
    [
        On<tagUserOperationEvent>(MET_UserOperation, static e =>
        {
            if (e.pCode == UserOperateMessage.UOM_Mail_SendMail_Sucess)
            {
                CloseChat();
                Windows.CardsSendGoldBeanSucess();
            }
            Tell(e.pCode, e.StringParam);
        }),
        On<tagBrollaOperationEvent>(MET_BrollaOperation, static e =>
        {
            if (e.pCode == UserOperateMessage.UOM_Mail_SendMail_Sucess)
                CloseChat();
            Tell(e.pCode, e.StringParam);
        }),
    ];

    private static void CloseChat()
    {
        Friends?.SendMsgUI.ShutDown();
        Friends?.FriendChat.ShutDown();
    }

    /// <summary>The code's name is the key of its text. A text that stays for no time at all is silent.</summary>
    private static void Tell(UserOperateMessage code, string[]? args)
    {
        // Renaming a member of UserOperateMessage changes the key that is looked up here. The
        // arguments are filled in only when a tip is really shown.
        if (StringTable.Instance.GetStringShowTime(code.ToString(), out var text) is not 0 and var seconds)
            Windows.ShowSystemTipsUI(StringTable.Format(text, args), seconds, false);
    }
}
