using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Social.Chat;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Friends;

/// <summary>Lists the player's friends, and on a second tab the friend requests that he has received.</summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget0")]
public sealed class FriendWndUI : BaseWnd
{
    private const int FriendsTab = 0;
    private const int RequestsTab = 1;

    [At("Tabs")] private readonly Node m_Tabs = null!;
    [At("Friends")] private readonly Node m_FriendPage = null!;
    [At("Requests")] private readonly Node m_RequestPage = null!;
    [At("Friends/List/Grid")] private readonly Grid m_FriendGrid = null!;
    [At("Friends/Number")] private readonly TextField m_SeaechFriend = null!;
    [At("Friends/Search")] private readonly PushButton m_SearchBtn = null!;
    [At("Friends/Add")] private readonly PushButton m_AddNewFreindBtn = null!;
    [At("Friends/Blacklist")] private readonly PushButton m_BlacklistBtn = null!;
    [At("Friends/Count")] private readonly Label m_FriendsCout = null!;
    [At("None")] private readonly Node m_NoneMail = null!;
    [At("Friends/Hint")] private readonly Node m_Hint = null!;
    private readonly List<uint> m_FriendList = [];
    private Tabs m_Pages = null!;
    private FriendRequests m_Requests = null!;
    private RoleBase? m_Found;
    private uint m_ChosenID;

    private static PlayerRole Player => PlayerRole.Instance;

    private static FriendSysMgr System => FriendSysMgr.Instance;

    public override void ShutDown()
    {
        m_Found = null;
        m_ChosenID = 0;
        m_FriendList.Clear();
        base.ShutDown();
    }

    protected override void OnClose() => CloseUI(System.ShutDown, CloseUIStyle.ScaleFade);

    protected override void InitAndBindEvent()
    {
        m_Pages = new(m_Tabs.Children, m_FriendPage, m_RequestPage);
        m_Pages.Changed += ShowPage;
        m_Requests = new(m_RequestPage, UpdateApplyListData);
        m_SearchBtn.Clicked += SearchFriend;
        // Ignores the second click of a double click. The first one clears the field, so the second would end the
        // search and show all friends again.
        m_SearchBtn.CoolDownSeconds = ButtonVerbs.Moment;
        m_SeaechFriend.Submitted += _ => SearchFriend();
        m_SeaechFriend.Changed += text =>
        {
            if (text.Length == 0 && m_Found is not null)
                ShowAllFriends();
        };
        m_AddNewFreindBtn.Clicked += () => System.SearchWndUI.OpenUI(OpenUIStyle.ScaleFade);
        m_BlacklistBtn.Clicked += () => System.BlacklistWndUI.OpenUI(OpenUIStyle.ScaleFade);

        Hear<tagFriendLoadEvent>(_ => UpdateListDate());
        Hear<tagFriendChangeEvent>(_ => UpdateListDate());
        Hear<tagFriendAddEvent>(_ => ShowAllFriends());
        Hear<tagFriendDelEvent>(e => DeleteFriend(e.UserID));
        Hear<tagCharListChange>(_ => UpdateListDate());
        Hear<tagCharContextChange>(_ => UpdateListDate());
        Hear<tagCharAddCharEvent>(_ => UpdateListDate());
        Hear<tagQueryRoleEvent>(e =>
        {
            m_Found = e.m_Role;
            UpdateListDate();
        });
        Follow<tagRelationRequestChangeEvent>(UpdateApplyListData);
        Follow<tagRoleStatesChangeEvent>(UpdateWarningState);
        Hear<tagGiffSendInfoChangeEvent>(_ => UpdateListDate());
        Hear<tagGiffSendInfoOnceChangeEvent>(_ => UpdateListDate());
        // Requests two lists that the player needs when he gives presents or chats. This window doesn't wait for them.
        Player.GiffManager.GetNowDaySendGiffInfo();
        Player.RoleChar.GetCharList();
        UpdateListDate();
    }

    /// <summary>Sorts players who are online first, and then by level, the highest first.</summary>
    private static int CompareItemByTag(RoleBase a, RoleBase b)
    {
        if (a.IsOnline() != b.IsOnline())
            return a.IsOnline() ? -1 : 1;
        return b.GetLevel().CompareTo(a.GetLevel());
    }

    private void UpdateWarningState()
    {
        m_Pages.Warn(FriendsTab, Player.RoleChar.GetCharList() is { Count: > 0 });
        m_Pages.Warn(RequestsTab, Player.RoleStatesMessage.GetRelationStates());
    }

    private void ShowPage(int page)
    {
        System.FriendChatUI.ShutDown();
        if (page == FriendsTab)
            ShowAllFriends();
        else
            UpdateApplyListData();
    }

    private void ShowAllFriends()
    {
        m_Found = null;
        UpdateListDate();
    }

    /// <summary>
    /// Updates the list of friends. The chosen player stays chosen, and the chat with him open, as long as he is on the
    /// list.
    /// </summary>
    private void UpdateListDate()
    {
        UpdateWarningState();
        if (m_Pages.Chosen != FriendsTab)
            return;
        if (Player.RelationManager.GetFriendMap() is not { } friends)
        {
            if (m_FriendList.Count == 0)
                ShowTextIfEmpty(isEmpty: true, "Waiting");
            return;
        }
        RoleBase[] shown = [.. friends.Values];
        // After a search, shows only the player that was found; if he is a friend, with what the list knows of him.
        if (m_Found is not null)
        {
            var friend = friends.GetValueOrDefault(m_Found.GetUserID());
            shown = [friend ?? m_Found];
        }
        Array.Sort(shown, CompareItemByTag);
        m_FriendList.Clear();
        m_FriendList.AddRange(shown.Select(static role => role.GetUserID()));
        m_FriendGrid.Fill(shown, ShowRow);
        ShowTextIfEmpty(shown.Length == 0, "Friend_None");
        m_Hint.Shown = System.FriendChatUI.UserID == 0;
        ShowCount("Friends_Count", friends.Count);
        if (!m_FriendList.Contains(m_ChosenID))
            Choose(m_FriendList.FirstOrDefault());
    }

    /// <summary>Shows a text in place of an empty list, and hides it if the list isn't empty.</summary>
    private void ShowTextIfEmpty(bool isEmpty, string key)
    {
        m_NoneMail.Shown = isEmpty;
        m_NoneMail.SetText("Why", StringTable.Instance.GetString(key));
    }

    private void ShowCount(string key, int count)
    {
        var most = FishConfig.Instance.m_VipConfig.GetMaxFriendSum(Player.RoleMe.GetVipLevel());
        m_FriendsCout.Text = StringTable.Instance.GetString(key, count, most);
    }

    private void ShowRow(Node row, RoleBase person)
    {
        var userID = person.GetUserID();
        row.ShowPerson(person);
        row.ShowChosen(userID == m_ChosenID);
        row.SetText("Number", $"ID: {person.GetGameID()}");
        row.At("Online").Shown = person.IsOnline();
        row.At("Offline").Shown = !person.IsOnline();
        row.OnClick(() =>
        {
            System.FriendChatUI.ShutDown();
            Choose(userID);
        });
        row.OnClick("Head", () => LookAt(person));
        ShowButtons(row, person);
    }

    /// <summary>Shows what the player can do: chat, send a gift or end the friendship, or ask for it.</summary>
    private void ShowButtons(Node row, RoleBase person)
    {
        var userID = person.GetUserID();
        var isFriend = person is RelationRole;
        row.At("Chat").Shown = isFriend && ServerSetting.Instance.IsShowSystem(GameSystem.FriendChat);
        row.At("Chat/Warning").Shown = Player.RoleChar.GetCharList()?.ContainsKey(userID) == true;
        row.OnClick("Chat", () => OpenChat(person));
        row.At("Gift").Shown = isFriend;
        row.At("Gift").Need<PushButton>().IsEnabled = Player.GiffManager.MaySendTo(userID);
        row.OnClick("Gift", () =>
        {
            Choose(userID);
            Player.GiffManager.SendGiffToTargetUser(userID);
        });
        row.At("Delete").Shown = isFriend;
        row.OnClick("Delete", () =>
        {
            Choose(userID);
            var question = StringTable.Instance.GetString("Del_Friend_Tips", person.GetNickName());
            GlobalEffectMgr.Instance.ShowMessageBox(question, MssageType.Del_Friend_Msg, roomId: 0, exData: userID);
        });
        row.At("Add").Shown = !isFriend;
        row.OnClick("Add", () => System.ApplyCodeWnd.ShowApplyCodeWnd(userID, null));
    }

    private void Choose(uint userID)
    {
        if (userID != System.FriendChatUI.UserID)
            System.FriendChatUI.ShutDown();
        m_ChosenID = userID;
        m_Hint.Shown = System.FriendChatUI.UserID == 0;
        for (var i = 0; i < m_FriendList.Count; i++)
            m_FriendGrid.Node[i].ShowChosen(m_FriendList[i] == userID);
    }

    private void OpenChat(RoleBase person)
    {
        Choose(person.GetUserID());
        System.FriendChatUI.ShowWnd(person.GetUserID(), person.GetNickName());
        UpdateListDate();
    }

    /// <summary>
    /// Chooses a player. If he isn't a friend, his data is requested from the hall; that of friends is already here.
    /// </summary>
    private void LookAt(RoleBase person)
    {
        Choose(person.GetUserID());
        GlobalHallUIMgr.Instance.SetNameCardsUIMailInfo(person.GetNickName(), person.GetFaceID());
        if (person is not RelationRole)
            Player.QueryManager.QueryUserByUserID(person.GetUserID());
    }

    private void DeleteFriend(uint userID)
    {
        var index = m_FriendList.IndexOf(userID);
        if (index >= 0)
        {
            // Moves the last friend into the gap, which decides who is chosen next.
            Utility.ListRemoveAt(m_FriendList, index);
            Chats.Instance.Delete(userID);
            if (m_ChosenID == userID)
                Choose(m_FriendList.LastOrDefault());
        }
        ShowAllFriends();
        // The rows have moved, so the next press may be meant for another friend.
        m_FriendGrid.Node.Settle();
        if (Player.RelationManager.GetFriendMap() is { } friends)
            ShowCount("Friends_Count_Now", friends.Count);
    }

    /// <summary>
    /// Searches for a player by his ID, first among the friends, then in the hall. With an empty field, it ends the
    /// last search and shows all friends.
    /// </summary>
    private void SearchFriend()
    {
        if (m_SeaechFriend.Text.Length == 0 && m_Found is not null)
        {
            ShowAllFriends();
            return;
        }
        var number = Utility.GetInputValue(m_SeaechFriend.Text);
        // 0 if the text isn't an ID.
        if (number == 0)
            return;
        m_SeaechFriend.Text = "";
        var friends = Player.RelationManager.GetFriendMap();
        var found = friends?.Values.FirstOrDefault(friend => friend.GetGameID() == number);
        if (found is null)
        {
            Player.QueryManager.QueryUserByGameID(number);
            return;
        }
        m_Found = found;
        UpdateListDate();
    }

    private void UpdateApplyListData()
    {
        if (m_Pages.Chosen != RequestsTab)
            return;
        var received = Player.RoleRelationRequest.GetAllInfo();
        tagRelationRequest[] requests = [.. received?.Values ?? []];
        m_Requests.Show(requests);
        ShowTextIfEmpty(requests.Length == 0, received is null ? "Waiting" : "Friend_NoRequests");
    }
}
