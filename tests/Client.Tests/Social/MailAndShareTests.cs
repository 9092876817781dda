/*
 * Tests the mail window, the notes of sent gifts, the weekly best win and the sharing of wins in a
 * client that runs without a window of its own. The tests play both the hall and the player:
 * Receive hands the client an answer as if the hall had sent it, and Tap presses a widget by its
 * path. They then check the commands that the client sent, the texts that it shows or the state of
 * its managers. Send and Open build the two answers that the mail tests repeat: the list of mails
 * and the content of one.
 */
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Social;
using Dorvane.Client.Social.Shares;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Social;

public sealed class MailAndShareTests : IDisposable
{
    /// <summary>
    /// Marks a list as its own first and last part, so that a single message is a complete list.
    /// </summary>
    private const byte All = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd;

    private readonly TestRole m_Role = new();

    private RoleMail Mails => m_Role.Role.MailManager;

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void News_of_a_mail_that_is_not_here_loads_the_list_once()
    {
        Send(new tagSystemMailTitle { MailID = 1, bIsRead = true });
        m_Role.Receive(
            CMD_LC_RoleMessageChange,
            new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)RoleMessageType.RMT_Mail }
        );
        // The notice drops the list that was loaded before, so the result is null and not the one
        // old mail.
        Assert.Null(Mails.GetAllUserMail());
        Send(
            new tagSystemMailTitle { MailID = 1, bIsRead = true },
            new tagSystemMailTitle { MailID = 2, bIsRead = true }
        );
        // Mail 1 is in both lists. If the second were added to what was there before, the count
        // would be 3.
        Assert.Equal(2, Mails.GetAllUserMail()!.Count);
    }

    [Fact]
    public void The_window_opens_what_is_new_and_takes_what_is_in_it()
    {
        Send(
            new tagSystemMailTitle { MailID = 1, bIsRead = true },
            new tagSystemMailTitle { MailID = 2, bIsExistsItem = true }
        );
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        // Nobody has tapped a mail yet. Mail 1 is read, so the window picks mail 2 by itself and
        // asks for its content.
        Assert.Equal(2u, m_Role.Sent<CL_Cmd_GetMailContext>().dwMailID);
        m_Role.Receive(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
        {
            MailInfo = new()
            {
                MailID = 2,
                Context = "[FF0000]{ItemName:ItemID=101}",
                RewardID = 802,
                RewardSum = 50,
                bIsExistsReward = true,
            },
        });
        var shown = m_Role.Client.Player.Texts("FriendSysWidget5/3");
        Assert.Contains("Gold", shown);
        // The amount is worked out from the reward 802 and its sum of 50; it is not simply the sum
        // in the message.
        Assert.Contains("2.5W", shown);

        m_Role.Client.Player.Tap("FriendSysWidget5/3/4");
        Assert.Equal(2u, m_Role.Sent<CL_Cmd_GetMailItem>().dwMailID);
        m_Role.Receive(CMD_LC_GetMailItem, new LC_Cmd_GetMailItem { dwMailID = 2, Result = true });
        // "Delete" is now where "Collect" was, and ignores presses for a moment.
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Tap("FriendSysWidget5/3/5");
        Assert.Equal(2u, m_Role.Sent<CL_Cmd_DelMail>().dwMailID);
    }

    [Fact]
    public void A_gift_that_is_newer_than_this_client_can_be_taken()
    {
        Send(new tagSystemMailTitle { MailID = 1, bIsExistsItem = true });
        FriendSysMgr.Instance.ShowWnd(1);
        // No reward in this client has the ID 65535, so its name and picture can't be looked up.
        // The mail must still open, with a button that sends the request.
        m_Role.Receive(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
        {
            MailInfo = new()
            {
                MailID = 1,
                RewardID = ushort.MaxValue,
                RewardSum = 1,
                bIsExistsReward = true,
            },
        });
        m_Role.Client.Step(30);
        Assert.Equal(1u, m_Role.Sent<CL_Cmd_GetMailContext>().dwMailID);
        m_Role.Client.Player.Tap("FriendSysWidget5/3/4");
        Assert.Equal(1u, m_Role.Sent<CL_Cmd_GetMailItem>().dwMailID);
    }

    /// <summary>
    /// The player deletes a mail, and opens his list of sent gifts before the hall replies. The entry there has the
    /// same ID as the mail.
    /// </summary>
    [Fact]
    public void A_late_answer_takes_no_note_of_the_same_number()
    {
        // The client numbers these notes itself, starting at 1, independently of the IDs that the
        // hall gives to mails.
        Mails.CreatMail("Ned", 3, 0, 2);
        Send(new tagSystemMailTitle { MailID = 1 });
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        Open(1);
        m_Role.Client.Player.Tap("FriendSysWidget5/3/5");
        m_Role.Client.Player.Tap("Tabs/Sent");
        m_Role.Receive(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = 1, Result = true });
        // The answer is about mail 1, not note 1. It must neither remove the note nor clear what
        // the open tab shows.
        Assert.Contains("Ned", m_Role.Client.Player.Texts("FriendSysWidget5/3"));
        // The same button now deletes the note. Notes exist only in the client, so the list is
        // empty right after the press, without an answer from the hall.
        m_Role.Client.Player.Tap("FriendSysWidget5/3/5");
        Assert.Empty(Mails.SendMailInfoDic);
    }

    [Fact]
    public void A_chosen_mail_opens_whatever_comes_and_goes_meanwhile()
    {
        Send(
            new tagSystemMailTitle { MailID = 1, SendTimeLog = 2 },
            new tagSystemMailTitle { MailID = 2, SendTimeLog = 1 },
            new tagSystemMailTitle { MailID = 3 }
        );
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        Open(1);
        m_Role.Client.Player.Tap("FriendSysWidget5/2/0/1/1");
        // Between the tap and the content, one mail joins the list and another leaves it, so rows
        // can move. The choice has to follow the ID 2, not a position in the list.
        m_Role.Receive(CMD_LC_AddSystemTitle, new LC_Cmd_AddSystemMail
        {
            MailInfo = new() { MailID = 4, SendTimeLog = 9 },
        });
        m_Role.Receive(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = 3, Result = true });
        Open(2);
        Assert.Contains("Mail 2", m_Role.Client.Player.Texts("FriendSysWidget5/3"));

        // The hall deleted mail 3 by itself, to make room. Only mails that the player deletes are confirmed by a tip.
        Assert.Null(m_Role.Tip);
        m_Role.Client.Player.Tap("FriendSysWidget5/3/5");
        m_Role.Receive(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = 2, Result = true });
        Assert.Equal("Deleted.", m_Role.Tip);
    }

    /// <summary>The second gift has no mail of its own: the hall replaces the old mail, under the same ID.</summary>
    [Fact]
    public void Another_gift_of_a_friend_shows_in_the_mail_that_he_reads()
    {
        Send(new tagSystemMailTitle { MailID = 1, bIsExistsItem = true }, new tagSystemMailTitle { MailID = 2 });
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        Open(1);
        // The new title comes before the deletion of the old one, and both carry the ID 1. The
        // deletion must therefore not take away the mail that has just arrived.
        m_Role.Receive(CMD_LC_AddSystemTitle, new LC_Cmd_AddSystemMail
        {
            MailInfo = new() { MailID = 1, bIsExistsItem = true },
        });
        m_Role.Receive(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = 1, Result = true });
        m_Role.Receive(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
        {
            MailInfo = new()
            {
                MailID = 1,
                Context = "Twice",
                RewardID = 802,
                RewardSum = 2,
                bIsExistsReward = true,
            },
        });
        Assert.Contains("Twice", m_Role.Client.Player.Texts("FriendSysWidget5/3"));
        // A count of 3 would mean that the new title was added beside the old one, and 1 that the
        // deletion removed both.
        Assert.Equal(2, Mails.GetAllUserMail()!.Count);
    }

    /// <summary>The player presses again and again, because nothing seems to happen.</summary>
    [Fact]
    public void What_hangs_on_a_mail_is_asked_for_once_until_an_answer_is_here_or_the_link_is_back()
    {
        const string collect = "FriendSysWidget5/3/4";
        Send(new tagSystemMailTitle { MailID = 1, bIsExistsItem = true });
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        m_Role.Receive(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
        {
            MailInfo = new() { MailID = 1, RewardID = 802, RewardSum = 1, bIsExistsReward = true },
        });
        Assert.Equal(1, Press());
        // The first request is still unanswered, so two more presses send nothing.
        Assert.Equal(0, Press());

        // Result is left at false: the hall refused. The gift is still in the mail, so the player
        // may ask again.
        m_Role.Receive(CMD_LC_GetMailItem, new LC_Cmd_GetMailItem { dwMailID = 1 });
        Assert.Equal(1, Press());
        // An answer can get lost with the connection. Once the link is back, the client must stop
        // waiting for it, or the gift could not be collected.
        News.Instance.Tell(new LinkBack());
        Assert.Equal(1, Press());
        // Closing the window also ends the wait. After it opens again, the button works although
        // the test doesn't deliver the content a second time.
        FriendSysMgr.Instance.ShutDown();
        FriendSysMgr.Instance.ShowWnd(1);
        m_Role.Client.Step(30);
        Assert.Equal(1, Press());

        // Presses twice and returns the number of requests sent since the last count. A result of
        // 2 would mean that the second press wasn't held back.
        int Press()
        {
            m_Role.Client.Player.Tap(collect);
            m_Role.Client.Player.Step(0.3f);
            m_Role.Client.Player.Tap(collect);
            return m_Role.CountSent<CL_Cmd_GetMailItem>();
        }
    }

    [Fact]
    public void Notes_of_gifts_outlive_a_new_record_and_keep_their_numbers()
    {
        Mails.CreatMail("Ned", 3, 0, 2);
        // The reset of the role's data must spare both the notes and their numbering: the next
        // note gets number 2, not 1 again.
        m_Role.Role.OnRoleResetOtherInfo();
        Mails.CreatMail("Conseil", 4, 0, 1);
        Assert.Equal(
            [(1u, "Ned"), (2u, "Conseil")],
            Mails.SendMailInfoDic.Select(static gift => (gift.MailID, gift.NickName))
        );
        // A number isn't used again after its note is deleted. Note 2 goes, the manager is
        // cleared, and the next note still becomes 3.
        Mails.DeleteMail(2);
        Mails.OnClear();
        Mails.CreatMail("Aronnax", 4, 0, 1);
        Assert.Equal([1u, 3u], Mails.SendMailInfoDic.Select(static gift => gift.MailID));
    }

    /// <summary>The test's clock begins on a Wednesday.</summary>
    [Fact]
    public void A_best_win_counts_until_Saturday()
    {
        // With records a win and returns the best so far, so the order matters: 500 is set first,
        // and 300 doesn't lower it.
        Assert.Equal([500u, 500u], [WeeklyBest.With(500), WeeklyBest.With(300)]);
        // Wednesday and three days make Saturday, when 500 still beats 400. One more day is
        // Sunday: a new week begins, and 400 is the best.
        m_Role.Client.Host.Time.Step(TimeSpan.FromDays(3));
        Assert.Equal(500u, WeeklyBest.With(400));
        m_Role.Client.Host.Time.Step(TimeSpan.FromDays(1));
        Assert.Equal(400u, WeeklyBest.With(400));
    }

    /// <summary>
    /// The two cases are a free clipboard and a held one, on which copying fails. The tip must tell
    /// the player which of them happened.
    /// </summary>
    [Theory]
    [InlineData(false, "The link is copied. It opens on this computer only.")]
    [InlineData(true, "That could not be copied. Please try again.")]
    public void The_games_link_is_told_to_be_copied_only_if_it_is(bool isHeld, string tip)
    {
        ((HeadlessDevice)m_Role.Client.Host.Device).IsClipboardHeld = isHeld;
        HallLoginUI_Btns2.ShareGame();
        m_Role.Client.Step();
        Assert.Equal(tip, m_Role.Tip);
    }

    [Fact]
    public void A_win_is_reported_once_its_picture_is_on_the_clipboard()
    {
        var device = (HeadlessDevice)m_Role.Client.Host.Device;
        var card = new ShareFriends();
        card.ShowGold(150_000, 3);
        m_Role.Client.Step(60);
        // Without a screenshot there is nothing to share, so the button is hidden.
        Assert.False(m_Role.Client.Stage.Find("WXShareFriends")!.At("0/8").Shown);
        card.ShutDown();

        // Gives the device a screenshot to return. The bytes needn't be a real image, because the
        // test only compares them with what is copied.
        device.Sight = [1, 2, 3];
        card.ShowGold(150_000, 3);
        m_Role.Client.Step(60);
        // While the client reconnects, the hall wouldn't learn of the shared win.
        NetServices.Instance.IsReturning = true;
        m_Role.Client.Player.Tap("WXShareFriends/0/8");
        // The press must have no effect at all. If it copied the picture or counted as the card's
        // one share, the win could not be reported later.
        Assert.Null(device.CopiedPicture);
        NetServices.Instance.IsReturning = false;
        m_Role.Client.Player.Tap("WXShareFriends/0/8");
        Assert.Equal(device.Sight, device.CopiedPicture);
        Assert.Equal(150_000u, m_Role.Sent<CL_Pkt_WeiXinGameShare>().dwWinGold);

        // A second press on the same card doesn't count, nor does one on the next card before its screenshot is ready.
        m_Role.Client.Player.Tap("WXShareFriends/0/8");
        card.ShowGold(200_000, 3);
        m_Role.Client.Step(5);
        m_Role.Client.Player.Tap("WXShareFriends/0/8");
        // Gives the early press time to take effect late, so the count of 1 also shows that it
        // wasn't merely put off until the screenshot was there.
        m_Role.Client.Step(60);
        Assert.Equal(1u, GlobalHallUIMgr.Instance.gameShareCount);
    }

    /// <summary>
    /// After midnight the hall pays for sharing again, even if the player doesn't return to the lobby.
    /// </summary>
    [Fact]
    public void After_midnight_sharing_is_promised_its_gold_anew()
    {
        var windows = GlobalHallUIMgr.Instance;
        windows.isShareToday = true;
        windows.gameShareCount = 3;
        // A frame on the same day must change nothing. Without this check, a client that reset the
        // values in every frame would pass too.
        m_Role.Client.Step();
        Assert.True(windows.isShareToday);

        // A full day crosses one midnight, whatever the hour at which the test's clock starts.
        m_Role.Client.Host.Time.Step(TimeSpan.FromDays(1));
        m_Role.Client.Step();
        Assert.Equal((false, 0u), (windows.isShareToday, windows.gameShareCount));
    }

    /// <summary>
    /// Delivers the content of a mail without a reward. Its text holds the ID, such as "Mail 2", so
    /// a test can tell which mail the window shows.
    /// </summary>
    private void Open(uint mail) =>
        m_Role.Receive(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
        {
            MailInfo = new() { MailID = mail, Context = $"Mail {mail}" },
        });

    /// <summary>
    /// Delivers the whole list of mails in one message, whether or not the client has asked for it.
    /// </summary>
    private void Send(params tagSystemMailTitle[] mails) =>
        m_Role.Receive(CMD_LC_GetUserSystemMail, new LC_Cmd_SystemMail { States = All, Array = mails });
}
