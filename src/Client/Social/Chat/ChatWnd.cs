using System.Numerics;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Chat;

/// <summary>Base class of the windows that show the conversation with one player.</summary>
public abstract class ChatWnd : BaseWnd
{
    private const float HeadHeight = 26;
    private const float Gap = 10;
    private const float MostWidth = 316;
    private const float EndOfList = 1;
    private const float ScrollDelay = 0.05f;
    private const int LinesToScroll = 4;

    /// <summary>How much wider and higher a bubble is than its text.</summary>
    private static readonly Vector2 m_Margin = new(45, 20);

    [At("Input")] private readonly TextField m_InputContent = null!;
    [At("Send")] private readonly PushButton m_SendBtn = null!;
    [At("List")] private readonly ScrollArea m_List = null!;
    [At("List/Grid")] private readonly Grid m_UIGrid = null!;
    [At("None")] private readonly Node m_None = null!;
    private string m_Name = "";

    /// <summary>The other player's ID; 0 if the window is closed.</summary>
    public uint UserID { get; private set; }

    protected override bool IsPopUp => true;

    private static RoleChar Messages => PlayerRole.Instance.RoleChar;

    private ChatLog Log => Chats.Instance.With(UserID);

    /// <summary>Opens the conversation with a player. Does nothing if the window already shows one.</summary>
    /// <param name="name">The other player's name, in case he is no longer a friend.</param>
    public void ShowWnd(uint userID, string name)
    {
        if (UserID != 0)
            return;
        UserID = userID;
        m_Name = name;
        OpenUI(OpenUIStyle.None);
    }

    public override void ShutDown()
    {
        UserID = 0;
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_SendBtn.Clicked += OnSendMsg;
        m_InputContent.Submitted += _ => OnSendMsg();
        Focus(m_InputContent);
        Hear<tagCharAddCharEvent>(e =>
        {
            if (e.pInfo.SrcUserID != UserID)
                return;
            UpdateChateInfo();
            // Fetching the messages makes the hall delete them. Otherwise it would report them as new at the next
            // log-on.
            Messages.LoadAllCharInfoByUserID(UserID);
        });
        Hear<tagCharContextChange>(_ => UpdateChateInfo());
        Hear<tagFriendChangeEvent>(_ => ShowLines());
        ShowNewest();
        Follow<tagCharListChange>(() =>
        {
            // Players whose messages haven't been fetched yet; null until the hall has sent the list.
            if (Messages.GetCharList() is not { } unread)
                return;
            if (unread.ContainsKey(UserID))
                Messages.LoadAllCharInfoByUserID(UserID);
            else
                UpdateChateInfo();
        });
    }

    private void UpdateChateInfo()
    {
        if (Messages.Take(UserID) is not { Count: > 0 } messages)
            return;
        Log.Take(messages);
        ShowNewest();
    }

    private void OnSendMsg()
    {
        if (m_InputContent.Text.Length == 0)
        {
            Tip("Fail_Send_Message_NULL", 1.5f);
            return;
        }
        if (!Messages.SendMessaggChar(UserID, m_InputContent.Text))
            return;
        Log.Write(PlayerRole.Instance.RoleMe.GetUserID(), m_InputContent.Text);
        m_InputContent.Text = "";
        ShowNewest();
    }

    private void ShowNewest()
    {
        ShowLines();
        m_BaseWndObject!.Stage!.Schedule.After(ScrollDelay, m_BaseWndObject, () =>
        {
            if (Log.Lines.Count >= LinesToScroll)
                m_List.Position = EndOfList;
        });
    }

    private void ShowLines()
    {
        m_None.Shown = Log.Lines.Count == 0;
        var friend = PlayerRole.Instance.RelationManager.QueryRelationRole(UserID);
        var partner = friend?.GetNickName() ?? m_Name;
        m_UIGrid.Fill(Log.Lines, (row, line) =>
        {
            row.At("Mine").Shown = line.m_IsMySelf;
            row.At("Theirs").Shown = !line.m_IsMySelf;
            if (line.m_IsMySelf)
                ShowInfo(row, row.At("Mine"), line, PlayerRole.Instance.RoleMe.GetNickName());
            else
                ShowInfo(row, row.At("Theirs"), line, partner);
        });
    }

    /// <summary>Fills a row with a message, and adapts the bubble and the row to the size of the text.</summary>
    /// <param name="side">The part of the row for the player's own messages or for the other player's.</param>
    private static void ShowInfo(Node row, Node side, ChatInfo line, string name)
    {
        // The player's own messages begin at the right edge, the other player's at the left.
        var inwards = line.m_IsMySelf ? -1 : 1;
        side.SetText("Name", name);
        side.SetText("Time", line.m_DataTime);
        var nameWidth = side.At("Name").Need<Label>().TextSize.X;
        var nameToTime = inwards * (nameWidth + Gap);
        side.At("Time").Place = side.At("Name").Place + new Vector3(nameToTime, 0, 0);

        var text = side.At("Bubble/Text").Need<Label>();
        ShowWrapped(text, line.m_ChatStr);
        var bubble = side.At("Bubble");
        var bubbleSize = text.TextSize + m_Margin;
        bubble.Need<Widget>().Size = bubbleSize;
        LayOut(row, side, bubble, bubbleSize, inwards);
    }

    /// <summary>
    /// Makes the row as high as its name and its bubble together, and places the name at the top and the bubble below
    /// it, at the speaker's edge.
    /// </summary>
    /// <param name="side">Parent of the name and the bubble. Its middle is as high as the name.</param>
    /// <param name="inwards">Direction from the speaker's edge into the row: 1 is to the right, -1 to the left.</param>
    private static void LayOut(Node row, Node side, Node bubble, Vector2 bubbleSize, int inwards)
    {
        var rowArea = row.Need<Widget>();
        var rowWidth = rowArea.Size.X;
        var rowHeight = HeadHeight + bubbleSize.Y;
        rowArea.Size = new(rowWidth, rowHeight);

        // Positions are those of the middle, from the middle of the parent. Y points up.
        var nameAboveMiddle = (rowHeight - HeadHeight) / 2;
        side.Place = new(0, nameAboveMiddle, 0);
        var middleToEdge = (rowWidth - bubbleSize.X) / 2;
        var bubbleBelowName = HeadHeight / 2 + bubbleSize.Y / 2;
        bubble.Place = new(-inwards * middleToEdge, -bubbleBelowName, 0);
    }

    private static void ShowWrapped(Label label, string text)
    {
        label.Wraps = false;
        label.Size = default;
        label.Text = text;
        if (label.TextSize.X <= MostWidth)
            return;
        label.Wraps = true;
        label.Size = new(MostWidth, 0);
        // Narrows the text to its longest line, so that it stays in the middle of its bubble. Lines break between
        // words, so all may be shorter than the limit.
        label.Size = new(label.TextSize.X, 0);
    }
}
