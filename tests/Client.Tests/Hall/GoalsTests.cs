/*
 * Lets guests catch fish, rise in level, lead a ranking and invite each other, and checks what the
 * hall gives them for it and that it pays only once. Catch reports fish straight to Deeds, which
 * moves tasks and achievements forward, and the guest then claims the reward with a command.
 * TasksOf and PlacesOf ask the hall for the current lists, and Claim tries to take the reward of
 * the first task. A new day comes with StepToNextDay, and a restart is played with two halls on
 * the same book, m_Book.
 */
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests what players work for: tasks, achievements, titles, ranks and invited friends.</summary>
public sealed class GoalsTests : IDisposable
{
    /// <summary>
    /// The ID of the task that is done with 50 fish. Achievements have IDs of their own, so
    /// FirstDive can be 1 as well.
    /// </summary>
    private const byte FiftyFish = 1;
    /// <summary>
    /// The hall doesn't list this task until the reward for FiftyFish has been taken.
    /// </summary>
    private const byte TwoHundredFish = 2;
    private const byte FirstDive = 1;

    /// <summary>
    /// xUnit makes a new object of this class for each test, so each test has a directory of its
    /// own.
    /// </summary>
    private readonly string m_Book = Path.Combine(
        Directory.CreateTempSubdirectory("dorvane-book-").FullName,
        "book.db"
    );

    /// <summary>
    /// xUnit calls this after the test, when the using statements there have already closed the
    /// halls and their book.
    /// </summary>
    public void Dispose() => Directory.Delete(Path.GetDirectoryName(m_Book)!, recursive: true);

    [Fact]
    public void A_task_is_paid_once_when_it_is_done_and_opens_the_next_until_the_day_ends()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.DoesNotContain(TasksOf(nemo), task => task.TaskID == TwoHundredFish);
        Catch(hall, nemo, 49);
        Assert.False(Claim(nemo));
        Catch(hall, nemo, 1);
        Assert.Equal(FiftyFish, nemo.Hear<LC_Cmd_TaskAllEventFinish>().TaskID);
        // This makes 49 + 1 + 70 = 120 fish. The finished task stays at 50 and isn't reported
        // again, while the next one, still hidden, counts all 120.
        Catch(hall, nemo, 70);
        hall.Step(2);
        Assert.Empty(nemo.Heard.OfType<LC_Cmd_TaskAllEventFinish>());
        Assert.Equal(50u, TasksOf(nemo).Single(task => task.TaskID == FiftyFish).TaskValue);
        Assert.True(nemo.Player.Marks.HasFlag(RoleMessageType.RMT_Task));

        var gold = nemo.Player.Balances.Gold;
        Assert.True(Claim(nemo));
        Assert.Equal(gold + 800, nemo.Player.Balances.Gold);
        // The task's new state must come first: the client shows the reward only if it knows already that it has been
        // taken.
        Assert.True(
            nemo.Heard.FindIndex(cmd => cmd is LC_Cmd_ChangeRoleTaskStates)
                < nemo.Heard.FindIndex(cmd => cmd is LC_Cmd_GetTaskReward)
        );
        Assert.False(Claim(nemo));
        Assert.Equal(120u, TasksOf(nemo).Single(task => task.TaskID == TwoHundredFish).TaskValue);

        // The new list must come with the new day without being asked for, so nothing older may be
        // left in Heard.
        nemo.Heard.Clear();
        hall.StepToNextDay();
        Assert.Equal(0u, nemo.Hear<LC_Cmd_GetRoleTaskInfo>().Array!.Single(task => task.TaskID == FiftyFish).TaskValue);
        Assert.False(nemo.Player.Marks.HasFlag(RoleMessageType.RMT_Task));
    }

    [Fact]
    public void A_title_is_earned_and_worn_for_good()
    {
        using (var hall = new TestHall(book: m_Book))
        {
            var nemo = hall.LogOn();
            var dory = hall.LogOn("dory");
            // Both sit down at a table, since Dory is to hear there what changes about Nemo.
            foreach (var sitter in (HallGuest[])[nemo, dory])
                sitter.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
            // Nemo hasn't earned the title yet, and the hall sends no reply to such a wish. So the
            // test can't use Ask here.
            nemo.Send(CMD_CL_ChangeRoleCurrTitle, new CL_Cmd_ChangeRoleCurrTitle { TitleID = 1 });
            Assert.Empty(nemo.Heard.OfType<LC_Cmd_ChangeRoleTitle>());
            // The fish complete the achievement, but the title only comes with its reward, which
            // the player has to claim.
            Catch(hall, nemo, 100);
            nemo.Send(CMD_CL_GetAchievementReward, new CL_Cmd_GetAchievementReward { AchievementID = FirstDive });
            Assert.Equal(1, nemo.Hear<LC_Cmd_AddRoleTitle>().AddTitleID);
            var title = new CL_Cmd_ChangeRoleCurrTitle { TitleID = 1 };
            Assert.Equal(1, nemo.Ask<LC_Cmd_ChangeRoleTitle>(CMD_CL_ChangeRoleCurrTitle, title).TitleID);
            Assert.Equal(1, dory.Hear<LC_Cmd_TableChangeRoleTitle>().TitleID);
            // Level 2 brings VIP level 1, as the check below shows. The test sets the field
            // directly, and the hall reacts to it during the next steps.
            hall.Do(() => nemo.Player.Role.wLevel = 2);
            hall.Step(2);
            Assert.Equal(1, dory.Hear<LC_Cmd_TableChangeRoleVipLevel>().VipLevel);
            // The check below compares with the level that this brings, whatever it is, so it
            // doesn't depend on a fixed number.
            hall.Do(() => hall.Hall.Get<LocalHall.Features.Vips>().Count(nemo.Player, 100_000));
            Assert.Equal(nemo.Player.Role.VipLevel, dory.Hear<LC_Cmd_TableChangeRoleVipLevel>().VipLevel);
        }
        using var again = new TestHall(book: m_Book);
        var back = again.LogOn();
        Assert.Equal([1], back.Ask<LC_Cmd_LoadRoleTitle>(CMD_CL_LoadRoleTitle, new CL_Cmd_LoadRoleTitle()).Array!);
        Assert.Equal((1, 5u), (back.Player.Role.TitleID, back.Player.Role.dwAchievementPoint));
        // An achievement whose reward has been taken is no longer listed, even after the restart.
        Assert.DoesNotContain(
            back.Ask<LC_Cmd_GetRoleAchievementInfo>(
                CMD_CL_GetRoleAchievementInfo,
                new CL_Cmd_GetRoleAchievementInfo()
            ).Array!,
            one => one.AchievementID == FirstDive
        );
    }

    [Fact]
    public void The_week_ends_on_its_day_and_each_place_is_paid_once()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // This is enough to put him first in the ranking by gold.
        hall.Do(() => nemo.Player.Give(Goods.Gold, 500_000_000));
        Assert.Empty(PlacesOf(nemo));
        // The places appear when the week ends, which is at most seven days away. The limit also
        // ends the loop if they never come, and the checks below then fail.
        for (var days = 0; days < 7 && PlacesOf(nemo).Length == 0; days++)
            hall.StepToNextDay();
        Assert.Equal(DayOfWeek.Monday, hall.Hall.LocalTime.DayOfWeek);
        Assert.Equal(
            (1, false),
            PlacesOf(nemo)
                .Where(place => place.RankID == (byte)RankType.Gold_Rank)
                .Select(place => (place.RankIndex, place.IsReward))
                .Single()
        );

        // The player is also ranked by his fish pool, but no window of the client gives prizes for that.
        Assert.DoesNotContain(PlacesOf(nemo), static place => place.RankID == (byte)RankType.Tamsel_Rank);

        // The second request must bring no second reward, so the test sends both and counts what
        // came. The place itself stays in the list and is marked as paid.
        for (var i = 0; i < 2; i++)
            nemo.Send(CMD_CL_GetRankReward, new CL_Cmd_GetRankReward { RankID = (byte)RankType.Gold_Rank });
        Assert.Single(nemo.Heard.OfType<LC_Cmd_GetRankReward>());
        Assert.True(PlacesOf(nemo).Single(place => place.RankID == (byte)RankType.Gold_Rank).IsReward);

        // The published ranking lists him first, too.
        byte[] file = [];
        // The variable carries the result out of the lambda. It needs a value before that, since
        // the compiler can't know that the lambda has run.
        hall.Do(() => file = hall.Hall.Publish("xml/rank_2024_5_1.xml")!);
        var best = XElement
            .Parse(Encoding.UTF8.GetString(file))
            .Elements()
            .Single(list => list.Attribute("TypeID")!.Value == "2")
            .Elements()
            .ToList();
        Assert.Equal(nemo.Player.Role.NickName, best[0].Attribute("Name")!.Value);
        // Nemo isn't alone in this ranking, although he is the only guest.
        Assert.True(best.Count > 5);
    }

    [Fact]
    public void Who_was_invited_brings_his_friend_a_reward_for_each_step()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var dory = hall.LogOn("dory");
        byte Bind(HallGuest who, HallGuest inviter) =>
            who.Ask<LC_Pkt_BindInviteRelation>(
                CMD_CL_BindInviteRelation,
                new CL_Pkt_BindInviteRelation { dwGameID_Inviter = inviter.Player.ID }
            ).byResult;
        // The calls run from left to right. Nobody can be his own inviter, and Nemo can't name
        // Dory, even though neither of them has an inviter yet. Dory can name Nemo, but only once;
        // 0 means success.
        Assert.Equal([1, 1, 0, 1], new[] { Bind(dory, dory), Bind(nemo, dory), Bind(dory, nemo), Bind(dory, nemo) });
        // Level 12 completes two steps at once.
        hall.Do(() => dory.Player.Role.wLevel = 12);
        hall.Step(2);

        var news = nemo.Ask<LC_Pkt_LoadInviteReward>(CMD_CL_LoadInviteReward, new CL_Pkt_LoadInviteReward());
        // byTaskSum has a count for each step, here 1 for steps 0 and 1. Array names the same two
        // steps, with step 1 first.
        Assert.Equal([1, 1, 0, 0], news.byTaskSum);
        Assert.Equal([1, 0], news.Array!.Select(one => one.byTaskType));
        var gold = nemo.Player.Balances.Gold;
        // The gold is compared after both requests, so 40,000 is all that they bring together.
        for (var i = 0; i < 2; i++)
            nemo.Ask<LC_Pkt_TakeInviteReward>(CMD_CL_TakeInviteReward, new CL_Pkt_TakeInviteReward());
        Assert.Equal(gold + 40_000, nemo.Player.Balances.Gold);
    }

    [Fact]
    public void The_page_behind_an_invitation_offers_what_the_registration_looks_for()
    {
        using var hall = new TestHall();
        // Read finds the inviter's ID in the text of the page, so page and client must agree on
        // how it is written there. If gameID isn't a number, there is no ID to find.
        Assert.Equal(100_001u, Invitation.Read(hall.Browse("/wechat/app?gameID=100001")!));
        Assert.Null(Invitation.Read(hall.Browse("/wechat/app?gameID='><script>")!));
    }

    [Fact]
    public void Names_and_gifts_cost_what_the_tables_say()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var dory = hall.LogOn("dory");
        bool Rename(string name) =>
            nemo.Ask<LC_Cmd_ChangeRoleNickName>(
                CMD_CL_ChangeRoleNickName,
                new CL_Cmd_ChangeRoleNickName { NickName = name }
            ).Result;
        // A new name costs one item 802, and Nemo has none yet.
        Assert.False(Rename("Nemo"));
        hall.Do(() => nemo.Player.Give(802, 1));
        // A name that is in use is refused and must not cost the item, since the next attempt pays
        // with the same one.
        Assert.False(Rename(dory.Player.Role.NickName));
        Assert.True(Rename("Nemo"));
        Assert.Equal(0u, nemo.Player.Count(802));

        var gold = nemo.Player.Balances.Gold;
        // Two pieces cost 10,000 gold and bring 10 points of charm, which is 5,000 and 5 for each.
        // Throwing them at oneself is refused and costs nothing.
        LC_Cmd_ChangeRoleCharmResult Throw(uint to) =>
            nemo.Ask<LC_Cmd_ChangeRoleCharmResult>(CMD_CL_ChangeOtherUserCharm, new CL_Cmd_ChangeOtherUserCharm
            {
                dwDestUserID = to,
                CharmIndex = 1,
                ItemSum = 2,
            });
        Assert.False(Throw(nemo.Player.ID).Result);
        Assert.Equal(10, Throw(dory.Player.ID).dwDestUserCharmValue);
        Assert.Equal(gold - 10_000, nemo.Player.Balances.Gold);
        // CharmIndex is the index into this array, which counts pieces and not points.
        Assert.Equal(2u, dory.Hear<LC_Cmd_ChangeRoleCharmValue>().CharmArray[1]);
    }

    [Fact]
    public void A_guest_makes_the_account_his_own_and_comes_back_with_it()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn("player_1");
        bool Take(string name) =>
            nemo.Ask<LC_Cmd_AccountResetAccount>(
                CMD_CL_AccountResetAccount,
                new CL_Cmd_AccountResetAccount { NewAccountName = name, PasswordCrc1 = 7 }
            ).Result;
        hall.LogOn("dory_1");
        // It isn't the name that is wrong here: the same one is accepted as soon as
        // IsCanResetAccount is set.
        Assert.False(Take("captain_nemo"));
        hall.Do(() => nemo.Player.Role.IsCanResetAccount = true);
        Assert.False(Take("dory_1"));
        Assert.True(Take("captain_nemo"));
        var id = hall.Hall.Accounts.Find("captain_nemo")!.ID;

        // The device may have missed the reply, so the old name stays valid until the first log-on with the new one.
        Assert.Equal((id, id), (Enter("player_1", 0), Enter("captain_nemo", 7)));
        // The log-on with the new name just above has ended the old one, and for a refused log-on
        // the ID is 0. The elements of a tuple are evaluated from left to right, so the order of
        // the calls matters here.
        Assert.Equal((0u, id), (Enter("player_1", 0), Enter("captain_nemo", 7)));
        uint Enter(string name, uint password) =>
            nemo.Ask<LC_Cmd_AccountOnlyID>(
                CMD_CL_AccountLogon,
                new CL_Cmd_AccountLogon { AccountName = name, PasswordCrc1 = password }
            ).dwUserID;

        uint code = 0;
        hall.Do(() => code = hall.Hall.Get<PhoneCodes>().Send(13800138000));
        byte Bind(uint with) =>
            nemo.Ask<LC_Pkt_BindTelphone>(
                CL_Cmd_BindTelphone,
                new CL_Pkt_BindTelphone { ITELPHONE = 13800138000, ICHECKCODE = with }
            ).BRESULT;
        // A wrong code gives 1 and doesn't use up the right one, which then gives 0. Sending the
        // right one again gives 2.
        Assert.Equal((1, 0, 2), (Bind(code + 1), Bind(code), Bind(code)));
        Assert.Equal(13800138000ul, hall.Hall.Accounts.Find(id)!.Account.Phone);
    }

    /// <summary>
    /// A refused claim brings no LC_Cmd_GetTaskReward, so this sends the command and looks whether
    /// one came. It clears Heard first, so that an older reward can't count. Whatever a test still
    /// wants to hear must be taken out before.
    /// </summary>
    private static bool Claim(HallGuest who)
    {
        who.Heard.Clear();
        who.Send(CMD_CL_GetTaskReward, new CL_Cmd_GetTaskReward { TaskID = FiftyFish });
        return who.Heard.OfType<LC_Cmd_GetTaskReward>().Any();
    }

    /// <summary>
    /// Reports a catch without any game being played. Tasks and achievements both advance by it, so
    /// one call can serve either.
    /// </summary>
    private static void Catch(TestHall hall, HallGuest who, uint fish) =>
        hall.Do(() => hall.Hall.Get<Deeds>().Tell(who.Player, EventTargetType.ET_CatchFish, 4, fish));

    private static tagRoleTaskInfo[] TasksOf(HallGuest who) =>
        who.Ask<LC_Cmd_GetRoleTaskInfo>(CMD_CL_GetRoleTaskInfo, new CL_Cmd_GetRoleTaskInfo()).Array!;

    /// <summary>
    /// Before a week has ended there are no places, and the array may be null then.
    /// </summary>
    private static tagRankWeekRankClient[] PlacesOf(HallGuest who) =>
        who.Ask<LC_Cmd_GetWeekRankInfo>(CMD_CL_GetRankInfo, new CL_Cmd_GetRankInfo()).Array ?? [];
}
