/*
 * Registers scenes of the social windows: friends, chat, requests, blacklist, search, sharing and
 * mail. One table of eight people feeds the lists, so a person keeps the same name and place from
 * window to window. Know loads the relations and Post the mail, both after Play; the chat and
 * request scenes then open a window on top of Know and add their own messages. Say fills a chat
 * log directly instead of sending messages.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Social;
using Dorvane.Client.Social.Chat;
using Dorvane.Client.Social.Friends;
using Dorvane.Client.Social.Mail;
using Dorvane.Client.Social.Shares;
using Dorvane.Engine.Headless;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Friends : Sample
{
    /// <summary>
    /// Marks a message as both the first and the last of its list, so the list is complete with one
    /// message.
    /// </summary>
    private const byte All = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd;

    /// <summary>
    /// The position in this table decides a person's IDs, level and flags, so moving or inserting
    /// an entry changes those of the ones after it. ShowChat and the Chat scene rely on the first
    /// two positions, with IDs 10 and 11. The entries include a name with colour markup and an
    /// empty place.
    /// </summary>
    private static readonly (string Name, string Place)[] m_People =
    [
        ("海边的风", "厦门"),
        ("CaptainJoe_1987", "Portsmouth"),
        ("大海捞金的小鱼干儿", "三亚"),
        ("Sophie", "Saint-Malo"),
        ("今天不加班", "舟山"),
        ("tiefseetaucher", "Rügen"),
        ("[FF0000]红字[-]", "青岛"),
        ("Ben", ""),
    ];

    public Friends()
    {
        Prepare<FriendWndUI>(_ => Know());
        Scene("FriendChat", ShowChat);
        Scene("FriendRequests", ShowRequests);
        // The list is marked complete but carries no people, which lets the window show its empty
        // state rather than wait for data.
        Scene("FriendNone", () =>
        {
            Play();
            Hear(CMD_LC_GetUserRelation, new LC_Cmd_GetUserRelation { States = All });
            FriendSysMgr.Instance.ShowWnd(0);
        });
        Prepare<BlacklistWndUI>(_ => Know());
        Prepare<SearchWndUI>(_ => Know());
        // IDs are i + 10, the same as those Know gives to the friends. Entries 2 and 5 are
        // offline, matching the two friends whose bDiffDay is 4 in Person.
        Fill<SearchWndUI>(_ =>
            Hear(CMD_LC_QueryUserInfo, new LC_Cmd_QueryUserInfo
            {
                States = All,
                Sum = (ushort)m_People.Length,
                Array =
                [
                    .. m_People.Select(static (who, i) => new tagQueryRoleInfoClient
                    {
                        dwUserID = (uint)(i + 10),
                        NickName = who.Name,
                        IPAddress = who.Place,
                        wLevel = (ushort)(i * 13 + 1),
                        dwFaceID = (uint)i + 8,
                        bIsOnline = i % 3 != 2,
                        bGender = i % 2 == 1,
                        VipLevel = (byte)(i * 4 % 12),
                    }),
                ],
            })
        );
        Prepare<ShareFriends>(_ => Play());
        Scene("ShareWin", () =>
        {
            Play();
            new ShareFriends().ShowGold(12_865_000, 48);
        });
        Prepare<GameShare>(_ => Play());
        Scene("ShareTrade", () =>
        {
            Play();
            new GameShare().ShowExchage(1513, 3);
        });
        Prepare<SendMsgWndUI>(_ => Know());
        Scene("Chat", () =>
        {
            Know();
            FriendSysMgr.Instance.SendMsgWndUI.ShowWnd(11, "");
            Say(11);
        });
        Prepare<EmailWndUI>(_ => Post());
        // Mail 1 is the first system mail that Post lists, so this supplies the text and reward
        // for a title already in the window.
        Fill<EmailWndUI>(_ =>
            Hear(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
            {
                MailInfo = new()
                {
                    MailID = 1,
                    Context = "欢迎来到海上！这点金币先拿去练练手，钓到大鱼记得叫上朋友。",
                    RewardID = 811,
                    RewardSum = 3,
                    bIsExistsReward = true,
                    SendTimeLog = 1_760_000_000,
                },
            })
        );
        Scene("MailNone", () =>
        {
            Play();
            Hear(CMD_LC_GetUserSystemMail, new LC_Cmd_SystemMail { States = All });
            FriendSysMgr.Instance.ShowWnd(1);
        });
    }

    private static void Know()
    {
        Play();
        // The table is used twice: type 1 gets i from 0 to 7 and so IDs 10 to 17, type 2 gets i
        // from 20 to 27 and IDs 30 to 37. The offset keeps the two groups from sharing an ID.
        Hear(CMD_LC_GetUserRelation, new LC_Cmd_GetUserRelation
        {
            States = All,
            Array =
            [
                .. m_People.Select(static (who, i) => Person(i, who, 1)),
                .. m_People.Select(static (who, i) => Person(i + 20, who, 2)),
            ],
        });
        // Sender 13 is the friend at position 3, so the waiting message belongs to someone in the
        // list.
        Hear(
            CMD_LC_LoadAllCharInfo,
            new LC_Cmd_LoadAllCharInfo { States = All, Array = [new() { SrcUserID = 13, MessageInfo = "hi" }] }
        );
    }

    /// <summary>
    /// Everything but the name, place and type is computed from i. For i = 5 that gives ID 15,
    /// GameID 100,015, level 66, face 12, bDiffDay 4, gender true and VIP level 20 % 12 = 8. The
    /// face wraps at 24, which matters for the second group: i = 20 gives 27 % 24 = 3.
    /// </summary>
    private static tagRoleRelationClient Person(int i, (string Name, string Place) who, byte type) =>
        new()
        {
            dwDestRoleID = (uint)(i + 10),
            GameID = (uint)(100_010 + i),
            DestNickName = who.Name,
            IPAddress = who.Place,
            wLevel = (ushort)(i * 13 + 1),
            dwFaceID = (uint)(i + 7) % 24,
            bDiffDay = (byte)(i % 3 == 2 ? 4 : 255),
            bGender = i % 2 == 1,
            VipLevel = (byte)(i * 4 % 12),
            bRelationType = type,
        };

    private static void ShowChat()
    {
        Know();
        FriendSysMgr.Instance.ShowWnd(0);
        FriendSysMgr.Instance.FriendChatUI.ShowWnd(10, "海边的风");
        Say(10);
    }

    private static void Say(uint who)
    {
        var log = Chats.Instance.With(who);
        string[] lines =
        [
            "在吗？",
            "刚钓到一条比船还大的鲸鱼，你一定要来看看，快点快点再快点，它要跑啦！",
            "Wow! I'm on my way, keep it",
            "Can you hold it for a minute?",
            "好",
        ];
        for (var i = 0; i < lines.Length; i++)
            if (i is 2 or 3)
                log.Write(7, lines[i]);
            else
                log.Take([
                    new(
                        new() { SrcUserID = who, MessageInfo = lines[i], LogTime = 1_760_000_000 + i },
                        false
                    ),
                ]);
        News.Instance.Tell(new tagFriendChangeEvent(who));
    }

    private static void ShowRequests()
    {
        Know();
        FriendSysMgr.Instance.ShowWnd(0);
        // The tab is opened before the requests arrive. Their senders have IDs 40 to 47, outside
        // both groups that Know loads, so no request comes from someone already related.
        new TestStage(RunningClient.Current.Stage).Tap("Tabs/Requests");
        Hear(CMD_LC_LoadRelationRequest, new LC_Cmd_LoadRelationRequest
        {
            States = All,
            Array =
            [
                .. m_People.Select(static (who, i) => new tagRelationRequest
                {
                    ID = (uint)i + 1,
                    SrcUserID = 40u + (uint)i,
                    SrcNickName = who.Name,
                    SrcFaceID = (uint)i + 3,
                    SrcLevel = (ushort)(i * 13 + 1),
                    SrcVipLevel = (byte)(i * 3 % 10),
                    MessageInfo =
                        i % 2 == 0
                            ? "昨天同桌的那个，一起去珊瑚迷宫打大鱼吧，我请客"
                            : "We met in the coral maze",
                    SendTime = 1_760_000_000,
                }),
            ],
        });
    }

    private static void Post()
    {
        Play();
        PlayerRole.Instance.RoleMe.SetUserID(7);
        // The first three mails are unread. Each is 100,000 seconds older than the one before it,
        // so the list runs from new to old. Their IDs start at 10 and stay clear of the system
        // mails 1 and 2.
        Hear(CMD_LC_GetUserNormalMail, new LC_Cmd_NormalMail
        {
            States = All,
            Array =
            [
                .. m_People.Select(static (who, i) => new tagNormalMailTitle
                {
                    MailID = (uint)i + 10,
                    SrcUserID = (uint)i + 10,
                    SrcFaceID = (uint)i,
                    SrcNickName = who.Name,
                    bIsRead = i > 2,
                    SendTimeLog = 1_760_000_000 - i * 100_000,
                }),
            ],
        });
        Hear(CMD_LC_GetUserSystemMail, new LC_Cmd_SystemMail
        {
            States = All,
            Array =
            [
                new() { MailID = 1, bIsExistsItem = true, SendTimeLog = 1_760_000_000 },
                new() { MailID = 2, bIsRead = true, SendTimeLog = 1_750_000_000 },
            ],
        });
    }
}
