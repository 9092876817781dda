using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Social.Mail;

/// <summary>
/// A row of the mail list: either a mail, or the player's own note of a gift. A mail and a note can have the same ID.
/// </summary>
public sealed record MailRow(tagMailTitle? Mail, SendMailInfo? Gift)
{
    public uint MailID => Mail?.MailID ?? Gift!.MailID;

    /// <summary>The sender's ID; 0 for the hall. For a note, the player's own ID.</summary>
    public uint UserID => Gift is null ? Mail!.SrcUserID : PlayerRole.Instance.RoleMe.GetUserID();

    public uint FaceID => Mail?.SrcFaceID ?? Gift!.FaceID;

    public string Name
    {
        get
        {
            if (Gift?.title is { } title)
                return title;
            var isFromHall = Mail!.SrcUserID == 0;
            return isFromHall ? StringTable.Instance.GetString("System_Mail") : Mail.SrcNickName;
        }
    }

    public bool IsRead => Mail?.bIsRead ?? true;

    public bool HasGift => Mail?.bIsExistsItem ?? false;

    public long Time => Mail?.SendTimeLog ?? Gift!.SendTimeLog;

    public string TimeText(string gap)
    {
        var time = SystemTime.Instance.GetDateTimeByTotalSec(Time);
        return time.ToString($"yyyy-MM-dd'{gap}'HH:mm", CultureInfo.InvariantCulture);
    }
}
