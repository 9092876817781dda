using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A mail as the mail list shows it. Its text and gift are requested when the player opens it.</summary>
public sealed class tagMailTitle
{
    public uint MailID { get; init; }

    /// <summary>The sender; 0 for mail from the game itself.</summary>
    public uint SrcUserID { get; init; }

    public uint SrcFaceID { get; init; }

    public string SrcNickName { get; init; } = "";

    /// <summary>The mail's age in days.</summary>
    public byte bDiffTime { get; set; }

    public bool bIsRead { get; set; }

    /// <summary>The mail has a gift that the player hasn't taken yet.</summary>
    public bool bIsExistsItem { get; set; }

    /// <summary>Seconds since 1970.</summary>
    public long SendTimeLog { get; init; }

    /// <summary>True if the game sent the mail, false if a player did.</summary>
    public bool IsSystem { get; init; }

    public static tagMailTitle Of(tagNormalMailTitle mail) =>
        new()
        {
            MailID = mail.MailID,
            SrcUserID = mail.SrcUserID,
            SrcFaceID = mail.SrcFaceID,
            SrcNickName = mail.SrcNickName,
            bDiffTime = mail.bDiffTime,
            bIsRead = mail.bIsRead,
            bIsExistsItem = mail.bIsExistsReward,
            SendTimeLog = mail.SendTimeLog,
        };

    public static tagMailTitle Of(tagSystemMailTitle mail) =>
        new()
        {
            MailID = mail.MailID,
            bDiffTime = mail.bDiffTime,
            bIsRead = mail.bIsRead,
            bIsExistsItem = mail.bIsExistsItem,
            SendTimeLog = mail.SendTimeLog,
            IsSystem = true,
        };
}
