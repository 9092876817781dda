using System.Numerics;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Access to the current fish scene, if there is one. Commands use server seats, numbered by the hall from 0 to 3. The
/// scene uses client seats, numbered as the player sees them: he always sits at the bottom of his screen, so for a
/// player at server seat 2 or 3 the table is turned upside down.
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

    /// <summary>Network delay in seconds that is assumed for every command.</summary>
    public static float NetDelayTime => 0.01f;

    /// <summary>
    /// Seconds since the hall sent a command, including the time that it waited for the room to load.
    /// </summary>
    public static float AgeOf(NetCmdPack pack) => Utility.TickSpan(pack.tick) + NetDelayTime;

    public static bool Inversion
    {
        get => Table.IsTurned;
        set
        {
            if (Instance is null)
                return;

            FishMgr!.Inversion = value;
            Table.IsTurned = value;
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

    /// <summary>The rapid-fire multiple of each client seat; 1 for a seat without rapid fire.</summary>
    public static byte[] LauncherCrazyRate => Lasting.CrazyRate;

    /// <summary>True while the player presses a window's widget. The cannon must not fire then.</summary>
    public static bool ms_HandleClickEvent
    {
        get => Lasting.IsPressOnWindow;
        set => Lasting.IsPressOnWindow = value;
    }

    private static Kept Lasting => RunningClient.Current.Get<Kept>();

    private static RoleTable Table => PlayerRole.Instance.TableManager;

    /// <summary>
    /// Shows a copy of the layout that belongs to a class, among the open windows. Null if there is no such layout.
    /// </summary>
    public static Node? AddPanel(Type type)
    {
        var layout = ResManager.Instance.LoadLayout(type);
        return layout?.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
    }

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

    /// <summary>
    /// Asks the hall for the whole table again. Does nothing while the room is loading, since no command has been read
    /// yet.
    /// </summary>
    public static void RefreshScene()
    {
        if (SceneLogic is { InitCompletion: true } scene)
            scene.RefreshScene(true);
    }

    /// <summary>
    /// Converts a server seat to a client seat. The same conversion also works in the other direction.
    /// </summary>
    public static byte ServerToClientSeat(byte seat) => Table.Turn(seat);

    public static byte ClientToServerSeat(byte seat) => ServerToClientSeat(seat);

    public static short AngleInversion(short angle) => Inversion ? (short)-angle : angle;

    /// <summary>Splits a bullet's ID into the shooter's client seat and the bullet's number at that seat.</summary>
    public static void BuuletIDToSeat(ushort bulletId, out byte clientSeat, out byte id)
    {
        clientSeat = ServerToClientSeat((byte)(bulletId >> 8));
        id = (byte)bulletId;
    }

    /// <summary>
    /// Splits a cannon's byte: the lower seven bits are its kind, the highest one is set if its player may use it.
    /// </summary>
    public static void CheckLauncherValid(byte serverLauncherType, out byte clientLauncherType, out bool valid)
    {
        clientLauncherType = (byte)(serverLauncherType & 0x7F);
        valid = (serverLauncherType & 0x80) != 0;
    }

    /// <summary>
    /// Position of a cannon's muzzle when it points straight ahead, in window units from the lower left corner of the
    /// screen. Every seat except the first one gets the position of the second.
    /// </summary>
    public static Vector2 GetLauncherScrStartPos(byte clientSeat)
    {
        var seat = (byte)(clientSeat == 0 ? 0 : 1);
        SeatPlaces.GetBulletPosAndDir(seat, angle: 0, out _, out var muzzle);
        return Lens.ToCorner(Lens.ToScreen(muzzle));
    }

    public static Vector2 GetLauncherViewStartPos(byte clientSeat) =>
        GetLauncherScrStartPos(clientSeat) / new Vector2(Stage.Width, Stage.Height);

    /// <summary>Adds up the gold of a catch. Rapid fire never multiplies it.</summary>
    public static void ComputeGoldNum(CatchedData cd)
    {
        cd.GoldNum = 0;
        cd.byCrazyMultiple = 1;
        foreach (var fish in cd.FishList)
            cd.GoldNum += cd.GoldOf(fish.FishType);
    }

    /// <summary>State that also exists while no scene is open.</summary>
    private sealed class Kept
    {
        public readonly byte[] CrazyRate = [1, 1, 1, 1];
        public SceneRuntime? Scene;
        public bool IsPressOnWindow;
    }
}
