namespace Dorvane.Client.Config;

/// <summary>
/// Limits for a player's mail: the days after which the hall deletes mails without a gift, how many mails the hall keeps and the client shows, and for how many
/// days the client keeps sent mails.
/// </summary>
public sealed record tagMailConfig(byte MailLimitDay = 0, byte MaxUserMailSum = 0, byte ClientShowMailSum = 0, byte ClientSendMailSaveDays = 0);
