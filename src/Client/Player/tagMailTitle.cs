using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A mail as the list shows it. Who opens it asks for the rest.</summary>
public sealed class tagMailTitle
{
    public uint MailID { get; init; }

    /// <summary>0 for the game itself.</summary>
    public uint SrcUserID { get; init; }

    public uint SrcFaceID { get; init; }

    public string SrcNickName { get; init; } = "";

    /// <summary>Days old.</summary>
    public byte bDiffTime { get; set; }

    public bool bIsRead { get; set; }

    /// <summary>Something is still to be taken.</summary>
    public bool bIsExistsItem { get; set; }

    /// <summary>Seconds since 1970.</summary>
    public long SendTimeLog { get; init; }

    /// <summary>The game sent it, and no player.</summary>
    public bool IsSystem { get; init; }

    public static tagMailTitle Of(tagNormalMailTitle mail) => new()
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

    public static tagMailTitle Of(tagSystemMailTitle mail) => new()
    {
        MailID = mail.MailID,
        bDiffTime = mail.bDiffTime,
        bIsRead = mail.bIsRead,
        bIsExistsItem = mail.bIsExistsItem,
        SendTimeLog = mail.SendTimeLog,
        IsSystem = true,
    };
}
