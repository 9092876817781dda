using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.Player;

namespace Dorvane.Client.Tests;

/// <summary>
/// A client whose player sits at a fish table, with a test that plays the hall. If a test has several,
/// <see cref="Receive{T}"/>, <see cref="Meet"/> and <see cref="Step"/> first make their own client the current one.
/// </summary>
internal sealed class SeatedPlayer : IDisposable
{
    private readonly TestRole m_Role;

    /// <param name="seat">The seat as the server counts it.</param>
    /// <param name="isSeated">False to return while the room is still loading.</param>
    public SeatedPlayer(byte seat = 0, uint gold = 10_000, bool isSeated = true)
    {
        Seat = seat;
        m_Role = new(new() { dwUserID = UserOf(seat), NickName = "Guest of " + seat, dwGlobeNum = gold });
        Me.GetRateValue().Value[0] = 0xFF;
        // Requests the bag now. Otherwise the room would do it, and tests would find that command among theirs.
        PlayerRole.Instance.ItemManager.GetAllItemMap();
        m_Role.Sent<CL_Cmd_GetUserItem>();
        LogicManager.Instance.Forward(new JoinRoomData(0, seat, 0x80, 0, 0, 0));
        LogicManager.Instance.LogicAction = LogicManager.Action.ACTION_TOSCENE;
        Client.StepUntil(
            () => SceneRuntime.SceneLogic is { } scene && (scene.InitCompletion || !isSeated),
            "the room opens"
        );
        // Otherwise the time before this would count as silence, and the connection end in the middle of a test.
        m_Role.KeepLink();
    }

    public byte Seat { get; }

    public TestClient Client => m_Role.Client;

    public SceneLogic Scene => SceneRuntime.SceneLogic!;

    public RoleMe Me => m_Role.Me;

    public string? Tip => m_Role.Tip;

    public static uint UserOf(byte seat) => 100u + seat;

    public void Enter() => Client.Enter();

    /// <summary>
    /// Passes a received command to the scene, and to the player's state if the scene doesn't handle it.
    /// </summary>
    /// <param name="ageMs">How long ago the command arrived.</param>
    /// <returns>True if the scene has handled it.</returns>
    public bool Receive<T>(NetCmdType id, T cmd, uint ageMs = 0)
        where T : NetCmdBase
    {
        Enter();
        cmd.SetCmdType(id);
        var pack = new NetCmdPack { cmd = cmd, tick = unchecked(Utility.GetTickCount() - ageMs) };
        var isTaken = NetServices.Instance.CmdHandler!.Handle(pack);
        if (!isTaken)
            NetServices.Instance.FinalHandler!.Handle(pack);
        return isTaken;
    }

    /// <summary>Sends several commands at once, over the real connection.</summary>
    public void Say(params IEnumerable<byte[]> frames) => m_Role.Say(frames);

    /// <summary>Another player sits down.</summary>
    public void Meet(byte seat, uint gold = 10_000)
    {
        Receive(NetCmdType.CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo
        {
            UserInfo = new() { SeatID = seat, dwUserID = UserOf(seat), dwGlobeNum = gold },
        });
        Receive(NetCmdType.CMD_PLAYER_JOIN, new NetCmdPlayerJoin
        {
            Seat = seat,
            LauncherType = 0x80,
            PlayerInfo = new() { ID = UserOf(seat), GoldNum = (int)gold },
        });
    }

    public T Sent<T>()
        where T : NetCmdBase => m_Role.Sent<T>();

    public void Step(float seconds)
    {
        Enter();
        Client.Player.Step(seconds);
    }

    public void Dispose()
    {
        Enter();
        m_Role.Dispose();
    }
}
