namespace Dorvane.Client.Player;

/// <summary>
/// Publishes changes of the player's state. Open windows and features subscribe to them, so the classes that hold the
/// state needn't know these subscribers.
/// </summary>
public static class MsgEventHandle
{
    public static void HandleMsg(tagMsgEventBase? msg)
    {
        if (msg is not null)
            News.Instance.Tell(msg);
    }

    /// <summary>Publishes the result of a player's request.</summary>
    public static void Tell(UserOperateMessage code) => HandleMsg(new tagUserOperationEvent(code, []));
}
