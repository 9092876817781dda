using System.Diagnostics;
using Dorvane.Client.App;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Desktop;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Bench;

/// <summary>
/// A client at a fish table with four players. There is no hall: the measurement sends the client its commands with
/// Tell.
/// </summary>
internal sealed class FullTable : IDisposable
{
    public const float Frame = 1 / 60f;

    private readonly HeadlessHost m_Host = new() { Assets = new FolderAssets(AssetFolder.Find()) };
    private readonly RunningClient m_Client;
    private ushort m_NextFish = 1;

    /// <param name="opening">Called after each frame from the moment in which the player enters the room until he can
    /// play.</param>
    public FullTable(Action<Stage>? opening = null)
    {
        m_Client = new(m_Host);
        ResManager.Instance.DisableUpdate = true;
        Stage.World.Add(new SceneMain());
        while (LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_LOGON)
            Step();
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 1, dwGlobeNum = 1_000_000_000 });

        var start = Stopwatch.GetTimestamp();
        LogicManager.Instance.Forward(new JoinRoomData(0, 0, 0x80, 0, 0, 0));
        LogicManager.Instance.LogicAction = LogicManager.Action.ACTION_TOSCENE;
        while (SceneRuntime.SceneLogic is not { InitCompletion: true })
        {
            Step();
            opening?.Invoke(Stage);
        }
        OpeningSeconds = Stopwatch.GetElapsedTime(start).TotalSeconds;

        for (byte seat = 1; seat < 4; seat++)
        {
            Tell(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo
            {
                UserInfo = new() { SeatID = seat, dwUserID = seat + 1u, dwGlobeNum = 1_000_000_000 },
            });
            Tell(CMD_PLAYER_JOIN, new NetCmdPlayerJoin
            {
                Seat = seat,
                LauncherType = 0x80,
                PlayerInfo = new() { ID = seat + 1u },
            });
        }
    }

    public Stage Stage => m_Client.Stage;

    public SceneLogic Scene => SceneRuntime.SceneLogic!;

    public double OpeningSeconds { get; }

    public void Step()
    {
        m_Host.Time.Step(TimeSpan.FromSeconds(Frame));
        Stage.Step(Frame);
    }

    /// <summary>
    /// Launches fish until there are at least <paramref name="fish"/>, and slows all of them down so that none leaves.
    /// Then fires <paramref name="bulletsOfEach"/> bullets from each of the four cannons.
    /// </summary>
    public void Fill(int fish, int bulletsOfEach)
    {
        var paths = PathManager.Instance.File;
        while (Scene.FishMgr.FishNum < fish)
        {
            var group = (ushort)(m_NextFish % 60);
            Scene.FishMgr.LaunchFish(
                new() { GroupID = group, PathID = paths.Groups[group].PathList[0], StartID = m_NextFish },
                1.5f
            );
            m_NextFish += 40;
        }
        foreach (var swimming in Scene.FishMgr.FishList)
            swimming.Controller.TimeController.OrignalSpeed = 0.1f;
        for (var shot = 0; shot < bulletsOfEach * 4; shot++)
            Tell(CMD_BULLET, new NetCmdBullet
            {
                // The high byte is the seat.
                BulletID = (ushort)(((shot % 4) << 8) | (shot / 4)),
                Degree = (short)(shot * 200 - 12_000),
                ReboundCount = 250,
                byCrazyMultiple = 1,
            });
    }

    public void Tell<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        var pack = new NetCmdPack { cmd = cmd, tick = Utility.GetTickCount() };
        if (!Scene.Handle(pack))
            PlayerRole.Instance.m_NetMsgHandle.Handle(pack);
    }

    public void Dispose()
    {
        m_Client.Dispose();
        ((HeadlessDevice)m_Host.Device).Dispose();
    }
}
