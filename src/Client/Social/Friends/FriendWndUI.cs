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
    [At("Tabs")] private readonly Node m_Tabs = null!;
    [At("Friends")] private readonly Node m_FriendPage = null!;
    [At("Requests")] private readonly Node m_RequestPage = null!;
    [At("Friends/List/Grid")] private readonly Grid m_FriendGrid = null!;
    [At("Requests/List/Grid")] private readonly Grid m_RequestGrid = null!;
    [At("Friends/Number")] private readonly TextField m_SeaechFriend = null!;
    [At("Friends/Search")] private readonly PushButton m_SearchBtn = null!;
    [At("Friends/Add")] private readonly PushButton m_AddNewFreindBtn = null!;
    [At("Friends/Blacklist")] private readonly PushButton m_BlacklistBtn = null!;
    [At("Friends/Count")] private readonly Label m_FriendsCout = null!;
    [At("None")] private readonly Node m_NoneMail = null!;
    [At("Friends/Hint")] private readonly Node m_Hint = null!;
    [At("Requests/Detail")] private readonly Node m_Message = null!;
    private readonly List<uint> m_FriendList = [];
    private uint[] m_Requests = [];
    private Tabs m_Pages = null!;
    private RoleBase? m_Found;
    private uint m_Chosen;
    private uint m_ChosenRequest;

    private static PlayerRole Player => PlayerRole.Instance;

    private static FriendSysMgr System => FriendSysMgr.Instance;

    public override void ShutDown()
    {
        m_Found = null;
        m_Chosen = 0;
        m_ChosenRequest = 0;
        m_Requests = [];
        m_FriendList.Clear();
        base.ShutDown();
    }

    protected override void OnClose() => CloseUI(System.ShutDown, CloseUIStyle.ScaleFade);

    protected override void InitAndBindEvent()
    {
        m_Pages = new(m_Tabs.Children, m_FriendPage, m_RequestPage);
        m_Pages.Changed += ShowPage;
        m_SearchBtn.Clicked += SearchFriend;
        // Ignores the second click of a double click. The first one clears the field, so the second would end the
        // search and show all friends again.
        m_SearchBtn.CoolDownSeconds = ButtonVerbs.Moment;
        m_SeaechFriend.Submitted += _ => SearchFriend();
        m_SeaechFriend.Changed += text =>
        {
            if (text.Length == 0 && m_Found is not null)
                ShowAll();
        };
        m_AddNewFreindBtn.Clicked += () => System.SearchWndUI.OpenUI(OpenUIStyle.ScaleFade);
        m_BlacklistBtn.Clicked += () => System.BlacklistWndUI.OpenUI(OpenUIStyle.ScaleFade);

        Hear<tagFriendLoadEvent>(_ => UpdateListDate());
        Hear<tagFriendChangeEvent>(_ => UpdateListDate());
        Hear<tagFriendAddEvent>(_ => ShowAll());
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

    private static int CompareItemByTag(RoleBase a, RoleBase b) =>
        a.IsOnline() != b.IsOnline() ? b.IsOnline().CompareTo(a.IsOnline()) : b.GetLevel().CompareTo(a.GetLevel());

    private void UpdateWarningState()
    {
        m_Pages.Warn(0, Player.RoleChar.GetCharList() is { Count: > 0 });
        m_Pages.Warn(1, Player.RoleStatesMessage.GetRelationStates());
    }

    private void ShowPage(int page)
    {
        System.FriendChatUI.ShutDown();
        if (page == 0)
            ShowAll();
        else
            UpdateApplyListData();
    }

    private void ShowAll()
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
        if (m_Pages.Chosen != 0)
            return;
        if (Player.RelationManager.GetFriendMap() is not { } friends)
        {
            if (m_FriendList.Count == 0)
                ShowNone(null, "Waiting");
            return;
        }
        RoleBase[] shown = m_Found is not null
            ? [friends.GetValueOrDefault(m_Found.GetUserID()) ?? m_Found]
            : [.. friends.Values];
        Array.Sort(shown, CompareItemByTag);
        m_FriendList.Clear();
        m_FriendList.AddRange(shown.Select(static role => role.GetUserID()));
        m_FriendGrid.Fill(shown, ShowRow);
        ShowNone(shown, "Friend_None");
        m_Hint.Shown = System.FriendChatUI.UserID == 0;
        ShowCount("Friends_Count", friends.Count);
        if (!m_FriendList.Contains(m_Chosen))
            Choose(m_FriendList.FirstOrDefault());
    }

    private void ShowNone(IReadOnlyCollection<object>? shown, string why)
    {
        m_NoneMail.Shown = shown is null or { Count: 0 };
        m_NoneMail.SetText("Why", StringTable.Instance.GetString(why));
    }

    private void ShowCount(string key, int count) =>
        m_FriendsCout.Text = StringTable.Instance.GetString(
            key,
            count,
            FishConfig.Instance.m_VipConfig.GetMaxFriendSum(Player.RoleMe.GetVipLevel())
        );

    private void ShowRow(Node row, RoleBase who)
    {
        var userID = who.GetUserID();
        var isFriend = who is RelationRole;
        row.ShowPerson(who);
        row.ShowChosen(userID == m_Chosen);
        row.SetText("Number", $"ID: {who.GetGameID()}");
        row.At("Online").Shown = who.IsOnline();
        row.At("Offline").Shown = !who.IsOnline();
        row.OnClick(() =>
        {
            System.FriendChatUI.ShutDown();
            Choose(userID);
        });
        row.OnClick("Head", () => LookAt(who));

        row.At("Chat").Shown = isFriend && ServerSetting.Instance.IsShowSystem(GameSystem.FriendChat);
        row.At("Chat/Warning").Shown = Player.RoleChar.GetCharList()?.ContainsKey(userID) == true;
        row.OnClick("Chat", () => Chat(who));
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
            GlobalEffectMgr.Instance.ShowMessageBox(
                StringTable.Instance.GetString("Del_Friend_Tips", who.GetNickName()),
                MssageType.Del_Friend_Msg,
                0,
                userID
            );
        });
        row.At("Add").Shown = !isFriend;
        row.OnClick("Add", () => System.ApplyCodeWnd.ShowApplyCodeWnd(userID, null));
    }

    private void Choose(uint userID)
    {
        if (userID != System.FriendChatUI.UserID)
            System.FriendChatUI.ShutDown();
        m_Chosen = userID;
        m_Hint.Shown = System.FriendChatUI.UserID == 0;
        for (var i = 0; i < m_FriendList.Count; i++)
            m_FriendGrid.Node[i].ShowChosen(m_FriendList[i] == userID);
    }

    private void Chat(RoleBase who)
    {
        Choose(who.GetUserID());
        System.FriendChatUI.ShowWnd(who.GetUserID(), who.GetNickName());
        UpdateListDate();
    }

    /// <summary>
    /// Chooses a player. If he isn't a friend, his data is requested from the hall; that of friends is already here.
    /// </summary>
    private void LookAt(RoleBase who)
    {
        Choose(who.GetUserID());
        GlobalHallUIMgr.Instance.SetNameCardsUIMailInfo(who.GetNickName(), who.GetFaceID());
        if (who is not RelationRole)
            Player.QueryManager.QueryUserByUserID(who.GetUserID());
    }

    private void DeleteFriend(uint userID)
    {
        var place = m_FriendList.IndexOf(userID);
        if (place >= 0)
        {
            Utility.ListRemoveAt(m_FriendList, place);
            Chats.Instance.Delete(userID);
            if (m_Chosen == userID)
                Choose(m_FriendList.LastOrDefault());
        }
        ShowAll();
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
            ShowAll();
            return;
        }
        if (Utility.GetInputValue(m_SeaechFriend.Text) is not (not 0 and var number))
            return;
        m_SeaechFriend.Text = "";
        if (
            Player.RelationManager.GetFriendMap()?.Values.FirstOrDefault(friend => friend.GetGameID() == number)
            is not { } found
        )
        {
            Player.QueryManager.QueryUserByGameID(number);
            return;
        }
        m_Found = found;
        UpdateListDate();
    }

    private void UpdateApplyListData()
    {
        if (m_Pages.Chosen != 1)
            return;
        var known = Player.RoleRelationRequest.GetAllInfo();
        tagRelationRequest[] requests = [.. known?.Values ?? []];
        if (Array.TrueForAll(requests, request => request.ID != m_ChosenRequest))
            m_ChosenRequest = requests.FirstOrDefault()?.ID ?? 0;
        m_RequestGrid.Fill(requests, ShowRequest);
        uint[] shown = [.. requests.Select(static request => request.ID)];
        if (!shown.AsSpan().StartsWith(m_Requests))
            m_RequestGrid.Node.Settle();
        m_Requests = shown;
        ShowNone(requests, known is null ? "Waiting" : "Friend_NoRequests");
        m_Message.Shown = requests.Length > 0;
    }

    private void ShowRequest(Node row, tagRelationRequest request)
    {
        var isChosen = request.ID == m_ChosenRequest;
        var date = $"{SystemTime.Instance.GetDateTimeByTotalSec(request.SendTime):yyyy.MM.dd}";
        Faces.Show(row.At("Head/Picture").Need<Photo>(), request.SrcFaceID, request.SrcUserID);
        row.SetSprite("Gender", request.SrcGender ? "female" : "male");
        row.SetText("Name", request.SrcNickName);
        row.SetText("Level", $"Lv.{request.SrcLevel}");
        row.SetText("Date", date);
        row.SetText("Message", request.MessageInfo);
        row.ShowVip(request.SrcVipLevel);
        row.ShowChosen(isChosen);
        row.OnClick(() => ChooseRequest(request.ID));
        row.OnClick("Head", () =>
        {
            ChooseRequest(request.ID);
            GlobalHallUIMgr.Instance.SetNameCardsUIMailInfo(request.SrcNickName, request.SrcFaceID);
            Player.QueryManager.QueryUserByUserID(request.SrcUserID);
        });
        row.OnClick("Yes", () => Answer(request.ID, true));
        row.OnClick("No", () => Answer(request.ID, false));
        if (!isChosen)
            return;
        m_Message.SetText("Name", request.SrcNickName);
        m_Message.SetText("Message", request.MessageInfo);
        m_Message.SetText("Date", date);
    }

    private void ChooseRequest(uint id)
    {
        m_ChosenRequest = id;
        UpdateApplyListData();
    }

    private void Answer(uint id, bool isWelcome)
    {
        ChooseRequest(id);
        Player.RoleRelationRequest.HandleRelationRequest(id, isWelcome);
        m_Message.Shown = false;
    }
}
