/*
 * Registers samples of chests, packages, the skill catch display, the lottery and red packets.
 * Each scene calls Sit, which gives the player a seat and a fresh SceneRuntime, then plays
 * messages or calls that the game would get, and lets time run up to the moment worth a picture.
 * Run updates just the objects it is given, while Step and TestStage.Step advance the stage.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Treasures : Sample
{
    private const uint Points = 640_000;

    public Treasures()
    {
        // The same chest scene serves two pictures, which differ in how long it runs: 0.53 seconds
        // catches the opening, 2.2 a later moment.
        Scene("Chest", () => OpenChest(2.2f));
        Scene("ChestOpens", () => OpenChest(0.53f));
        Scene("Packages", ShowPackages);
        Scene("Wonderful", ShowWonderful);
        Scene("LotteryNotice", () =>
        {
            Sit();
            new SceneLotteryDraw().OpenUI(OpenUIStyle.None);
        });
        // The run of 0.4 seconds ends long before the reward message, which comes at 8.6. The run
        // of 9.4 goes on for about 0.7 seconds after it.
        Scene("LotteryCards", () => PlayCards(0.4f));
        Scene("LotteryPrize", () => PlayCards(9.4f));
        Scene("RedPackets", () => DrawPacket(1));
        Scene("RedPacketOpen", () => DrawPacket(3.9f));
        Prepare<SceneLotteryDraw>(_ => Sit());
        // Sit has to run before the window opens, so it is in Prepare. The tap needs the open
        // window, so it is in Fill.
        Fill<SceneLotteryDraw>(static _ => Tap("Notice/0/Close", 0));
        Prepare<SceneHongBao>(_ =>
        {
            Sit();
            Hear(LC_Cmd_LoadRoomLottery, new LC_Pkt_LoadRoomLottery { dwLotteryScore = 2000 });
        });
    }

    /// <summary>Seats a player at a table. He has caught enough for the lottery.</summary>
    private static void Sit()
    {
        Play();
        SceneObjMgr.Instance.SwapBackgroundImage(0);
        PlayerRole.Instance.RoleMe.SetLotteryScore(Points);
        PlayerRole.Instance.RoleMe.SetSeat(0);
        SceneRuntime.Init(new());
    }

    private static void OpenChest(float afterSecond)
    {
        Sit();
        var chests = new SceneChestMgr();
        chests.Init();
        // The listener is added before the message below, since an event that is raised earlier
        // would not reach it.
        News.Instance.Hear<tagChestActionEvent>(chests.ShowChestWindow);
        Hear(CMD_LC_ActionChest, new LC_Cmd_ActionChest
        {
            IsReset = true,
            ChestOnlyID = 1,
            ChestTypeID = 1,
            ChestSum = 2,
            OpenSum = 1,
            EndSec = 41_000,
            ChestArray = [new() { Index = 2, RewardID = 3, RewardOnlyID = 2 }],
        });
        chests.OnOpenBox(false, 1, 4, 2, true);
        Run(chests.Update, afterSecond);
    }

    private static void ShowPackages()
    {
        Sit();
        // The paths may still be loading, and the launch below reads the first path of the first
        // group.
        SpinWait.SpinUntil(static () => PathManager.Instance.IsInitOK);
        var fish = SceneRuntime.FishMgr!;
        var packages = new SceneChestMgr();
        packages.Init();
        var view = new FishView(fish, RunningClient.Current.Stage.World, FishResManager.Instance.GetFishObj);
        fish.LaunchFish(new() { PathID = PathManager.Instance.File.Groups[0].PathList[0], StartID = 1 }, 5);
        // The count goes up before it is used, so the first fish is number 1. Even numbers get
        // type 1. Odd ones get 11 + number % 5: fish 1, 3, 5, 7 and 9 get 12, 14, 11, 13 and 15.
        byte package = 0;
        foreach (var carrier in fish.FishList)
        {
            package++;
            carrier.PackageType = (byte)(package % 2 == 0 ? 1 : 11 + package % 5);
        }
        // The fish move first, so that the view and the packages work with the fish of the same
        // step.
        Run(
            delta =>
            {
                fish.Update(delta);
                view.Update(delta);
                packages.Update(delta);
            },
            0.2f
        );
    }

    private static void ShowWonderful()
    {
        Sit();
        var glitter = new Glitter(PanleLayer.Normal);
        glitter.Init();
        var wonderful = new SceneWonderful(glitter);
        wonderful.ShowWonderfulUI(new()
        {
            ClientSeat = SceneRuntime.MyClientSeat,
            CatchType = CatchedType.CATCHED_SKILL,
            GoldNum = 286_500,
        });
        Run(
            delta =>
            {
                wonderful.Update(delta);
                glitter.Update(delta);
            },
            2.35f
        );
    }

    private static void PlayCards(float seconds)
    {
        Sit();
        var lottery = new SceneLotteryDraw();
        lottery.OpenUI(OpenUIStyle.None);
        // The cards come after the notice that OpenUI shows, so its OK button is tapped first.
        Tap("Notice/0/OK", 0);
        News.Instance.Hear<tagLotteryResultEvent>(lottery.ShowCardChoose);
        var stage = new TestStage(RunningClient.Current.Stage);
        // Adding 0.1 again and again doesn't give exactly 8.6, so the test below allows half a
        // step to either side. That is wide enough to meet one step and too narrow for its
        // neighbours at 8.5 and 8.7, so the reward comes once.
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            stage.Step(0.1f);
            // The time is up, and the game has just picked the first card for the player.
            if (MathF.Abs(time - 8.6f) < 0.05f)
                Hear(CMD_LC_GetLotteryReward, new LC_Cmd_GetLotteryReward
                {
                    LotteryID = 2,
                    RewardID = 1424,
                    Result = true,
                });
        }
    }

    private static void DrawPacket(float seconds)
    {
        Sit();
        new SceneLotteryDrawAnim().ShowLottertDraw(new() { byRewardSel = 4, RewardArray = [1, 2, 3, 6, 88, 18] });
        Step(seconds);
    }

    /// <summary>
    /// Steps are 0.02 seconds long, and a time between two steps is rounded up: 0.53 seconds take
    /// 27 steps, which make 0.54.
    /// </summary>
    private static void Run(Action<float> update, float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
            update(0.02f);
    }
}
