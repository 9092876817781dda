namespace Dorvane.Client.Config;

/// <summary>How many letters a player holds, and for how many days the sent ones are kept.</summary>
public sealed record tagMailConfig(byte MailLimitDay = 0, byte MaxUserMailSum = 0, byte ClientShowMailSum = 0, byte ClientSendMailSaveDays = 0);
