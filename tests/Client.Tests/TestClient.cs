using Dorvane.Client.App;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests;

/// <summary>
/// A running client without a window, with the assets of the build. Its clock only moves with its frames.
/// </summary>
public sealed class TestClient : IDisposable
{
    /// <summary>The folder with the results of the build.</summary>
    public static readonly string Artifacts = FindArtifacts();

    /// <summary>The assets that the build has baked.</summary>
    public static readonly IAssets Assets = new FolderAssets(Path.Combine(Artifacts, "baked"));

    private readonly RunningClient m_Client;

    /// <param name="prepare">Runs before the services of the client start.</param>
    public TestClient(Action? prepare = null, string language = "English")
    {
        Host = new()
        {
            Assets = Assets,
            Device = new HeadlessDevice { Language = language },
        };
        m_Client = new(Host);
        // No server listens on this port. On the usual one, the client could get ranks from a hall that runs on this
        // machine: another test's, or a player's.
        FTPClient.Instance.RunFtpPort = 1;
        LogicFlowManager.Instance.ms_LogicMapping[0] = new(ResType.MAX, () => new NoUpdate(), () => new NoUpdate());
        prepare?.Invoke();
        Stage.World.Add(new SceneMain());
    }

    public HeadlessHost Host { get; }

    public Stage Stage => m_Client.Stage;

    /// <summary>Does and sees what a player would.</summary>
    public TestStage Player => field ??= new(Stage);

    /// <summary>Text of the current toast, or null if there is none.</summary>
    public string? Tip =>
        Stage
            .Windows.All<Label>()
            .FirstOrDefault(label => label.Node.Visible && label.Node.Path.Contains("SystemTips_Dlg"))
            ?.Text;

    public void Step(int frames = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++)
        {
            Host.Time.Step(TimeSpan.FromSeconds(seconds));
            Stage.Step(seconds);
        }
    }

    /// <summary>Makes this client the current one, for tests with several clients.</summary>
    public void Enter() => m_Client.Enter();

    /// <summary>Runs the client from its start to the log-on screen, the first one that a player can use.</summary>
    public TestClient ToLogOn()
    {
        StepUntil(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON, "the log-on screen");
        // Waits for the fish paths, which another thread reads: a test gets to its first fish sooner than any player.
        Assert.True(
            SpinWait.SpinUntil(
                static () => PathManager.Instance.IsInitOK || PathManager.Instance.HasFailed,
                TimeSpan.FromSeconds(20)
            )
        );
        return this;
    }

    /// <summary>Runs frames until the condition is true. Fails after a minute of game time.</summary>
    public void StepUntil(Func<bool> condition, string what)
    {
        for (var i = 0; i < 3000 && !condition(); i++)
            Step();
        // Gives other threads time to finish their work, with the game's clock stopped: a minute of game time takes
        // only moments of real time.
        for (var i = 0; i < 5000 && !condition(); i++)
        {
            Thread.Sleep(1);
            Step(seconds: 0);
        }
        Assert.True(
            condition(),
            $"It did not happen in a minute: {what}. The log ends so:\n{string.Join('\n', Host.Lines.TakeLast(12))}"
        );
    }

    public void Dispose()
    {
        m_Client.Dispose();
        (Host.Device as IDisposable)?.Dispose();
    }

    /// <summary>Replaces the search for updates: the test has no servers to ask.</summary>
    private sealed class NoUpdate : ILogic, ILogicUI
    {
        public bool Init(ILogicUI logicUI, object? obj) => true;

        public bool Init(ILogic logic, object? obj) => true;

        public void Update(float delta) => LogicManager.Instance.Forward(null);

        public void Shutdown() { }
    }

    private static string FindArtifacts()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "baked")))
            folder = folder.Parent
                ?? throw new DirectoryNotFoundException("The assets are not baked: build the solution first.");
        return folder.FullName;
    }
}
