using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Friends;

/// <summary>
/// Lists players whom the hall suggests as friends. The player can also search by ID: the result appears in the friends
/// window, and this one closes.
/// </summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget1")]
public sealed class SearchWndUI : BaseWnd
{
    private const float PauseSeconds = 1;

    [At("Number")] private readonly TextField m_InputName = null!;
    [At("Search")] private readonly PushButton m_UISearchButton = null!;
    [At("List/Grid")] private readonly Grid m_Gird = null!;
    [At("None")] private readonly Node m_None = null!;

    private static PlayerRole Player => PlayerRole.Instance;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        m_UISearchButton.Clicked += OnSearchBtnMsg;
        Player.QueryManager.QueryUserListByNickName("", page: 0, isOnline: false);
        Follow<tagQueryChangeEvent>(UpateQueryListDate);
        // Once the hall has answered, an empty list means that nobody was found.
        Hear<tagQueryChangeEvent>(_ => m_None.SetText("Why", StringTable.Instance.GetString("Friend_NobodyNew")));
        Hear<tagQueryRoleEvent>(_ => CloseUI(null, CloseUIStyle.ScaleFade));
        Hear<tagFriendLoadEvent>(_ => UpateQueryListDate());
    }

    private void UpateQueryListDate()
    {
        m_None.Shown = Player.QueryManager.GetQueryList().Count == 0;
        m_Gird.Fill(Player.QueryManager.GetQueryList(), ShowItemInfo);
    }

    private void ShowItemInfo(Node row, QueryRole person)
    {
        var userID = person.GetUserID();
        var action = row.At("Action").Need<PushButton>();
        row.ShowPerson(person);
        action.IsEnabled = !IsFriend(userID) && !Player.RelationManager.IsHaveInvite(userID);
        action.OnClick(() =>
        {
            if (IsFriend(userID))
                Tip("Friend_Already", 1);
            else
                FriendSysMgr.Instance.ApplyCodeWnd.ShowApplyCodeWnd(userID, () => action.IsEnabled = false);
        });
    }

    private static bool IsFriend(uint userID) =>
        Player.RelationManager.GetFriendMap()?.ContainsKey(userID) == true;

    /// <summary>
    /// Searches for the typed ID. The button is then disabled for a second, even if nothing was typed.
    /// </summary>
    private void OnSearchBtnMsg()
    {
        m_UISearchButton.IsEnabled = false;
        m_BaseWndObject!.Stage!.Schedule.After(PauseSeconds, m_BaseWndObject, () => m_UISearchButton.IsEnabled = true);
        var number = Utility.GetInputValue(m_InputName.Text);
        if (number != 0)
            Player.QueryManager.QueryUserByGameID(number);
    }
}
