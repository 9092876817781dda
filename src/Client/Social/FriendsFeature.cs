using Dorvane.Client.Player;

namespace Dorvane.Client.Social;

/// <summary>Friends, mail and chat.</summary>
internal sealed class FriendsFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news) =>
        windows.Answers.On(MssageType.Del_Friend_Msg, static ask => new(0, () => PlayerRole.Instance.RelationManager.DelRelation(ask.Extra)));
}
