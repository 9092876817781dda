namespace Dorvane.Client.Player;

/// <summary>The one door through which changes of the player's state go out. Windows that are open follow them, features hear them; nobody here knows either.</summary>
public static class MsgEventHandle
{
    public static void HandleMsg(tagMsgEventBase? msg)
    {
        if (msg is not null)
            News.Instance.Tell(msg);
    }

    /// <summary>How a wish of the player ended.</summary>
    public static void Tell(UserOperateMessage code) => HandleMsg(new tagUserOperationEvent(code, []));
}
