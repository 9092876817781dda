namespace Dorvane.Client.Player;

/// <summary>Turns what happened to the player's state into windows and tips.</summary>
public static class MsgEventHandle
{
    public static void HandleMsg(tagMsgEventBase msg)
    {
    }
}
