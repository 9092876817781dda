using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Chat between friends. A message is kept until its recipient reads it or writes back. Bots reply by themselves.
/// </summary>
internal sealed class Chat : Feature
{
    private const int BotSeconds = 2;
    private const int MostUnread = 100;

    private static readonly (string English, string Chinese)[] m_Answers =
    [
        ("Ha, tell me more!", "哈哈，快说说！"),
        ("I'm after the golden shark.", "我正追着黄金鲨呢"),
        ("Let's meet in Coral Bay.", "珊瑚浅湾见？"),
        ("My cannon is still hot.", "我的炮管还烫着呢"),
        ("Good catch today?", "今天收成怎么样？"),
        ("Wait, a whale!", "等一下，有鲸鱼！"),
        ("You always make me laugh.", "你总能逗我笑"),
    ];

    private static readonly (string English, string Chinese)[] m_Greetings =
    [
        ("Ahoy! Good to see you.", "你好呀，又见面啦！"),
        ("Hello! How is the sea today?", "嗨，今天海上怎么样？"),
    ];

    /// <summary>How a message begins to which bots reply with a greeting.</summary>
    private static readonly string[] m_Hellos = ["hi", "hello", "hey", "ahoy", "你好", "嗨", "在吗"];

    private readonly Friends m_Friends;

    public Chat(Hall hall)
        : base(hall)
    {
        m_Friends = hall.Get<Friends>();
        // A player can't open the chat with somebody who is no longer a friend, so unread messages from that user are
        // deleted.
        m_Friends.Parted += DeleteUnread;
        OnPlayer<CL_Cmd_LoadAllCharInfo>(CMD_CL_LoadAllCharInfo, SendLatest);
        OnPlayer<CL_Cmd_LoadCharListByUserID>(CMD_CL_LoadCharListByUserID, SendUnread);
        OnPlayer<CL_Cmd_SendCharInfo>(CMD_CL_SendCharInfo, OnMessage);
        Every(TimeSpan.FromMilliseconds(250), AnswerForBots);
    }

    /// <summary>Picks a reply at random, in the language of the message.</summary>
    private static string PickReply((string English, string Chinese)[] texts, string message, Random chance)
    {
        var (english, chinese) = texts[chance.Next(texts.Length)];
        // Chinese letters and punctuation begin here.
        var isChinese = message.Any(static letter => letter >= 0x2e80);
        return isChinese ? chinese : english;
    }

    /// <summary>Sends the player the last unread message of each friend.</summary>
    private static void SendLatest(Player player, CL_Cmd_LoadAllCharInfo _)
    {
        var messagesByFriend = player.State<Unread>().Messages.GroupBy(static message => message.SrcUserID);
        tagRoleCharInfo[] latest = [.. messagesByFriend.Select(static messages => messages.Last())];
        player.SendList(CMD_LC_LoadAllCharInfo, latest, static (states, page) => new LC_Cmd_LoadAllCharInfo
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    /// <summary>Sends the player all unread messages of one friend, which count as read from now on.</summary>
    private static void SendUnread(Player player, CL_Cmd_LoadCharListByUserID cmd)
    {
        var messages = player.State<Unread>().Messages.FindAll(message => message.SrcUserID == cmd.SrcUserID);
        player.SendList(CMD_LC_LoadCharListByUserID, messages, (states, page) => new LC_Cmd_LoadCharListByUserID
        {
            SrcUserID = cmd.SrcUserID,
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
        DeleteUnread(player, cmd.SrcUserID);
    }

    /// <summary>Deletes a user's messages that the player hasn't read yet.</summary>
    private static void DeleteUnread(Player player, uint userID)
    {
        var messages = player.State<Unread>().Messages;
        messages.RemoveAll(message => message.SrcUserID == userID);
        player.Mark(RoleMessageType.RMT_Char, messages.Count > 0);
    }

    /// <summary>Delivers a message if the recipient is a friend and the text is allowed.</summary>
    private void OnMessage(Player player, CL_Cmd_SendCharInfo cmd)
    {
        var friendID = cmd.MessageInfo.DestUserID;
        var text = cmd.MessageInfo.MessageInfo;
        if (!IsAllowedText(text, minLength: 1, RoleChar.LongestMessage))
            return;
        if (m_Friends.RelationOf(player, friendID) != RoleRelation.Friend)
            return;

        // A player who writes to a friend has read the friend's messages.
        DeleteUnread(player, friendID);
        var message = new tagRoleCharInfo
        {
            SrcUserID = player.ID,
            DestUserID = friendID,
            MessageInfo = text,
            LogTime = Hall.Now,
        };
        if (Hall.Accounts.Find(friendID) is { } friend)
        {
            if (m_Friends.RelationOf(friend, player.ID) == RoleRelation.Friend)
                Deliver(friend, message);
            return;
        }

        // The friend is a bot: it comes online, and replies to its unread messages after a while.
        Hall.Get<People>().WakeBot(friendID);
        State<Unread>().Messages.Add(message);
    }

    /// <summary>Keeps a message until the player has read it, and sends it to him if he is online.</summary>
    private static void Deliver(Player recipient, tagRoleCharInfo message)
    {
        var messages = recipient.State<Unread>().Messages;
        if (messages.Count >= MostUnread)
            messages.RemoveAt(0);
        messages.Add(message);
        recipient.Send(CMD_LC_SendCharInfo, new LC_Cmd_SendCharInfo { MessageInfo = message });
        recipient.Mark(RoleMessageType.RMT_Char);
    }

    private void AnswerForBots()
    {
        var waiting = State<Unread>().Messages;
        var due = waiting.Where(message => message.LogTime + BotSeconds <= Hall.Now).ToArray();
        foreach (var message in due)
        {
            waiting.Remove(message);
            var player = Hall.Accounts.Find(message.SrcUserID);
            if (player is not null && m_Friends.RelationOf(player, message.DestUserID) == RoleRelation.Friend)
                AnswerForBot(player, message);
        }
    }

    private void AnswerForBot(Player player, tagRoleCharInfo message)
    {
        var text = message.MessageInfo;
        var isGreeting = Array.Exists(m_Hellos, hello => text.StartsWith(hello, StringComparison.OrdinalIgnoreCase));
        var replies = isGreeting ? m_Greetings : m_Answers;
        var reply = PickReply(replies, text, Hall.Chance);
        Deliver(player, new()
        {
            SrcUserID = message.DestUserID,
            DestUserID = player.ID,
            MessageInfo = reply,
            LogTime = Hall.Now,
        });
    }

    /// <summary>
    /// A player's unread messages, oldest first, at most <see cref="MostUnread"/>. The hall has a record of this kind,
    /// too: the messages to bots that haven't replied yet.
    /// </summary>
    private sealed class Unread
    {
        public List<tagRoleCharInfo> Messages { get; set; } = [];
    }
}
