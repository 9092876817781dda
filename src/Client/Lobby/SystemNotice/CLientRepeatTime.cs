namespace Dorvane.Client.Lobby.SystemNotice;

/// <summary>How often one version of the client has shown the start-up notice.</summary>
public readonly record struct CLientRepeatTime(uint version, uint RepeatTime);
