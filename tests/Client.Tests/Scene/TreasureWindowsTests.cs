/*
 * Plays the server's part for chests, lottery draws and red packets, and checks what the player
 * gets to see and when. A test opens a window or passes in commands through SeatedPlayer.Receive,
 * lets time pass, and then reads texts on the stage, the player's counters or the next command he
 * sent. Rewards and the gold or medals they bring arrive as separate commands, so several tests
 * check that a counter doesn't give away a prize too early. The guest sits at seat 0, which is why
 * his own labels are found under BulletLauncher0.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Chests, lotteries and red packets in a room, also if the server refuses a reward or doesn't reply.
/// </summary>
public sealed class TreasureWindowsTests : IDisposable
{
    private readonly SeatedPlayer m_Guest = new();

    private static RoleLottery Lottery => PlayerRole.Instance.RoleLottery;

    private RoomTreasures Treasures => m_Guest.Scene.LogicUI.Treasures;

    public void Dispose() => m_Guest.Dispose();

    [Fact]
    public void A_box_is_asked_for_once_and_the_next_one_says_what_it_costs()
    {
        // Just enough diamonds for the second box.
        m_Guest.Me.RoleInfo!.dwCurrencyNum = 5;
        OpenChest(isReset: true);
        m_Guest.Step(0.3f);
        // Both boxes are tapped before any reply. The second is tapped again further down, once
        // the first has been answered.
        m_Guest.Client.Player.Tap("ChestWind/Panel/Slot1/Btn");
        m_Guest.Client.Player.Tap("ChestWind/Panel/Slot2/Btn");
        Assert.Equal(1, m_Guest.Sent<CL_Cmd_GetChestReward>().ChestIndex);

        // The reply names the reward only by its IDs. The 1500 shown later comes from the client's
        // own tables.
        m_Guest.Receive(CMD_LC_GetChestReward, new LC_Cmd_GetChestReward
        {
            Result = true,
            ChestOnlyID = 7,
            ChestStates = new() { Index = 1, RewardID = 1, RewardOnlyID = 1 },
        });
        m_Guest.Step(0.7f);
        Assert.Equal(["1500"], m_Guest.Client.Player.Texts("ChestWind/Panel/Slot1"));
        // The price of the next box, which appears only after the first has been answered. It
        // equals the five diamonds set above.
        Assert.Equal(["5"], m_Guest.Client.Player.Texts("ChestWind/Panel/Slot2"));
        m_Guest.Client.Player.Tap("ChestWind/Panel/Slot2/Btn");
        Assert.Equal(2, m_Guest.Sent<CL_Cmd_GetChestReward>().ChestIndex);
    }

    [Fact]
    public void The_own_gold_doesn_t_tell_what_a_box_holds_before_it_is_open()
    {
        OpenChest(isReset: true);
        m_Guest.Step(0.3f);
        m_Guest.Client.Player.Tap("ChestWind/Panel/Slot1/Btn");
        m_Guest.Receive(CMD_LC_GetChestReward, new LC_Cmd_GetChestReward
        {
            Result = true,
            ChestOnlyID = 7,
            ChestStates = new() { Index = 1, RewardID = 1, RewardOnlyID = 1 },
        });
        // This is the amount to add, not the new total: 10,000 + 1,500 = 11,500. It arrives
        // together with the reward, but the label must hold it back.
        m_Guest.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 1500 });
        m_Guest.Step(0.3f);
        Assert.Equal(["10,000"], m_Guest.Client.Player.Texts("BulletLauncher0/GoldLabel"));
        // 0.7 s after the reply the box has opened, and the label may catch up.
        m_Guest.Step(0.4f);
        Assert.Equal(["11,500"], m_Guest.Client.Player.Texts("BulletLauncher0/GoldLabel"));
    }

    [Fact]
    public void A_box_of_which_the_tables_know_nothing_stays_closed()
    {
        // Comes before the known box in the array, so the test also shows that an unknown reward
        // doesn't keep later boxes from opening.
        var unknown = new ChestOnceStates { Index = 0, RewardID = 1, RewardOnlyID = 200 };
        var known = new ChestOnceStates { Index = 2, RewardID = 1, RewardOnlyID = 1 };
        OpenChest(isReset: true, unknown, known);
        m_Guest.Step(1);
        Assert.DoesNotContain("1500", m_Guest.Client.Player.Texts("ChestWind/Panel/Slot0"));
        Assert.Contains("1500", m_Guest.Client.Player.Texts("ChestWind/Panel/Slot2"));
    }

    /// <summary>
    /// Covers a chest window opened by a box, by the server's command, or by both. The text of each
    /// case is passed to the assertions, so that a failure names it.
    /// </summary>
    [Theory]
    [InlineData("box and chest", true, true)]
    [InlineData("a chest whose fish was gone", false, true)]
    [InlineData("a box that the server never opens", true, false)]
    public void No_chest_stays_for_ever(string what, bool hasBox, bool hasChest)
    {
        SharedTable.HangUp();
        if (hasBox)
            m_Guest.Scene.ChestMgr.MoveBox(default);
        if (hasChest)
            OpenChest();
        m_Guest.Step(5);
        // The closed boxes are there in all three cases, even if the server has sent no chest.
        Assert.True(IsShown("ChestWind/Panel/Slot3/Btn/Box"), what);
        // Without a chest there is nothing for the server to end, so the window has to go by
        // itself.
        if (hasChest)
            m_Guest.Receive(CMD_LC_ChestEnd, new LC_Cmd_ChestEnd { ChestOnlyID = 7 });
        m_Guest.Step(13);
        Assert.False(IsShown("ChestWind/Panel"), what);
    }

    /// <summary>
    /// A null answer means that no reply is sent at all. The second case is granted, but has a
    /// reward that can't be shown: no card flies, yet the points are spent.
    /// </summary>
    [Theory]
    [InlineData(true, 1411, true)]
    [InlineData(true, 65000, false)]
    [InlineData(false, 0, false)]
    [InlineData(null, 0, false)]
    public void Only_a_granted_prize_that_can_be_shown_lets_a_card_fly(bool? answer, ushort reward, bool flies)
    {
        SharedTable.HangUp();
        m_Guest.Me.SetLotteryScore(20_000);
        m_Guest.Scene.LogicUI.ShowLotteryDraw();
        m_Guest.Step(0.4f);
        m_Guest.Client.Player.Tap("Notice/0/OK");
        // No card is tapped, so time alone has to bring the draw to the point where it waits for a
        // reply.
        m_Guest.Step(9);
        if (answer is { } isGranted)
            m_Guest.Receive(CMD_LC_GetLotteryReward, new LC_Cmd_GetLotteryReward
            {
                LotteryID = 1,
                RewardID = reward,
                Result = isGranted,
            });

        // The flying card and the tip are there only for a while, so each is looked for over 12 s
        // in steps of 0.1 s and remembered once seen.
        var hasFlown = false;
        var hasWaited = false;
        for (var i = 0; i < 120; i++)
        {
            m_Guest.Step(0.1f);
            hasFlown |= !Treasures.DropItem.IsEmpty;
            hasWaited |= m_Guest.Client.Tip == StringTable.Instance.GetString("MiniGame_NoAnswer");
        }
        Assert.Equal((flies, answer is null), (hasFlown, hasWaited));
        Assert.False(Treasures.LotteryDraw.IsShow());
        // The points go only when the server grants the prize. A refusal or a missing reply leaves
        // all 20,000.
        Assert.Equal(answer == true ? 0u : 20_000u, m_Guest.Me.GetLotteryScore());
    }

    [Fact]
    public void A_card_counts_from_the_moment_that_he_is_told_to_pick_one()
    {
        SharedTable.HangUp();
        m_Guest.Me.SetLotteryScore(20_000);
        m_Guest.Scene.LogicUI.ShowLotteryDraw();
        m_Guest.Step(0.4f);
        m_Guest.Client.Player.Tap("Notice/0/OK");
        // Waits for the text instead of a fixed time, so that the tap falls right at the moment
        // when picking begins.
        m_Guest.Client.StepUntil(
            () => m_Guest.Client.Player.Texts("LotteryDraw/Cards").Contains("Pick a card!"),
            "the question"
        );
        var card = m_Guest.Client.Player.Find("Cards/Row/3");
        m_Guest.Client.Player.Tap("Cards/Row/3/Card");
        m_Guest.Step(1);
        // The picked card has grown by more than a tenth, which shows that the early tap was
        // accepted.
        Assert.True(card.Scale.X > 1.1f);
    }

    /// <summary>Otherwise the player would see what he has won before he has picked a packet.</summary>
    [Theory]
    [InlineData((byte)0, true)]
    [InlineData((byte)2, false)]
    [InlineData(null, false)]
    public void Medals_are_held_back_until_the_packet_has_landed_or_nothing_comes(byte? result, bool holds)
    {
        SharedTable.HangUp();
        m_Guest.Receive(LC_Cmd_LoadRoomLottery, new LC_Pkt_LoadRoomLottery { dwLotteryScore = 5000 });
        // Starts the claim, and from here on medals are held back. Result 0 keeps holding them
        // until the packet has landed, and 2 releases them. Without a reply they are still held
        // after 5 s, but no longer after 13 s.
        Lottery.TakeRoomLotteryReward();
        if (result is { } code)
            m_Guest.Receive(LC_Cmd_TakeRoomLotteryReward, new LC_Pkt_TakeRoomLotteryReward
            {
                byResult = code,
                byRewardSel = 3,
                RewardArray = [1, 2, 3, 88, 6, 18],
            });
        // Matches the packet: byRewardSel 3 counts from zero and picks 88 from the array. The
        // label shows hundredths, so 88 medals read 0.88.
        m_Guest.Receive(CMD_LC_ChangeRoleMedal, new LC_Cmd_ChangeRoleMedal { dwMedalNum = 88 });
        m_Guest.Step(5);
        Assert.Equal(holds || result is null, Lottery.IsInLotteryDrawAnim);
        Assert.Equal(holds || result is null ? "0.00" : "0.88", Medals());
        m_Guest.Step(8);
        Assert.Equal("0.88", Medals());
    }

    [Fact]
    public void A_newcomer_reads_the_last_lesson_when_his_packets_are_gone()
    {
        SharedTable.HangUp();
        var guide = TutorialManager.Instance;
        guide.Begin();
        // Finishes the lessons in the order of the enum and stops before Lottery, so that the
        // packets arrive during that lesson.
        for (var step = ETutorialStep.Begin; step < ETutorialStep.Lottery; step++)
        {
            // The lessons up to EnterRoom belong to the hall, the later ones to the table.
            guide.curScene = step <= ETutorialStep.EnterRoom ? ETutorialScene.Hall : ETutorialScene.Game;
            m_Guest.Step(0.05f);
            guide.Finish(step);
        }
        m_Guest.Receive(LC_Cmd_LoadRoomLottery, new LC_Pkt_LoadRoomLottery { dwLotteryScore = 5000 });
        m_Guest.Step(0.5f);
        m_Guest.Client.Player.Tap("Lottery/Button");
        m_Guest.Step(0.5f);
        Assert.False(IsShown("End/Guide"));
        // byResult keeps its default of 0, the code for a granted reward.
        m_Guest.Receive(
            LC_Cmd_TakeRoomLotteryReward,
            new LC_Pkt_TakeRoomLotteryReward { byRewardSel = 3, RewardArray = [1, 2, 3, 88, 6, 18] }
        );
        m_Guest.Step(3);
        // Compared as a pair, so that a failure shows both states: the last lesson must not appear
        // while the packet is still on the screen.
        Assert.Equal((true, false), (IsShown("LotteryDrawAnim/Card"), IsShown("End/Guide")));
        m_Guest.Step(7);
        Assert.Equal((false, true), (IsShown("LotteryDrawAnim/Card"), IsShown("End/Guide")));
    }

    /// <summary>
    /// The medals stand in the label called NickName. Single also fails the test if there is more
    /// than one text or none.
    /// </summary>
    private string Medals() => m_Guest.Client.Player.Texts("BulletLauncher0/NickName").Single();

    private bool IsShown(string path) => m_Guest.Client.Stage.Find(path) is not null;

    /// <summary>
    /// The replies and the end command in the tests must carry the same ChestOnlyID of 7. If no
    /// boxes are given, the array is empty, not null.
    /// </summary>
    private void OpenChest(bool isReset = false, params ChestOnceStates[] boxes) =>
        m_Guest.Receive(CMD_LC_ActionChest, new LC_Cmd_ActionChest
        {
            IsReset = isReset,
            ChestOnlyID = 7,
            ChestTypeID = 1,
            ChestSum = 1,
            EndSec = 60_000,
            ChestArray = boxes,
        });
}
