using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Social.Chat;

/// <summary>Shows a conversation in a window of its own, with details about the other player.</summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget2")]
public sealed class SendMsgWndUI : ChatWnd
{
    [At("Partner")] private readonly Node m_Partner = null!;

    protected override void InitAndBindEvent()
    {
        base.InitAndBindEvent();
        Follow<tagFriendChangeEvent>(() =>
        {
            if (PlayerRole.Instance.RelationManager.QueryRelationRole(UserID) is { } friend)
                m_Partner.ShowPerson(friend);
        });
    }
}
