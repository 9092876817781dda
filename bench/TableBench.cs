using System.Diagnostics;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Desktop;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Bench;

/// <summary>A fish table as full as it gets, with all that it shows but without drawing it.</summary>
public static class TableBench
{
    private const int Fish = 300, BulletsOfEach = 30, Coins = 500, Steps = 40;
    private const float Frame = 1 / 60f;

    public static string Step()
    {
        var host = new HeadlessHost { Assets = new FolderAssets(AssetFolder.Find()) };
        using var client = new RunningClient(host);
        ResManager.Instance.DisableUpdate = true;
        client.Stage.World.Add(new SceneMain());
        Until(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON);
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 1, dwGlobeNum = 1_000_000_000 });
        LogicManager.Instance.Forward(new JoinRoomData(0, 0, 0x80, 0, 0, 0));
        LogicManager.Instance.LogicAction = LogicManager.Action.ACTION_TOSCENE;
        Until(() => SceneRuntime.SceneLogic is { InitCompletion: true });

        var (scene, times, allocated) = (SceneRuntime.SceneLogic!, new double[Steps], 0L);
        for (byte seat = 1; seat < 4; seat++)
        {
            Tell(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo { UserInfo = new() { SeatID = seat, dwUserID = seat + 1u, dwGlobeNum = 1_000_000_000 } });
            Tell(CMD_PLAYER_JOIN, new NetCmdPlayerJoin { Seat = seat, LauncherType = 0x80, PlayerInfo = new() { ID = seat + 1u } });
        }

        // The first times make what the last uses again. It ends before the coins arrive: new sums are new texts.
        ushort id = 1;
        for (var time = 0; time < 3; time++)
        {
            Fill(scene, ref id);
            for (var i = 0; i < 12; i++)
                scene.Update(Frame);
            allocated = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Steps; i++)
            {
                var start = Stopwatch.GetTimestamp();
                scene.Update(Frame);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
            for (var i = 0; i < 200 && time < 2; i++)
                scene.Update(Frame);
        }
        Array.Sort(times);
        return $"{times[Steps / 2]:0.000} ms for {scene.FishMgr.FishNum} fish, {scene.BulletMgr.Bullets.Count()} bullets and {Coins} coins (at most 1), {allocated} bytes allocated (none)";

        void Until(Func<bool> isSo)
        {
            while (!isSo())
            {
                host.Time.Step(TimeSpan.FromSeconds(Frame));
                client.Stage.Step(Frame);
            }
        }
    }

    private static void Fill(SceneLogic scene, ref ushort id)
    {
        var paths = PathManager.Instance.File;
        while (scene.FishMgr.FishNum < Fish)
        {
            scene.FishMgr.LaunchFish(new() { GroupID = (ushort)(id % 60), PathID = paths.Groups[id % 60].PathList[0], StartID = id }, 1.5f);
            id += 40;
        }

        // Nobody may leave meanwhile.
        foreach (var fish in scene.FishMgr.FishList)
            fish.Controller.TimeController.OrignalSpeed = 0.1f;
        for (var shot = 0; shot < BulletsOfEach * 4; shot++)
            Tell(CMD_BULLET, new NetCmdBullet { BulletID = (ushort)(shot % 4 << 8 | shot / 4), Degree = (short)(shot * 200 - 12_000), ReboundCount = 250, byCrazyMultiple = 1 });

        // As many die as it takes to fill the air with gold.
        var (caught, coins) = (new List<NetFishCatched>(), 0);
        foreach (var fish in scene.FishMgr.FishList)
        {
            coins += Math.Max(1, (int)FishSetting.Instance.FishDataList[fish.FishType].goldnum);
            caught.Add(new() { CatchEvent = 1, FishID = fish.FishID });
            if (coins >= Coins)
                break;
        }
        Tell(CMD_CATCHED, new NetCmdCatched { BulletID = 0, Fishs = [.. caught] });
    }

    private static void Tell<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        var pack = new NetCmdPack { cmd = cmd, tick = Utility.GetTickCount() };
        if (!SceneRuntime.SceneLogic!.Handle(pack))
            PlayerRole.Instance.m_NetMsgHandle.Handle(pack);
    }
}
