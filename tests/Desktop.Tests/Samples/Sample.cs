using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Headless;

namespace Dorvane.Desktop.Tests.Samples;

/// <summary>
/// Sample data with which a feature's windows are drawn: long names and large numbers, as real players have them. Each
/// feature has its own subclass, which is found automatically.
/// </summary>
public abstract class Sample
{
    private static readonly Sample[] m_All =
    [
        .. typeof(Sample)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Sample)))
            .Select(type => (Sample)Activator.CreateInstance(type)!),
    ];

    private readonly Dictionary<string, Action> m_Scenes = [];
    private readonly List<Action<BaseWnd>> m_Prepared = [];
    private readonly List<Action<BaseWnd>> m_Filled = [];

    /// <summary>
    /// Whole screens, and windows that are drawn in several states. The key is the name of the picture.
    /// </summary>
    public static IReadOnlyDictionary<string, Action> Scenes { get; } =
        m_All.SelectMany(sample => sample.m_Scenes).ToDictionary();

    /// <summary>Opens a window with the sample data of its feature.</summary>
    public static void Open(Type type)
    {
        var window = (BaseWnd)Activator.CreateInstance(type)!;
        foreach (var prepare in m_All.SelectMany(sample => sample.m_Prepared))
            prepare(window);
        window.OpenUI(OpenUIStyle.None);
        foreach (var fill in m_All.SelectMany(sample => sample.m_Filled))
            fill(window);
    }

    protected void Scene(string name, Action show) => m_Scenes.Add(name, show);

    /// <summary>
    /// Registers code that runs before a window opens, and prepares the data that the window will request.
    /// </summary>
    protected void Prepare<T>(Action<T> prepare)
        where T : BaseWnd => m_Prepared.Add(Only(prepare));

    /// <summary>
    /// Registers code that runs as soon as a window is open, and passes the window what it would get from other classes
    /// or the hall.
    /// </summary>
    protected void Fill<T>(Action<T> fill)
        where T : BaseWnd => m_Filled.Add(Only(fill));

    /// <summary>Closes the log-on screen, and makes this the player who is logged on.</summary>
    protected static void Play(tagRoleInfo player)
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        PlayerRole.Instance.RoleMe.SetRoleInfo(player);
    }

    /// <summary>Logs on an experienced player, and shows only the background.</summary>
    protected static void Play()
    {
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_HALL, null);
        Play(new()
        {
            NickName = "深海里的猎人",
            wLevel = 28,
            dwExp = 19_000,
            GameID = 100286,
            dwFaceID = 1,
            VipLevel = 5,
            dwGlobeNum = 1_286_500_000,
            dwCurrencyNum = 3020,
        });
    }

    /// <summary>Passes a command to the client's state, as if the hall had sent it.</summary>
    protected static void Hear<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        PlayerRole.Instance.m_NetMsgHandle.Handle(new() { cmd = cmd, tick = Utility.GetTickCount() });
    }

    protected static void Step(float seconds) => new TestStage(RunningClient.Current.Stage).Step(seconds);

    /// <summary>Presses a button, and then waits until the animations of what it has opened are over.</summary>
    protected static void Tap(string path, float rest = 0.5f)
    {
        new TestStage(RunningClient.Current.Stage).Tap(path);
        Step(rest);
    }

    private static Action<BaseWnd> Only<T>(Action<T> action)
        where T : BaseWnd =>
        window =>
        {
            if (window is T mine)
                action(mine);
        };
}
