namespace Dorvane.Client.Player;

/// <summary>
/// A change of the player's state, or the result of one of his requests. The code that creates one publishes it at once
/// through <see cref="MsgEventHandle"/>.
/// </summary>
public abstract record tagMsgEventBase(MsgEventType Type);
