namespace Dorvane.Client.Player;

/// <summary>Something that happened to the player's state.</summary>
public abstract record tagMsgEventBase;

/// <summary>The player goes back to the log-on screen.</summary>
public sealed record tagReturnLogonEvent : tagMsgEventBase;
