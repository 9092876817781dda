namespace Dorvane.Client.Social.Chat;

/// <summary>One message of a conversation, as it is shown and stored on the device.</summary>
public sealed record ChatInfo(bool m_IsMySelf, uint m_UserID, string m_DataTime, string m_ChatStr);
