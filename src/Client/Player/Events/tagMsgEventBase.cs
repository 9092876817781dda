namespace Dorvane.Client.Player;

/// <summary>Something that happened to the player's state. Who makes one hands it to <see cref="MsgEventHandle"/> at once.</summary>
public abstract record tagMsgEventBase(MsgEventType Type);
