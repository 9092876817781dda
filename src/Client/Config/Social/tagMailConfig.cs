namespace Dorvane.Client.Config;

/// <summary>Limits for a player's mail. The hall never deletes a mail whose reward the player hasn't taken.</summary>
/// <param name="MailLimitDay">The hall deletes mails that are older than this number of days.</param>
/// <param name="MaxUserMailSum">If a player has more mails than this, the hall deletes some.</param>
/// <param name="ClientShowMailSum">From this number of mails on, the client reports a full mailbox. Also the number of
/// days for which the client keeps notes about gifts that the player has sent.</param>
/// <param name="ClientSendMailSaveDays">The number of days that the mail window names for these notes. Should be equal
/// to ClientShowMailSum.</param>
public sealed record tagMailConfig(
    byte MailLimitDay = 0,
    byte MaxUserMailSum = 0,
    byte ClientShowMailSum = 0,
    byte ClientSendMailSaveDays = 0
);
