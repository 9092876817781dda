namespace Dorvane.Client.Player;

/// <summary>
/// A note of something that the player gave away, shown among his sent mail. It is stored on his device only.
/// </summary>
/// <param name="MailID">Counts from 1, independent of the IDs of the hall's mail.</param>
/// <param name="NickName">The player who got it.</param>
/// <param name="SendTimeLog">Seconds since 1970.</param>
public sealed record SendMailInfo(
    uint MailID,
    string NickName,
    uint FaceID,
    string title,
    long SendTimeLog,
    string Context
);
