namespace Dorvane.Client.Windows;

/// <summary>
/// The operators' notice of server maintenance. Both times are compared with the device's local time.
/// </summary>
public sealed record MainNotice(DateTime StartTime, DateTime EndTime, string m_NoticeStr);
