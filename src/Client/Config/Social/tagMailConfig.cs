namespace Dorvane.Client.Config;

/// <summary>
/// Limits for a player's mail. The hall deletes mails after MailLimitDay days, and also if there are more than MaxUserMailSum, but never one whose reward the
/// player hasn't taken. From ClientShowMailSum mails on, the client reports a full mailbox; this is also the number of days for which it keeps notes about sent
/// gifts. The mail window shows ClientSendMailSaveDays for these days, so both should be equal.
/// </summary>
public sealed record tagMailConfig(byte MailLimitDay = 0, byte MaxUserMailSum = 0, byte ClientShowMailSum = 0, byte ClientSendMailSaveDays = 0);
