namespace Dorvane.Client.Player;

/// <summary>A note of something that the player gave away. It lies on his device only.</summary>
/// <param name="MailID">Counts from 1. The hall's mails have numbers of their own.</param>
/// <param name="NickName">Who got it.</param>
/// <param name="SendTimeLog">Seconds since 1970.</param>
public sealed record SendMailInfo(uint MailID, string NickName, uint FaceID, string title, long SendTimeLog, string Context);
