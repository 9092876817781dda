/*
 * Lets guests of one TestHall befriend, write to and give presents to each other, and checks what
 * the hall sends to either side. Ask sends a command and returns the reply of the given type,
 * while Send doesn't wait for a particular reply. Other commands stay in Heard until Hear takes
 * them out, so a check can depend on what was taken or cleared before it. Chat and daily gifts
 * need a friendship, which Befriend sets up through request and consent. Step and StepToNextDay
 * let time pass, and hall.Do works on the hall's state directly.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests friends, chat, mail and gifts between players of one hall.</summary>
public class FriendsTests
{
    [Fact]
    public void Two_players_become_friends_write_and_part()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        Assert.Contains(Propose(nemo), who => who.dwUserID == ned.Player.ID && who.bIsOnline);
        Befriend(nemo, ned);
        // Ned is a friend already, nobody can be his own friend, and there is no player with the ID 1.
        Assert.Equal(3, Ask(nemo, ned.Player.ID).ErrorID);
        Assert.Equal(2, Ask(nemo, nemo.Player.ID).ErrorID);
        Assert.Equal(1, Ask(nemo, 1).ErrorID);

        Write(nemo, ned.Player.ID, "鲸鱼!");
        Assert.Equal("鲸鱼!", ned.Hear<LC_Cmd_SendCharInfo>().MessageInfo.MessageInfo);
        ned.HangUp();
        // The hall needs a step to notice the lost connection and tell the friend.
        hall.Step(1);
        Assert.False(nemo.Hear<LC_Cmd_ChangeUserOline>().IsOnline);
        Write(nemo, ned.Player.ID, "where?");

        // Ned has neither opened the chat nor answered, so the hall has kept both messages for him.
        ned = hall.LogOn("ned_land");
        // This list has just the latest message of the friend. Fetch opens the chat and gets both,
        // the oldest first.
        var unread = ned.Ask<LC_Cmd_LoadAllCharInfo>(CMD_CL_LoadAllCharInfo, new CL_Cmd_LoadAllCharInfo()).Array!;
        Assert.Equal("where?", Assert.Single(unread).MessageInfo);
        Assert.Equal(["鲸鱼!", "where?"], Fetch(ned, nemo));
        // Fetching hands the messages over, so a second time there are none.
        Assert.Empty(Fetch(ned, nemo));
        // Leaves Ned one unread message, and with it the mark that must be gone at the end.
        Write(nemo, ned.Player.ID, "bye");

        // Each side's command names the other player: Ned sends Nemo's ID, and Nemo hears Ned's.
        ned.Send(CMD_CL_DelUserRelation, new CL_Cmd_DelUserRelation { dwDestRoleID = nemo.Player.ID });
        Assert.Equal(ned.Player.ID, nemo.Hear<LC_Cmd_DelUserRelation>().dwDestRoleID);
        // Only what comes after the parting may count in the check below.
        nemo.Heard.Clear();
        Write(ned, nemo.Player.ID, "still there?");
        Assert.Empty(nemo.Heard.OfType<LC_Cmd_SendCharInfo>());

        // The hall has deleted Nemo's last message, since Ned can't open the chat with a former friend. The mark for
        // unread messages must go, too.
        Assert.False(ned.Player.Marks.HasFlag(RoleMessageType.RMT_Char));
    }

    [Fact]
    public void A_regular_accepts_answers_and_is_still_a_friend_after_a_restart()
    {
        // Both halls below open this book, one after the other.
        var file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "book.db");
        uint friend;
        using (var hall = new TestHall(book: file))
        {
            var nemo = hall.LogOn();
            var proposed = Propose(nemo);
            // No other guest is here, so these nine are regulars of the hall. The fourth stands
            // for any of them.
            Assert.Equal(9, proposed.Length);
            friend = proposed[3].dwUserID;
            // A true result means that the hall accepts the request, not that the regular has
            // agreed. His answer must come after the step of 4, but within the further step of 2.
            Assert.True(Ask(nemo, friend).Result);
            hall.Step(4);
            Assert.Empty(nemo.Heard.OfType<LC_Cmd_AddUserRelation>());
            hall.Step(2);
            Assert.Equal(friend, nemo.Hear<LC_Cmd_AddUserRelation>().RelationInfo.dwDestRoleID);
            Assert.DoesNotContain(Propose(nemo), who => who.dwUserID == friend);

            Write(nemo, friend, "你好");
            hall.Step(3);
            // The Unicode blocks for Chinese begin at 0x2e80, so one such letter is enough to show
            // that the regular answers in the language in which he was addressed.
            Assert.Contains(nemo.Hear<LC_Cmd_SendCharInfo>().MessageInfo.MessageInfo, static letter => letter > 0x2e80);
        }
        using (var hall = new TestHall(book: file))
        {
            var known = hall.LogOn()
                .Ask<LC_Cmd_GetUserRelation>(CMD_CL_GetUserRelation, new CL_Cmd_GetUserRelation())
                .Array!;
            // The list begins with a blacklisted entry that the test hasn't asked for, hence the
            // index 1 for the friend below.
            Assert.Equal(
                [RoleRelation.Blacklisted, RoleRelation.Friend],
                known.Select(static who => who.bRelationType)
            );
            Assert.Equal(friend, known[1].dwDestRoleID);
        }
    }

    [Fact]
    public void Nobody_becomes_a_friend_of_somebody_who_did_not_agree()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        // This command would make a friendship without asking Ned, so the hall refuses it for
        // Friend. Ned can use the same command to blacklist somebody, which needs no consent.
        var friend = new CL_Cmd_AddUserRelation { dwDestRoleID = ned.Player.ID, bRelationType = RoleRelation.Friend };
        Assert.False(nemo.Ask<LC_Cmd_AddUserRelation>(CMD_CL_AddUserRelation, friend).Result);

        ned.Send(
            CMD_CL_AddUserRelation,
            new CL_Cmd_AddUserRelation { dwDestRoleID = nemo.Player.ID, bRelationType = RoleRelation.Blacklisted }
        );
        // Nemo gets the same reply as for any accepted request, although the request never reaches
        // Ned.
        Assert.True(Ask(nemo, ned.Player.ID).Result);
        Assert.Empty(ned.Heard.OfType<LC_Cmd_BeAddRelationRequest>());
    }

    [Fact]
    public void There_is_room_for_as_many_friends_as_the_VIP_level_promises()
    {
        using var hall = new TestHall();
        // This limit holds as long as the VIP level is 0, so one friend fills the list.
        hall.Hall.Config.m_VipConfig.dwDefaultAddFriendSum = 1;
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        var conseil = hall.LogOn("conseil");
        Assert.True(Ask(conseil, nemo.Player.ID).Result);
        // The answer names the request by its ID. It is sent twice below, and is refused the first
        // time.
        var yes = new CL_Cmd_HandleRelationRequest
        {
            ID = nemo.Hear<LC_Cmd_BeAddRelationRequest>().Info.ID,
            Result = true,
        };
        Befriend(nemo, ned);
        // Error 5 means that the list of the one who asks is full, 6 that the other player's is.
        // Nemo and Ned have each other, while Conseil has no friend yet.
        Assert.Equal((5, 6), (Ask(nemo, conseil.Player.ID).ErrorID, Ask(conseil, ned.Player.ID).ErrorID));

        // Conseil asked before Nemo's list was full. His request stays open until Nemo's VIP level allows more friends.
        Assert.Equal(5, nemo.Ask<LC_Cmd_SendRelationRequest>(CMD_CL_HandleRelationRequest, yes).ErrorID);
        hall.Do(() => nemo.Player.Role.VipLevel = 1);
        // The type of the reply depends on the outcome: a refused answer comes back as
        // LC_Cmd_SendRelationRequest with an error, an accepted one as the new relation.
        Assert.Equal(
            conseil.Player.ID,
            nemo.Ask<LC_Cmd_AddUserRelation>(CMD_CL_HandleRelationRequest, yes).RelationInfo.dwDestRoleID
        );
    }

    [Fact]
    public void What_hangs_on_a_mail_is_taken_once_and_never_thrown_away()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // The welcome mail comes only after the hall has run for a moment.
        hall.Step(2);
        var welcome = nemo.Hear<LC_Cmd_AddSystemMail>().MailInfo;
        Assert.True(welcome.bIsExistsItem && nemo.Player.Marks.HasFlag(RoleMessageType.RMT_Mail));
        // A mail can't be deleted as long as its gift hasn't been taken.
        Assert.False(
            nemo.Ask<LC_Cmd_DelMail>(CMD_CL_DelUserMail, new CL_Cmd_DelMail { dwMailID = welcome.MailID }).Result
        );

        var gold = nemo.Player.Count(Goods.Gold);
        // The mail brings 5,000 gold, which is one more than fits on top of uint.MaxValue - 4,999.
        // The hall must refuse instead of cutting the sum, and the gift must still be there
        // afterwards.
        hall.Do(() => nemo.Player.Role.dwGlobeNum = uint.MaxValue - 4999);
        Assert.False(Take(welcome.MailID));
        hall.Do(() => nemo.Player.Role.dwGlobeNum = gold);
        Assert.True(Take(welcome.MailID));
        Assert.False(Take(welcome.MailID));
        Assert.Equal(gold + 5000, nemo.Player.Count(Goods.Gold));
        Assert.False(nemo.Player.Marks.HasFlag(RoleMessageType.RMT_Mail));

        // Sends 60 mails, which is more than the box holds. All have a reward, so none is deleted.
        hall.Do(() =>
        {
            // Each mail gets a different amount, from 7 to 66.
            for (var i = 0u; i < 60; i++)
                hall.Hall.Get<MailBox>().Send(nemo.Player, "", "", Goods.Medals, 7 + i);
        });
        // The list can come in more than one page, so the test adds the pages up instead of
        // waiting for a single reply. The welcome mail, whose gift has been taken, is no longer
        // among them.
        nemo.Send(CMD_CL_GetUserMail, new CL_Cmd_GetUserMail());
        Assert.Equal(60, nemo.Heard.OfType<LC_Cmd_SystemMail>().Sum(static page => page.Array!.Length));

        // These 60 mails have no reward, so the box keeps 50. Looking at a full box deletes no more of them.
        var ned = hall.LogOn("ned_land");
        hall.Do(() =>
        {
            for (var i = 0; i < 60; i++)
                hall.Hall.Get<MailBox>().Send(ned.Player, "", "");
        });
        for (var look = 1; look <= 2; look++)
        {
            ned.Send(CMD_CL_GetUserMail, new CL_Cmd_GetUserMail());
            // Heard still has the pages of the first look during the second, so the sum is 50 and
            // then 100. A page without mails may have no array.
            Assert.Equal(look * 50, ned.Heard.OfType<LC_Cmd_SystemMail>().Sum(static page => page.Array?.Length ?? 0));
        }

        bool Take(uint mail) =>
            nemo.Ask<LC_Cmd_GetMailItem>(CMD_CL_GetMailItem, new CL_Cmd_GetMailItem { dwMailID = mail }).Result;
    }

    [Fact]
    public void Two_who_ask_each_other_have_nothing_left_to_answer()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        // Ned's request is still open when Nemo asks him in turn. Ned agrees to Nemo's request,
        // and this must settle his own as well.
        Assert.True(Ask(ned, nemo.Player.ID).Result);
        Befriend(nemo, ned);
        // The cast gives the collection expression a type, without which foreach can't go through
        // it.
        foreach (var guest in (HallGuest[])[nemo, ned])
        {
            // Only the arrival of this command matters, so the result isn't used.
            guest.Hear<LC_Cmd_DelRelationRequest>();
            var requests = new CL_Cmd_LoadRelationRequest();
            Assert.Empty(guest.Ask<LC_Cmd_LoadRelationRequest>(CMD_CL_LoadRelationRequest, requests).Array ?? []);
            Assert.False(guest.Player.Marks.HasFlag(RoleMessageType.RMT_Relation));
        }
    }

    [Fact]
    public void A_mail_with_a_gift_that_no_reward_brings_names_it()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn().Player;
        // hall.Do passes the exception on to its caller, so the test can catch it here.
        var fault = Assert.Throws<ArgumentException>(() =>
            hall.Do(() => hall.Hall.Get<MailBox>().Send(nemo, "Here", "这里", itemID: 9999, amount: 3))
        );
        Assert.Equal("No reward brings 3 of item 9999.", fault.Message);
    }

    [Fact]
    public void A_strangers_hundred_letters_push_out_his_own()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        var stranger = hall.LogOn("stranger");
        Befriend(nemo, ned);
        Write(ned);
        // Taking this command out of Heard leaves just the stranger's hundred for the count below.
        var dear = nemo.Hear<LC_Cmd_AddNormalMail>().MailInfo.MailID;
        for (var i = 0; i < 100; i++)
            Write(stranger);

        // The client is told of each deleted mail, so that it can remove it from its list.
        var came = nemo.Heard.OfType<LC_Cmd_AddNormalMail>().Count();
        var gone = nemo.Heard.OfType<LC_Cmd_DelMail>().Select(static mail => mail.dwMailID).ToArray();
        Assert.Equal(100, came);
        // If the box keeps 50 of the 101 letters, 51 must go. The range allows for one more or
        // less.
        Assert.InRange(gone.Length, 50, 52);
        Assert.DoesNotContain(dear, gone);
        // The reply depends on who wrote the mail: a player's letter comes as
        // LC_Cmd_GetNormalMail, a mail of the hall as LC_Cmd_GetSystemMail.
        var mail = nemo.Ask<LC_Cmd_GetNormalMail>(CMD_CL_ReadMail, new CL_Cmd_GetMailContext { dwMailID = dear });
        Assert.Equal("ahoy", mail.MailInfo.Context);

        // Hides the class's own Write within this test. The hall must accept each letter, even
        // when the box is full.
        void Write(HallGuest by)
        {
            var letter = new CL_Cmd_SendUserMail { dwDestUserID = nemo.Player.ID, Context = "ahoy" };
            Assert.True(by.Ask<LC_Cmd_SendUserMailResult>(CMD_CL_SendUserMail, letter).Result);
        }
    }

    /// <summary>
    /// The hall writes a mail for each present. These must not push out its other mails: some contain the numbers of
    /// shopping cards.
    /// </summary>
    [Fact]
    public void A_strangers_hundred_presents_push_out_no_mail_of_the_hall()
    {
        const uint bean = 1801;
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var stranger = hall.LogOn("stranger");
        hall.Do(() =>
        {
            // This mail has no reward, so there is no gift on it that would keep it from being
            // deleted.
            hall.Hall.Get<LocalHall.Features.MailBox>().Send(nemo.Player, "Your card", "你的卡");
            // Pays for the presents below, since each of them must succeed.
            stranger.Player.Give(Goods.Gold, 1_000_000);
        });
        // The ID must be read here, before the presents bring further mails from the hall.
        var card = nemo.Hear<LC_Cmd_AddSystemMail>().MailInfo.MailID;
        var present = new CL_Pkt_SendGoldBean { dwRecvUserID = nemo.Player.ID, dwItemID = bean, dwItemNum = 1 };
        for (var i = 0; i < 100; i++)
            Assert.Equal(0, stranger.Ask<LC_Pkt_SendGoldBean>(CL_Cmd_SendGoldBean, present).byResult);
        var gone = nemo.Heard.OfType<LC_Cmd_DelMail>().Select(static mail => mail.dwMailID).ToArray();
        // More than 100 mails come into a box for 50, so at least 50 of them must go.
        Assert.True(gone.Length >= 50);
        Assert.DoesNotContain(card, gone);
    }

    [Fact]
    public void A_gift_a_day_for_each_friend()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        // Ned isn't a friend yet, so he can't be given anything.
        Assert.False(Give());
        Befriend(nemo, ned);
        Assert.True(Give());
        // If the player presses twice, or the reply was lost, the hall sends him the list of players to whom he has
        // given something today.
        var another = new CL_Cmd_AddRoleGiff { dwDestUserID = ned.Player.ID };
        var given = Assert.Single(nemo.Ask<LC_Cmd_GetRoleNowDaySendGiff>(CMD_CL_AddRoleGiff, another).Array!);
        Assert.Equal((ned.Player.ID, 1), (given.dwUserID, given.SendSum));
        Assert.Empty(nemo.Heard.OfType<LC_Cmd_AddRoleGiffResult>());

        var gold = ned.Player.Count(Goods.Gold);
        // The hall delivers the gift by mail, and the gold is only paid when Ned takes it from
        // there.
        var gift = new CL_Cmd_GetMailItem { dwMailID = ned.Hear<LC_Cmd_AddSystemMail>().MailInfo.MailID };
        Assert.True(ned.Ask<LC_Cmd_GetMailItem>(CMD_CL_GetMailItem, gift).Result);
        Assert.False(ned.Ask<LC_Cmd_GetMailItem>(CMD_CL_GetMailItem, gift).Result);
        Assert.Equal(gold + 500, ned.Player.Count(Goods.Gold));

        // A player can get ten gifts a day, and on the next day again, even while he is away.
        for (var i = 2; i <= 11; i++)
        {
            // Give uses the variable nemo, so from here on the new friend is the one who gives. As
            // Nemo gave the first gift, i is also the number of the gift: the tenth is accepted,
            // the eleventh refused.
            nemo = hall.LogOn($"friend_{i}");
            Befriend(nemo, ned);
            Assert.Equal(i <= 10, Give());
        }
        ned.HangUp();
        hall.StepToNextDay();
        // The giver is now friend_11, who was refused the day before.
        Assert.True(Give());

        bool Give() =>
            nemo.Ask<LC_Cmd_AddRoleGiffResult>(
                CMD_CL_AddRoleGiff,
                new CL_Cmd_AddRoleGiff { dwDestUserID = ned.Player.ID }
            ).Result;
    }

    /// <summary>
    /// The player has read the mail with the first gift, but not taken the gift. Before the third one his friend
    /// changes his name, and the box is full of unread mails.
    /// </summary>
    [Fact]
    public void What_a_friend_gives_day_by_day_waits_in_one_mail_and_pushes_out_none()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        Befriend(nemo, ned);
        // These 48 mails, the welcome mail and the first gift fill the box.
        hall.Step(2);
        hall.Do(() =>
        {
            for (var i = 0; i < 48; i++)
                hall.Hall.Get<MailBox>().Send(ned.Player, "", "");
        });
        Give();
        var gift = ned.Heard.OfType<LC_Cmd_AddSystemMail>().Last().MailInfo.MailID;
        // Reading has an effect that the test needs: the mail no longer counts as unread, though
        // its gift is still on it.
        Assert.Equal(1u, Read().RewardSum);
        var letters = Titles().Length;

        // A friend can give something once a day, so each further call of Give needs a new day.
        hall.StepToNextDay();
        Give();
        // The hall sends the new mail before it deletes the old one, and marks the mailbox as unread again.
        Assert.Equal(
            (gift, gift),
            (ned.Hear<LC_Cmd_AddSystemMail>().MailInfo.MailID, ned.Hear<LC_Cmd_DelMail>().dwMailID)
        );
        Assert.True(ned.Player.Marks.HasFlag(RoleMessageType.RMT_Mail));
        hall.StepToNextDay();
        hall.Do(() => nemo.Player.Role.NickName = "Dakkar");
        Give();
        // The box was full, but the later gifts joined the first one's mail, so the number of
        // mails hasn't changed.
        Assert.Equal(letters, Titles().Length);
        // The one mail counts all three gifts and calls the giver by his new name.
        Assert.Equal((3u, "Dakkar has a little gift for you."), (Read().RewardSum, Read().Context));

        var gold = ned.Player.Count(Goods.Gold);
        Assert.True(ned.Ask<LC_Cmd_GetMailItem>(CMD_CL_GetMailItem, new CL_Cmd_GetMailItem { dwMailID = gift }).Result);
        // Three gifts of 500 gold each.
        Assert.Equal(gold + 1500, ned.Player.Count(Goods.Gold));
        hall.StepToNextDay();
        Give();
        // Once the gift has been taken, the next one begins a new mail with an ID of its own.
        Assert.NotEqual(gift, ned.Hear<LC_Cmd_AddSystemMail>().MailInfo.MailID);

        void Give()
        {
            // What the test hears afterwards must come from this gift alone.
            ned.Heard.Clear();
            // Here, gift is the command to send, not the mail's ID from the method around it.
            var gift = new CL_Cmd_AddRoleGiff { dwDestUserID = ned.Player.ID };
            Assert.True(nemo.Ask<LC_Cmd_AddRoleGiffResult>(CMD_CL_AddRoleGiff, gift).Result);
        }

        tagSystemMail Read() =>
            ned.Ask<LC_Cmd_GetSystemMail>(CMD_CL_ReadMail, new CL_Cmd_GetMailContext { dwMailID = gift }).MailInfo;

        // Asks for the list of mails and joins its pages. Heard is cleared first, or the pages of
        // an earlier call would be counted again.
        tagSystemMailTitle[] Titles()
        {
            ned.Heard.Clear();
            ned.Send(CMD_CL_GetUserMail, new CL_Cmd_GetUserMail());
            return [.. ned.Heard.OfType<LC_Cmd_SystemMail>().SelectMany(static page => page.Array ?? [])];
        }
    }

    /// <summary>
    /// Makes a friendship as two clients would: one asks, the other finds the request and agrees to
    /// it by its ID, and both hear of their new friend. The check of the name makes sure that the
    /// request found is this one and not an older one from somebody else. The commands of these
    /// steps are taken out of Heard, so later checks don't meet them.
    /// </summary>
    private static void Befriend(HallGuest one, HallGuest other)
    {
        Assert.True(Ask(one, other.Player.ID).Result);
        var wish = other.Hear<LC_Cmd_BeAddRelationRequest>().Info;
        Assert.Equal(one.Player.Role.NickName, wish.SrcNickName);
        other.Send(CMD_CL_HandleRelationRequest, new CL_Cmd_HandleRelationRequest { ID = wish.ID, Result = true });
        Assert.Equal(one.Player.ID, other.Hear<LC_Cmd_AddUserRelation>().RelationInfo.dwDestRoleID);
        Assert.Equal(other.Player.ID, one.Hear<LC_Cmd_AddUserRelation>().RelationInfo.dwDestRoleID);
    }

    /// <summary>
    /// A query without a name makes the hall propose players.
    /// </summary>
    private static tagQueryRoleInfoClient[] Propose(HallGuest guest) =>
        guest.Ask<LC_Cmd_QueryUserInfo>(CMD_CL_QueryUserByNickName, new CL_Cmd_QueryUserByNickName()).Array!;

    /// <summary>
    /// The result tells whether the hall accepts the request, not whether the other player agrees.
    /// His consent comes later, as LC_Cmd_AddUserRelation.
    /// </summary>
    private static LC_Cmd_SendRelationRequest Ask(HallGuest guest, uint userID) =>
        guest.Ask<LC_Cmd_SendRelationRequest>(CMD_CL_SendRelationRequest, new CL_Cmd_SendRelationRequest
        {
            Info = new() { DestUserID = userID, RelationType = 1 },
        });

    /// <summary>
    /// Waits for no reply. What became of the message shows on the other player's side.
    /// </summary>
    private static void Write(HallGuest guest, uint userID, string text) =>
        guest.Send(CMD_CL_SendCharInfo, new CL_Cmd_SendCharInfo
        {
            MessageInfo = new() { DestUserID = userID, MessageInfo = text },
        });

    /// <summary>
    /// Opens the chat of the guest with another player. The request is sent at once, and only the
    /// selection of the texts is lazy, so going through the result twice doesn't ask the hall
    /// again. If there are no messages, the array may be null.
    /// </summary>
    private static IEnumerable<string> Fetch(HallGuest guest, HallGuest from)
    {
        var request = new CL_Cmd_LoadCharListByUserID { SrcUserID = from.Player.ID };
        var messages = guest.Ask<LC_Cmd_LoadCharListByUserID>(CMD_CL_LoadCharListByUserID, request).Array ?? [];
        return messages.Select(static message => message.MessageInfo);
    }
}
