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
    private const float CoolDown = 1;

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
        Player.QueryManager.QueryUserListByNickName("", 0, false);
        Follow<tagQueryChangeEvent>(UpateQueryListDate);
        Hear<tagQueryChangeEvent>(_ => m_None.SetText("Why", StringTable.Instance.GetString("Friend_NobodyNew")));
        Hear<tagQueryRoleEvent>(_ => CloseUI(null, CloseUIStyle.ScaleFade));
        Hear<tagFriendLoadEvent>(_ => UpateQueryListDate());
    }

    private void UpateQueryListDate()
    {
        m_None.Shown = Player.QueryManager.GetQueryList().Count == 0;
        m_Gird.Fill(Player.QueryManager.GetQueryList(), ShowItemInfo);
    }

    private void ShowItemInfo(Node row, QueryRole who)
    {
        var userID = who.GetUserID();
        var action = row.At("Action").Need<PushButton>();
        row.ShowPerson(who);
        action.IsEnabled =
            Player.RelationManager.GetFriendMap()?.ContainsKey(userID) != true
            && !Player.RelationManager.IsHaveInvite(userID);
        action.OnClick(() =>
        {
            if (Player.RelationManager.GetFriendMap()?.ContainsKey(userID) == true)
                GlobalHallUIMgr.Instance.ShowSystemTipsUI(StringTable.Instance.GetString("Friend_Already"), 1, false);
            else
                FriendSysMgr.Instance.ApplyCodeWnd.ShowApplyCodeWnd(userID, () => action.IsEnabled = false);
        });
    }

    /// <summary>
    /// Searches for the typed ID. The button is then disabled for a second, even if nothing was typed.
    /// </summary>
    private void OnSearchBtnMsg()
    {
        m_UISearchButton.IsEnabled = false;
        m_BaseWndObject!.Stage!.Schedule.After(CoolDown, m_BaseWndObject, () => m_UISearchButton.IsEnabled = true);
        if (Utility.GetInputValue(m_InputName.Text) is not 0 and var number)
            Player.QueryManager.QueryUserByGameID(number);
    }
}
