/*
 * Shows the received requests as rows and keeps one of them chosen by its ID, so the choice
 * survives a refill as long as that request is in the list. The owner passes the data to Show; a
 * press on a row goes the other way, through Choose to the update callback, which leads back to
 * Show. The detail pane has no step of its own: the chosen row fills it while the grid is being
 * filled.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Friends;

/// <summary>
/// The list of friend requests that the player has received. The chosen one is also shown in full beside the list.
/// </summary>
internal sealed class FriendRequests
{
    [At("List/Grid")] private readonly Grid m_Grid = null!;
    [At("Detail")] private readonly Node m_Message = null!;
    private readonly Action m_Update;
    private uint[] m_Shown = [];
    private uint m_Chosen;

    /// <param name="update">Calls <see cref="Show"/> with the current requests.</param>
    public FriendRequests(Node page, Action update)
    {
        Lookup.Bind(this, page);
        m_Update = update;
    }

    private static PlayerRole Player => PlayerRole.Instance;

    public void Show(tagRelationRequest[] requests)
    {
        // TrueForAll is true for an empty array, so without requests m_Chosen becomes 0. This has
        // to come before Fill, because ShowRequest compares each row with m_Chosen.
        var isChosenGone = Array.TrueForAll(requests, request => request.ID != m_Chosen);
        if (isChosenGone)
        {
            var first = requests.FirstOrDefault();
            m_Chosen = first?.ID ?? 0;
        }
        m_Grid.Fill(requests, ShowRequest);
        uint[] shown = [.. requests.Select(static request => request.ID)];
        // If 5 and 7 were shown before, then 5, 7, 9 only adds a row at the end, but 7, 9 moves
        // one up. On the first call m_Shown is empty, and any list starts with that.
        var hasOnlyGrown = shown.AsSpan().StartsWith(m_Shown);
        // If rows have moved, the next press may be meant for another request.
        if (!hasOnlyGrown)
            m_Grid.Node.Settle();
        m_Shown = shown;
        m_Message.Shown = requests.Length > 0;
    }

    private void ShowRequest(Node row, tagRelationRequest request)
    {
        var isChosen = request.ID == m_Chosen;
        var sentAt = SystemTime.Instance.GetDateTimeByTotalSec(request.SendTime);
        var date = $"{sentAt:yyyy.MM.dd}";
        Faces.Show(row.At("Head/Picture").Need<Photo>(), request.SrcFaceID, request.SrcUserID);
        row.SetSprite("Gender", request.SrcGender ? "female" : "male");
        row.SetText("Name", request.SrcNickName);
        row.SetText("Level", $"Lv.{request.SrcLevel}");
        row.SetText("Date", date);
        row.SetText("Message", request.MessageInfo);
        row.ShowVip(request.SrcVipLevel);
        row.ShowChosen(isChosen);
        row.OnClick(() => Choose(request.ID));
        row.OnClick("Head", () =>
        {
            Choose(request.ID);
            GlobalHallUIMgr.Instance.SetNameCardsUIMailInfo(request.SrcNickName, request.SrcFaceID);
            Player.QueryManager.QueryUserByUserID(request.SrcUserID);
        });
        row.OnClick("Yes", () => AnswerRequest(request.ID, isWelcome: true));
        row.OnClick("No", () => AnswerRequest(request.ID, isWelcome: false));
        if (!isChosen)
            return;
        m_Message.SetText("Name", request.SrcNickName);
        m_Message.SetText("Message", request.MessageInfo);
        m_Message.SetText("Date", date);
    }

    private void Choose(uint id)
    {
        m_Chosen = id;
        m_Update();
    }

    private void AnswerRequest(uint id, bool isWelcome)
    {
        Choose(id);
        Player.RoleRelationRequest.HandleRelationRequest(id, isWelcome);
        // Comes after Choose because that leads to Show, which turns the detail pane on while
        // there are requests. The next Show with requests turns it on again.
        m_Message.Shown = false;
    }
}
