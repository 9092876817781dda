using Dorvane.Engine.Layout;

namespace Dorvane.Client.Social.Chat;

/// <summary>Shows a conversation beside the list of friends.</summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget6")]
public sealed class FriendChatUI : ChatWnd;
