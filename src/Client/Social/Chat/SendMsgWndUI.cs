using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Social.Chat;

/// <summary>In a window of its own, which says who the other one is.</summary>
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
