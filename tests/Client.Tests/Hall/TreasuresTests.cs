/*
 * Plays the fish rooms through one guest and checks the chests, lottery draws and red packets that
 * he wins there. The constructor sets the room's switches, logs the guest on and seats him, so a
 * test starts at a table. Shoot fires and moves the clock, CatchChest repeats it until a chest is
 * announced, and Open, Draw, Load and Take each send a request and return what the hall replied.
 * Announcements collect in the guest's Heard list, so tests clear it where an earlier one could be
 * mistaken for a new one.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests what players win in the fish rooms besides the gold for fish.</summary>
public sealed class TreasuresTests : IDisposable
{
    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Guest;

    public TreasuresTests()
    {
        // Every hit catches and luck is on, so a chest turns up within a few shots. Tests that
        // need ordinary chances turn IsLucky off again. With no bots, nobody else shoots at the
        // table.
        var switches = m_Hall.Hall.Rooms.Switches;
        switches.EveryHitCatches = true;
        switches.IsLucky = true;
        switches.MostBots = 0;
        m_Guest = m_Hall.LogOn();
        Sit(m_Guest);
    }

    public void Dispose() => m_Hall.Dispose();

    [Fact]
    public void Each_box_holds_another_kind_of_prize_and_is_paid_once()
    {
        var chest = CatchChest();
        var kinds = new HashSet<byte>();
        for (byte slot = 0; slot < 3; slot++)
        {
            // Add returns false for a kind that is already in the set, so a repeated prize fails
            // here. A box that stays closed gives null, and Value then throws.
            Assert.True(kinds.Add(Open(chest, slot)!.Value));

            // A client that hasn't received the reply yet may ask for the same box again.
            var diamonds = m_Guest.Player.Role.dwCurrencyNum;
            Assert.Null(Open(chest, slot));
            Assert.Equal(diamonds, m_Guest.Player.Role.dwCurrencyNum);
        }
        Assert.Null(Open(chest, 3));
    }

    [Fact]
    public void The_first_box_is_free_and_nobody_gets_the_next_on_credit()
    {
        var chest = CatchChest();
        // The balance is read inside the same transaction that takes it, so exactly nothing
        // remains.
        m_Hall.Do(() => m_Guest.Player.Take(Goods.Diamonds, m_Guest.Player.Role.dwCurrencyNum));
        Assert.NotNull(Open(chest, 0));
        // Emptied again, because the first box may have held diamonds, which could pay for the
        // second.
        m_Hall.Do(() => m_Guest.Player.Take(Goods.Diamonds, m_Guest.Player.Role.dwCurrencyNum));
        Assert.Null(Open(chest, 1));
        Assert.Equal(0u, m_Guest.Player.Role.dwCurrencyNum);
    }

    [Fact]
    public void A_chest_waits_for_a_player_who_leaves_and_the_next_one_follows_it()
    {
        var chest = CatchChest();
        // Opening the last box rather than the first tells its index from the count: later OpenSum
        // is 1 while the single entry has index 2.
        Open(chest, 2);
        // These 40 shots take 12 seconds and catch further chests. They must wait unannounced
        // while the first one is open, and they make ChestSum at least 2 below.
        Shoot(40);
        Assert.Empty(m_Guest.Heard.OfType<LC_Cmd_ActionChest>());

        m_Guest.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        // Far longer than the 70 seconds that close the chest below, so it can still be there only
        // if its time stands still while he is away.
        m_Hall.Step(200);
        Sit(m_Guest);
        var again = m_Guest.Hear<LC_Cmd_ActionChest>();
        Assert.True(again.IsReset);
        Assert.Equal(chest, again.ChestOnlyID);
        Assert.Equal(1, again.OpenSum);
        Assert.Equal(2, again.ChestArray!.Single().Index);
        Assert.InRange(again.ChestSum, 2, byte.MaxValue);

        // The player opens no further box: the chest closes when its time is over, and the next one opens.
        m_Hall.Step(70);
        Assert.Equal(chest, m_Guest.Hear<LC_Cmd_ChestEnd>().ChestOnlyID);
        Assert.NotEqual(chest, m_Guest.Hear<LC_Cmd_ActionChest>().ChestOnlyID);
    }

    [Fact]
    public void A_chest_waits_for_a_lost_link_and_one_whose_end_went_unheard_makes_room_for_the_next()
    {
        var chest = CatchChest();
        m_Guest.HangUp();
        m_Hall.Step(55);
        var back = m_Guest.Return();
        var again = back.Hear<LC_Cmd_ActionChest>();
        Assert.Equal((true, chest), (again.IsReset, again.ChestOnlyID));
        // At least 55,000 must be left. Had the 55 seconds without a link been counted, 60,000
        // would have shrunk to about 5000.
        Assert.InRange(again.EndSec, 55_000u, 60_000u);

        // Closes all chests and reconnects. The client may have missed that the last chest was closed, so the hall
        // reports it again.
        byte? open = chest;
        // Closing a chest brings the announcement of the next one that waits. Heard is cleared
        // before each request, so the loop ends when a close is followed by no new chest.
        while (open is { } id)
        {
            back.Heard.Clear();
            back.Send(CMD_CL_CloseChest, new CL_Cmd_CloseChest { ChestOnlyID = id });
            open = back.Heard.OfType<LC_Cmd_ActionChest>().FirstOrDefault()?.ChestOnlyID;
        }
        back.HangUp();
        back.Return().Hear<LC_Cmd_ResetChest>();
    }

    [Fact]
    public void A_newcomer_soon_sees_a_fish_that_carries_something()
    {
        m_Hall.Hall.Rooms.Switches.IsLucky = false;
        m_Hall.Step(30);
        Assert.Contains(m_Guest.Hear<NetCmdFishPackage>().PackageType, m_Hall.Hall.Config.m_ChestInfo.ChestMap.Keys);
    }

    [Fact]
    public void A_draw_uses_up_its_score()
    {
        m_Hall.Do(() => m_Guest.Player.Role.LotteryScore = 20_000);
        // A score of 20,000 is too low for level 2, and the refusal must cost nothing. It is
        // enough for level 1, but what remains after that draw doesn't pay for a second.
        Assert.False(Draw(2).Result);
        Assert.Equal(20_000u, m_Guest.Player.Role.LotteryScore);

        var prize = Draw(1);
        Assert.True(prize.Result);
        Assert.Contains(m_Hall.Hall.Config.m_LotteryConfig.LotteryMap[1].RewardVec, reward =>
            reward.RewardID == prize.RewardID
        );
        Assert.False(Draw(1).Result);
    }

    [Fact]
    public void Shots_fill_the_rooms_red_packet_which_is_taken_once()
    {
        m_Hall.Hall.Rooms.Switches.IsLucky = false;
        var need = m_Hall.Hall.Config.m_TableInfo.m_TableConfig[0].OpenNeedScore;
        // The packet is empty without luck, and result 2 means that it can't be taken. With luck
        // on, it counts as full at once, without a shot.
        Assert.Equal(0u, Load());
        Assert.Equal(2, Take().byResult);

        m_Hall.Hall.Rooms.Switches.IsLucky = true;
        Assert.Equal(need, Load());
        var packet = Take();
        // byRewardSel is the index of the prize in RewardArray. The comparison with the whole
        // medal balance relies on the guest having had no medals before.
        Assert.Equal(packet.RewardArray[packet.byRewardSel], m_Guest.Player.Role.dwMedalNum);
        Assert.Equal(2, Take().byResult);

        m_Hall.Hall.Rooms.Switches.IsLucky = false;
        // Seven shots load exactly 7, so taking the packet has set its score back to zero and a
        // shot counts as one.
        Shoot(7);
        Assert.Equal(7u, Load());
    }

    [Fact]
    public void Shots_of_rapid_fire_fill_no_red_packet_but_bring_their_part_of_gold_back()
    {
        m_Hall.Hall.Rooms.Switches.IsLucky = false;
        m_Hall.Do(() => m_Guest.Player.Role.VipLevel = 9);
        m_Hall.Do(() => m_Guest.Player.Give(Goods.Diamonds, 1000));
        m_Guest.Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = (byte)SkillType.SKILL_CRAZY, CrazyNum = 3 });
        // Waiting for this reply makes sure that rapid fire has begun before the first shot; an
        // ordinary shot would load the packet.
        m_Guest.Hear<NetCmdSkillCreazy>();
        Shoot(5);
        Assert.Equal(0u, Load());
        Assert.NotEqual(0, Consumed());

        long Consumed() =>
            m_Guest.Ask<LC_Cmd_GendGameData>(CMD_CL_GetGameData, new CL_Cmd_GetGameData()).GameData.nGlobelConsume;
    }

    private static void Sit(HallGuest guest)
    {
        guest.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        Assert.True(guest.Hear<LC_Cmd_JoinTableResult>().Result);
    }

    /// <summary>
    /// The more chests and cards the players at a table have caught today, the longer the next one takes. A friend who
    /// catches none must not bring a lucky player more of them.
    /// </summary>
    [Theory, InlineData(0, true), InlineData(30, false)]
    public void A_friend_who_only_sits_there_brings_a_lucky_one_no_more_chests(int shots, bool isNext)
    {
        // With 0 shots this does nothing, and a chest or card must come within the 120 seconds
        // below. With 30 lucky shots the guest has caught so many that none may come, even with a
        // friend at the table.
        Shoot(shots);
        m_Hall.Hall.Rooms.Switches.IsLucky = false;
        Sit(m_Hall.LogOn("ned_land"));
        m_Guest.Heard.Clear();
        m_Hall.Step(120);
        Assert.Equal(isNext, m_Guest.Heard.OfType<NetCmdFishPackage>().Any());
    }

    private void Shoot(int shots)
    {
        for (var i = 0; i < shots; i++)
        {
            // Ten directions in turn: shot 0 goes to -20,000, shot 1 to -16,000, shot 9 to 16,000,
            // and shot 10 starts again at -20,000.
            m_Guest.Send(CMD_BULLET, new NetCmdBullet { Degree = (short)(i * 4000 % 40_000 - 20_000) });
            m_Hall.Step(0.3f);
        }
    }

    private byte CatchChest()
    {
        // Stops at the first chest heard, or after 200 shots, which take 60 seconds. Each call of
        // Shoot(1) starts its own count at 0, so these shots all go in the direction -20,000 and
        // wait for fish to swim into it.
        for (var i = 0; i < 200 && !m_Guest.Heard.Any(static cmd => cmd is LC_Cmd_ActionChest); i++)
            Shoot(1);
        return m_Guest.Hear<LC_Cmd_ActionChest>().ChestOnlyID;
    }

    /// <returns>The kind of prize; null if the box stays closed.</returns>
    private byte? Open(byte chest, byte slot)
    {
        var reply = m_Guest.Ask<LC_Cmd_GetChestReward>(
            CMD_CL_GetChestReward,
            new CL_Cmd_GetChestReward { ChestOnlyID = chest, ChestIndex = slot }
        );
        return reply.Result ? reply.ChestStates.RewardID : null;
    }

    private LC_Cmd_GetLotteryReward Draw(byte level) =>
        m_Guest.Ask<LC_Cmd_GetLotteryReward>(
            CMD_CL_GetLotteryReward,
            new CL_Cmd_GetLotteryReward { LotteryID = level }
        );

    private uint Load() =>
        m_Guest.Ask<LC_Pkt_LoadRoomLottery>(CL_Cmd_LoadRoomLottery, new CL_Pkt_LoadRoomLottery()).dwLotteryScore;

    private LC_Pkt_TakeRoomLotteryReward Take() =>
        m_Guest.Ask<LC_Pkt_TakeRoomLotteryReward>(CL_Cmd_TakeRoomLotteryReward, new CL_Pkt_TakeRoomLotteryReward());
}
