namespace Dorvane.Client.Windows;

/// <summary>The servers are being looked after for a while, on the device's calendar.</summary>
public sealed record MainNotice(DateTime StartTime, DateTime EndTime, string m_NoticeStr);
