using System.Numerics;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// The running fish scene, while there is one. The server deals seats 0 to 3; the player always sits at the bottom, so from the far side the table is turned
/// upside down. Everything in the scene counts by client seat, every command by server seat.
/// </summary>
public sealed class SceneRuntime
{
    private readonly SceneLogic m_Scene;
    private byte m_BackgroundIndex;

    private SceneRuntime(SceneLogic scene) => m_Scene = scene;

    public static SceneRuntime? Instance
    {
        get => Lasting.Scene;
        private set => Lasting.Scene = value;
    }

    public static SceneLogic? SceneLogic => Instance?.m_Scene;

    public static SceneLogicUI? LogicUI => SceneLogic?.LogicUI;

    public static ScenePlayerMgr? PlayerMgr => SceneLogic?.PlayerMgr;

    public static SceneFishMgr? FishMgr => SceneLogic?.FishMgr;

    public static SceneBulletMgr? BulletMgr => SceneLogic?.BulletMgr;

    public static SceneEffectMgr? EffectMgr => SceneLogic?.EffectMgr;

    public static LauncherEffectMgr? LauncherEftMgr => SceneLogic?.LauncherEftMgr;

    public static byte MyClientSeat => PlayerMgr?.MyClientSeat ?? 0;

    public static int FishNum => FishMgr?.FishNum ?? 0;

    /// <summary>Seconds that every shot and fish of the server is older than its command.</summary>
    public static float NetDelayTime => 0.01f;

    /// <summary>Seconds since the server sent a command: it may have waited until the room stood.</summary>
    public static float AgeOf(NetCmdPack pack) => Utility.TickSpan(pack.tick) + NetDelayTime;

    public static bool Inversion
    {
        get => Table.IsTurned;
        set
        {
            if (Instance is not null)
                Table.IsTurned = FishMgr!.Inversion = value;
        }
    }

    public static byte BackgroundIndex
    {
        get => Instance?.m_BackgroundIndex ?? 0;
        set
        {
            if (Instance is not null)
                Instance.m_BackgroundIndex = value;
        }
    }

    /// <summary>The multiple of each seat's rapid fire, by client seat; 1 for none.</summary>
    public static byte[] LauncherCrazyRate => Lasting.CrazyRate;

    /// <summary>A press on a window's widget is under way: the cannon must not take it for a shot.</summary>
    public static bool ms_HandleClickEvent
    {
        get => Lasting.IsPressOnWindow;
        set => Lasting.IsPressOnWindow = value;
    }

    private static Kept Lasting => RunningClient.Current.Get<Kept>();

    private static RoleTable Table => PlayerRole.Instance.TableManager;

    public static void Init(SceneLogic logic)
    {
        Instance = new(logic);
        GlobalLogon.Instance.SeatedAnew = logic.ChangeTable;
    }

    public static void Shutdown()
    {
        LauncherCrazyRate.AsSpan().Fill(1);
        Table.IsTurned = false;
        GlobalLogon.Instance.SeatedAnew = null;
        Instance = null;
    }

    /// <summary>Asks the server for the state of the table again. While the room still loads, nothing has been read of it yet.</summary>
    public static void RefreshScene()
    {
        if (SceneLogic is { InitCompletion: true } scene)
            scene.RefreshScene(true);
    }

    /// <summary>Its own inverse.</summary>
    public static byte ServerToClientSeat(byte seat) => Table.Turn(seat);

    public static byte ClientToServerSeat(byte seat) => ServerToClientSeat(seat);

    public static short AngleInversion(short angle) => Inversion ? (short)-angle : angle;

    /// <param name="id">The shooter's number of the bullet.</param>
    public static void BuuletIDToSeat(ushort bulletId, out byte clientSeat, out byte id) =>
        (clientSeat, id) = (ServerToClientSeat((byte)(bulletId >> 8)), (byte)bulletId);

    /// <summary>A cannon's kind in seven bits, and whether its player may use it in the eighth.</summary>
    public static void CheckLauncherValid(byte serverLauncherType, out byte clientLauncherType, out bool valid) =>
        (clientLauncherType, valid) = ((byte)(serverLauncherType & 0x7F), (serverLauncherType & 0x80) != 0);

    /// <summary>Where a cannon's muzzle is when it points straight ahead. Pixels from the bottom left; all seats but the first are judged as the second.</summary>
    public static Vector2 GetLauncherScrStartPos(byte clientSeat)
    {
        SeatPlaces.GetBulletPosAndDir((byte)(clientSeat == 0 ? 0 : 1), 0, out _, out var muzzle);
        return Lens.ToPixels(Lens.ToScreen(muzzle));
    }

    public static Vector2 GetLauncherViewStartPos(byte clientSeat) => GetLauncherScrStartPos(clientSeat) / new Vector2(Stage.Width, Stage.Height);

    /// <summary>Adds up what a catch brings. It is never multiplied by rapid fire.</summary>
    public static void ComputeGoldNum(CatchedData cd)
    {
        (cd.GoldNum, cd.byCrazyMultiple) = (0, 1);
        foreach (var fish in cd.FishList)
            cd.GoldNum += cd.GoldOf(fish.FishType);
    }

    /// <summary>What outlives a scene.</summary>
    private sealed class Kept
    {
        public readonly byte[] CrazyRate = [1, 1, 1, 1];
        public SceneRuntime? Scene;
        public bool IsPressOnWindow;
    }
}
