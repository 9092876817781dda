/*
 * Checks the list of friends, the requests for friendship and the chats, with the hall played by
 * messages that the tests feed in. Know delivers a list of friends and Hear a chat message, while
 * Names and Lines read back what the window and the chat log hold. The chat tests concern one rule
 * above all: a message can reach the client more than once, directly and again in a list, and must
 * be neither doubled nor lost. The player has the ID 7, and most chats are with friend 11.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Social;
using Dorvane.Client.Social.Chat;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Social;

/// <summary>The window with the player's friends, and his chats with them.</summary>
public sealed class FriendWindowTests : IDisposable
{
    /// <summary>
    /// The hall can send a list in several parts. With both flags set, one message is the first
    /// part and the last, so the client takes the list as complete.
    /// </summary>
    private const byte All = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd;

    private readonly TestRole m_Role = new();

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void A_half_written_message_survives_all_that_happens_to_other_friends()
    {
        Know((11, "Ned", 20, 255), (12, "Conseil", 50, 3), (13, "Aronnax", 10, 255));
        FriendSysMgr.Instance.ShowWnd(0);
        m_Role.Client.Step(30);
        // Friends who are online come first, then those with a higher level.
        Assert.Equal(["Ned", "Aronnax", "Conseil"], Names());

        // Rows count from 0, so this opens the chat with Aronnax.
        m_Role.Client.Player.Tap("Friends/List/Grid/1/Chat");
        var input = Node("FriendSysWidget6/Input").Need<TextField>();
        input.Text = "I was just";
        // Three changes reorder the list around the open chat: Conseil comes online, Ned is
        // removed and Farragut is added. By level the order is now 80, 50, 10, and Aronnax moves
        // from row 1 to row 2. The highlight must follow him, not stay on the row.
        m_Role.Receive(CMD_LC_RoleChangeOnline, new LC_Cmd_ChangeUserOline { dwDestRoleID = 12, IsOnline = true });
        m_Role.Receive(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = 11, Result = true });
        m_Role.Receive(
            CMD_LC_AddUserRelation,
            new LC_Cmd_AddUserRelation { Result = true, RelationInfo = Person(14, "Farragut", 80, 255) }
        );
        m_Role.Client.Step();

        Assert.Equal(["Farragut", "Conseil", "Aronnax"], Names());
        Assert.Equal("I was just", Node("FriendSysWidget6/Input").Need<TextField>().Text);
        Assert.Equal("row-on", Node("Friends/List/Grid/2").Need<PushButton>().Look);

        // Now it is the chat's own partner who is removed, and the chat has to close.
        m_Role.Receive(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = 13, Result = true });
        Assert.False(FriendSysMgr.Instance.FriendChatUI.IsShow());
    }

    /// <summary>The hall's list of today's gifts may not have arrived yet.</summary>
    [Fact]
    public void Who_has_got_his_gift_of_the_day_can_t_be_given_another()
    {
        Know((11, "Ned", 20, 255));
        FriendSysMgr.Instance.ShowWnd(0);
        m_Role.Client.Step(30);
        m_Role.Client.Player.Tap("Friends/List/Grid/0/Gift");
        Assert.Equal(11u, m_Role.FindSent<CL_Cmd_AddRoleGiff>().dwDestUserID);
        m_Role.Receive(CMD_LC_AddRoleGiffResult, new LC_Cmd_AddRoleGiffResult { dwDestUserID = 11, Result = true });
        // The client must remember the gift from the answer alone, as it has received no list of
        // gifts. The button and the direct call are checked separately, since a disabled button
        // does not stop other callers.
        Assert.False(Node("Friends/List/Grid/0/Gift").Need<PushButton>().IsEnabled);
        Assert.False(m_Role.Role.GiffManager.SendGiffToTargetUser(11));
    }

    /// <summary>
    /// The first answer removes its row, so the next request moves under the pointer before the second click.
    /// </summary>
    [Fact]
    public void A_double_click_answers_one_of_those_who_want_to_be_friends()
    {
        m_Role.Receive(CMD_LC_LoadRelationRequest, new LC_Cmd_LoadRelationRequest
        {
            States = All,
            Sum = 2,
            Array = [new() { ID = 1, SrcNickName = "Ned" }, new() { ID = 2, SrcNickName = "Conseil" }],
        });
        FriendSysMgr.Instance.ShowWnd(0);
        m_Role.Client.Step(30);
        m_Role.Client.Player.Tap("Tabs/Requests");
        m_Role.Client.Player.Tap("Requests/List/Grid/0/No");
        Assert.Equal(1u, m_Role.FindSent<CL_Cmd_HandleRelationRequest>().ID);
        // Removes Ned's request, so that Conseil's moves up to row 0, exactly where the pointer
        // is.
        m_Role.Receive(CMD_LC_DelRelationRequest, new LC_Cmd_DelRelationRequest { ID = 1 });
        m_Role.Client.Player.Tap("Requests/List/Grid/0/No");
        // The second tap came too soon after the first and must not turn down Conseil by mistake.
        // After 0.6 seconds a tap counts again.
        Assert.Equal(0, m_Role.CountSent<CL_Cmd_HandleRelationRequest>());
        m_Role.Client.Player.Step(0.6f);
        m_Role.Client.Player.Tap("Requests/List/Grid/0/No");
        Assert.Equal(2u, m_Role.FindSent<CL_Cmd_HandleRelationRequest>().ID);
    }

    [Fact]
    public void What_was_shown_is_not_shown_again_and_nothing_is_lost()
    {
        Know((11, "Ned", 20, 255));
        m_Role.Receive(CMD_LC_LoadAllCharInfo, new LC_Cmd_LoadAllCharInfo { States = All });
        var chat = FriendSysMgr.Instance.FriendChatUI;
        chat.ShowWnd(11, "Ned");
        // The same text twice is two messages when it comes directly. Text alone is no reason to
        // drop one.
        Hear("ahoy");
        Hear("ahoy");
        chat.ShutDown();
        Hear("a whale!");
        // The last message came while the chat was closed. It waits for the player and is not in
        // the log yet.
        Assert.Equal(["ahoy", "ahoy"], Lines());

        // After the next log-on, the hall still has all these messages: it keeps them until the player has loaded them
        // with the chat, or written back.
        m_Role.Role.OnRoleResetOtherInfo();
        Know((11, "Ned", 20, 255));
        m_Role.Receive(
            CMD_LC_LoadAllCharInfo,
            new LC_Cmd_LoadAllCharInfo { States = All, Array = [Message("a whale!")] }
        );
        chat.ShowWnd(11, "Ned");
        // The hall sends the whole history. The two old messages match two in the log, one for
        // one, so only the third is added, and it must not appear a second time for having been
        // announced above.
        m_Role.Receive(CMD_LC_LoadCharListByUserID, new LC_Cmd_LoadCharListByUserID
        {
            SrcUserID = 11,
            States = All,
            Array = [Message("ahoy"), Message("ahoy"), Message("a whale!")],
        });
        Assert.Equal(["ahoy", "ahoy", "a whale!"], Lines());

        // The old messages have been loaded, so a message with the same text is a new one from now on.
        m_Role.Receive(CMD_LC_LoadCharListByUserID, new LC_Cmd_LoadCharListByUserID
        {
            SrcUserID = 11,
            States = All,
            Array = [Message("a whale!")],
        });
        Assert.Equal(["ahoy", "ahoy", "a whale!", "a whale!"], Lines());
    }

    [Fact]
    public void What_the_hall_sends_to_a_chat_that_has_closed_is_kept()
    {
        Know((11, "Ned", 20, 255));
        m_Role.Receive(
            CMD_LC_LoadAllCharInfo,
            new LC_Cmd_LoadAllCharInfo { States = All, Array = [Message("a whale!")] }
        );
        var chat = FriendSysMgr.Instance.FriendChatUI;
        chat.ShowWnd(11, "Ned");
        chat.ShutDown();
        // The list was requested when the chat opened and arrives after it has closed. The hall
        // may not send these messages again, so they must go into the log without a window.
        m_Role.Receive(CMD_LC_LoadCharListByUserID, new LC_Cmd_LoadCharListByUserID
        {
            SrcUserID = 11,
            States = All,
            Array = [Message("ahoy"), Message("a whale!")],
        });
        Assert.Equal(["ahoy", "a whale!"], Lines());
        // A new log reads what was saved, which shows that the message is in the file and not just
        // in memory.
        Assert.Equal("a whale!", new ChatLog(RuntimeInfo.Instance.GetChatLogFileName(7, 11)).Lines[^1].m_ChatStr);
    }

    [Fact]
    public void What_came_at_once_and_is_fetched_later_shows_once_and_others_keep_theirs()
    {
        Hear("ahoy");
        m_Role.Receive(CMD_LC_SendCharInfo, new LC_Cmd_SendCharInfo
        {
            MessageInfo = new() { SrcUserID = 12, MessageInfo = "a whale!" },
        });
        // One of the two messages has already come directly and must show once. The list concerns
        // friend 11 only, so the message from 12 must still be waiting afterwards.
        m_Role.Receive(CMD_LC_LoadCharListByUserID, new LC_Cmd_LoadCharListByUserID
        {
            SrcUserID = 11,
            States = All,
            Array = [Message("ahoy"), Message("hello?")],
        });
        Assert.Equal(["ahoy", "hello?"], Lines());
        Assert.Single(m_Role.Role.RoleChar.Take(12));
    }

    /// <summary>
    /// The second message ends with a long word, which makes its lines much shorter than they could be.
    /// </summary>
    [Theory]
    [InlineData("ahoy")]
    [InlineData("We met at the incomprehensibilities")]
    [InlineData("大海捞金的小鱼干儿大海捞金的小鱼干儿大海捞金的小鱼干儿")]
    public void A_message_stays_inside_its_bubble(string message)
    {
        Know((11, "Ned", 20, 255));
        m_Role.Receive(CMD_LC_LoadAllCharInfo, new LC_Cmd_LoadAllCharInfo { States = All });
        FriendSysMgr.Instance.FriendChatUI.ShowWnd(11, "Ned");
        Hear(message);
        // The sizes are read after a step, when the message has been laid out. The third text has
        // no spaces, so its lines must break between characters.
        m_Role.Client.Step();
        var bubble = Node("Grid/0/Theirs/Bubble").Need<Widget>();
        var text = Node("Grid/0/Theirs/Bubble/Text").Need<Label>();
        Assert.True(text.Size.X < bubble.Size.X && text.Size.Y < bubble.Size.Y, $"{text.Size} in {bubble.Size}");
    }

    [Fact]
    public void Whoever_writes_nothing_says_what_the_field_proposes()
    {
        FriendSysMgr.Instance.ApplyCodeWnd.ShowApplyCodeWnd(99, null);
        m_Role.Client.Step(30);
        m_Role.Client.Player.Tap("FriendSysWidget4/OK");
        // No text was given and none was typed, so the proposal shown in the field is sent instead
        // of an empty message.
        Assert.Equal("Let's go fishing!", m_Role.FindSent<CL_Cmd_SendRelationRequest>().Info.MessageInfo);
    }

    [Fact]
    public void Of_a_log_that_was_cut_the_whole_lines_stay_and_it_never_grows_beyond_its_limit()
    {
        var log = Chats.Instance.With(11);
        // Writes 60 lines, from 0 to 59, of which the log keeps 51.
        for (var i = 0; i < 60; i++)
            log.Write(7, $"{i}");
        Assert.Equal(51, log.Lines.Count);

        var name = RuntimeInfo.Instance.GetChatLogFileName(7, 11);
        var file = RuntimeInfo.Instance.GetLocalChatFile(name)!;
        // Without its last byte, the final line, 59, is incomplete. Reading must drop just that
        // line and end with 58.
        RuntimeInfo.Instance.SaveLocalChatFile(name, file.AsSpan(0, file.Length - 1));
        Assert.Equal("58", new ChatLog(name).Lines[^1].m_ChatStr);
        // These bytes do not form a single whole line. The log must come out empty, without an
        // exception.
        RuntimeInfo.Instance.SaveLocalChatFile(name, [255, 255, 255, 255, 1]);
        Assert.Empty(new ChatLog(name).Lines);
    }

    [Fact]
    public void A_search_shows_a_friend_at_once_and_asks_the_hall_for_others()
    {
        Know((11, "Ned", 20, 255), (12, "Conseil", 50, 3));
        FriendSysMgr.Instance.ShowWnd(0);
        m_Role.Client.Step(30);
        // Person makes the visible number from 100,000 and the ID, so this is Ned's. He is found
        // in the player's own list, before any answer from the hall.
        Search("100011");
        Assert.Equal(["Ned"], Names());
        Search("");
        Assert.Equal(["Ned", "Conseil"], Names());
        Search("4711");
        // Nobody in the list has this number, so the row appears only with the hall's answer, and
        // with a button to add the player.
        m_Role.Receive(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce
        {
            RoleInfo = new() { dwUserID = 99, NickName = "Farragut" },
        });
        Assert.Equal(["Farragut"], Names());
        Assert.True(Node("Friends/List/Grid/0/Add").Visible);

        // Once the player that was found is a friend, the window shows all friends again.
        m_Role.Receive(
            CMD_LC_AddUserRelation,
            new LC_Cmd_AddUserRelation { Result = true, RelationInfo = Person(99, "Farragut", 1, 255) }
        );
        Assert.Equal(["Ned", "Farragut", "Conseil"], Names());

        void Search(string number)
        {
            Node("Friends/Number").Need<TextField>().Text = number;
            m_Role.Client.Player.Tap("Friends/Search");
            // The second tap follows at once, like a double click, and must not bring up a tip.
            // The pause at the end lets the button accept the next search.
            m_Role.Client.Player.Tap("Friends/Search");
            Assert.Null(m_Role.Tip);
            m_Role.Client.Player.Step(ButtonVerbs.Moment);
        }
    }

    [Fact]
    public void As_long_as_the_hall_is_silent_nothing_is_said_to_be_empty()
    {
        FriendSysMgr.Instance.ShowWnd(0);
        m_Role.Client.Step(30);
        Assert.Equal(["One moment ..."], m_Role.Client.Player.Texts("FriendSysWidget0/None"));
        // An empty list is still an answer. From here on, the window may say that there are no
        // friends.
        Know();
        Assert.DoesNotContain("One moment ...", m_Role.Client.Player.Texts("FriendSysWidget0/None"));

        // The other tab waits for a list of its own, so the friends that have arrived must not end
        // its waiting.
        FriendSysMgr.Instance.ShutDown();
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        Assert.Equal(["One moment ..."], m_Role.Client.Player.Texts("FriendSysWidget5/2/2/Why"));
    }

    /// <summary>
    /// Builds a friend as the hall describes him. The number that players search for is 100,000
    /// plus the ID. In these tests 255 days away marks a friend who is online, as the expected
    /// orders show.
    /// </summary>
    private static tagRoleRelationClient Person(uint id, string name, ushort level, byte daysAway) =>
        new()
        {
            dwDestRoleID = id,
            GameID = 100_000 + id,
            DestNickName = name,
            wLevel = level,
            bDiffDay = daysAway,
            bRelationType = 1,
        };

    /// <summary>
    /// Builds a message from friend 11 to the player. The time is the same in each of them, so two
    /// messages with equal text can't be told apart by their content.
    /// </summary>
    private static tagRoleCharInfo Message(string text) =>
        new()
        {
            SrcUserID = 11,
            DestUserID = 7,
            MessageInfo = text,
            LogTime = 1_700_000_000,
        };

    /// <summary>
    /// Reads the log, not the window, so it also works while the chat is closed.
    /// </summary>
    private static IEnumerable<string> Lines() => Chats.Instance.With(11).Lines.Select(static line => line.m_ChatStr);

    /// <summary>
    /// Delivers a complete list of friends. Called without arguments, it says that the player has
    /// none, which is different from no answer at all.
    /// </summary>
    private void Know(params (uint ID, string Name, ushort Level, byte DaysAway)[] friends) =>
        m_Role.Receive(CMD_LC_GetUserRelation, new LC_Cmd_GetUserRelation
        {
            States = All,
            Array = [.. friends.Select(static who => Person(who.ID, who.Name, who.Level, who.DaysAway))],
        });

    private void Hear(string text) =>
        m_Role.Receive(CMD_LC_SendCharInfo, new LC_Cmd_SendCharInfo { MessageInfo = Message(text) });

    private Node Node(string path) => m_Role.Client.Player.Find(path);

    /// <summary>
    /// The names in the order in which the player sees them. Hidden rows are left out, as a search
    /// may leave some in the grid.
    /// </summary>
    private IEnumerable<string> Names() =>
        Node("Friends/List/Grid")
            .Children.Where(static row => row.Shown)
            .Select(static row => row.At("Name").Need<Label>().Text);
}
