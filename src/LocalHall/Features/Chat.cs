using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Chat between friends. A message is kept until its recipient reads it or writes back. Bots reply by themselves.
/// </summary>
internal sealed class Chat : Feature
{
    private const int BotThinks = 2;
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

    private readonly Friends m_Friends;

    public Chat(Hall hall)
        : base(hall)
    {
        m_Friends = hall.Get<Friends>();
        // A player can't open the chat with somebody who is no longer a friend, so unread messages from that user are
        // deleted.
        m_Friends.Parted += Forget;
        OnPlayer<CL_Cmd_LoadAllCharInfo>(CMD_CL_LoadAllCharInfo, static (player, _) =>
            player.SendList(
                CMD_LC_LoadAllCharInfo,
                [
                    .. player
                        .State<Unread>()
                        .Messages.GroupBy(static message => message.SrcUserID)
                        .Select(static all => all.Last()),
                ],
                static (states, page) =>
                    new LC_Cmd_LoadAllCharInfo
                    {
                        States = states,
                        Sum = (ushort)page.Length,
                        Array = page,
                    }
            )
        );
        OnPlayer<CL_Cmd_LoadCharListByUserID>(CMD_CL_LoadCharListByUserID, (player, cmd) =>
        {
            player.SendList(
                CMD_LC_LoadCharListByUserID,
                player.State<Unread>().Messages.FindAll(message => message.SrcUserID == cmd.SrcUserID),
                (states, page) =>
                    new LC_Cmd_LoadCharListByUserID
                    {
                        SrcUserID = cmd.SrcUserID,
                        States = states,
                        Sum = (ushort)page.Length,
                        Array = page,
                    }
            );
            Forget(player, cmd.SrcUserID);
        });
        OnPlayer<CL_Cmd_SendCharInfo>(CMD_CL_SendCharInfo, OnMessage);
        Every(TimeSpan.FromMilliseconds(250), AnswerForBots);
    }

    private static string Pick((string English, string Chinese)[] texts, string to, Random chance)
    {
        var (english, chinese) = texts[chance.Next(texts.Length)];
        return to.Any(static letter => letter >= 0x2e80) ? chinese : english;
    }

    private static void Forget(Player player, uint userID)
    {
        var messages = player.State<Unread>().Messages;
        messages.RemoveAll(message => message.SrcUserID == userID);
        player.Mark(RoleMessageType.RMT_Char, messages.Count > 0);
    }

    /// <summary>Delivers a message if the recipient is a friend and the text is allowed.</summary>
    private void OnMessage(Player player, CL_Cmd_SendCharInfo cmd)
    {
        var to = cmd.MessageInfo.DestUserID;
        var text = cmd.MessageInfo.MessageInfo;
        if (
            !Hall.Config.m_ErrorString.CheckStringIsError(1, RoleChar.LongestMessage, text, StringCheckType.SCT_Normal)
            || m_Friends.TieOf(player, to) != RoleRelation.Friend
        )
            return;
        // A player who writes to a friend has read the friend's messages.
        Forget(player, to);
        var message = new tagRoleCharInfo
        {
            SrcUserID = player.ID,
            DestUserID = to,
            MessageInfo = text,
            LogTime = Hall.Now,
        };
        if (Hall.Accounts.Find(to) is { } other)
        {
            if (m_Friends.TieOf(other, player.ID) == RoleRelation.Friend)
                Pass(other, message);
            return;
        }
        Hall.Get<People>().Call(to);
        State<Unread>().Messages.Add(message);
    }

    private static void Pass(Player to, tagRoleCharInfo message)
    {
        var messages = to.State<Unread>().Messages;
        if (messages.Count >= MostUnread)
            messages.RemoveAt(0);
        messages.Add(message);
        to.Send(CMD_LC_SendCharInfo, new LC_Cmd_SendCharInfo { MessageInfo = message });
        to.Mark(RoleMessageType.RMT_Char);
    }

    private void AnswerForBots()
    {
        var waiting = State<Unread>().Messages;
        foreach (var message in waiting.Where(message => message.LogTime + BotThinks <= Hall.Now).ToArray())
        {
            waiting.Remove(message);
            if (
                Hall.Accounts.Find(message.SrcUserID) is not { } player
                || m_Friends.TieOf(player, message.DestUserID) != RoleRelation.Friend
            )
                continue;
            var isGreeting = ((string[])["hi", "hello", "hey", "ahoy", "你好", "嗨", "在吗"]).Any(word =>
                message.MessageInfo.StartsWith(word, StringComparison.OrdinalIgnoreCase)
            );
            Pass(
                player,
                new()
                {
                    SrcUserID = message.DestUserID,
                    DestUserID = player.ID,
                    MessageInfo = Pick(isGreeting ? m_Greetings : m_Answers, message.MessageInfo, Hall.Chance),
                    LogTime = Hall.Now,
                }
            );
        }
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
