using Dorvane.Client.App;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests;

/// <summary>A running client without a window, on a clock that only moves with its frames. It plays with the assets of the build.</summary>
public sealed class TestClient : IDisposable
{
    /// <summary>Where the build puts all it makes.</summary>
    public static readonly string Artifacts = FindArtifacts();

    /// <summary>Those of the build.</summary>
    public static readonly IAssets Assets = new FolderAssets(Path.Combine(Artifacts, "baked"));

    private readonly RunningClient m_Client;

    /// <summary>Prepare runs before the client's services start.</summary>
    public TestClient(Action? prepare = null, string language = "English")
    {
        Host = new() { Assets = Assets, Device = new HeadlessDevice { Language = language } };
        m_Client = new(Host);
        // Nobody serves there: a hall that is open on this machine, another test's or a player's, must not tell this one its ranks.
        FTPClient.Instance.RunFtpPort = 1;
        LogicFlowManager.Instance.ms_LogicMapping[0] = new(ResType.MAX, () => new NoUpdate(), () => new NoUpdate());
        prepare?.Invoke();
        Stage.World.Add(new SceneMain());
    }

    public HeadlessHost Host { get; }

    public Stage Stage => m_Client.Stage;

    /// <summary>The player's eyes and fingers.</summary>
    public TestStage Player => field ??= new(Stage);

    /// <summary>The text that shows for a moment, if one does.</summary>
    public string? Tip => Stage.Windows.All<Label>().FirstOrDefault(label => label.Node.Visible && label.Node.Path.Contains("SystemTips_Dlg"))?.Text;

    public void Step(int frames = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++)
        {
            Host.Time.Step(TimeSpan.FromSeconds(seconds));
            Stage.Step(seconds);
        }
    }

    /// <summary>Of several clients in one test, this one plays now.</summary>
    public void Enter() => m_Client.Enter();

    /// <summary>From the start to the first screen that a player can use.</summary>
    public TestClient ToLogOn()
    {
        StepUntil(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON, "the log-on screen");
        // Another thread reads the fishes' paths, and a test is at its first fish sooner than any player.
        Assert.True(SpinWait.SpinUntil(static () => PathManager.Instance.IsInitOK || PathManager.Instance.HasFailed, TimeSpan.FromSeconds(20)));
        return this;
    }

    /// <summary>Plays on until something is so; fails after a minute of game time.</summary>
    public void StepUntil(Func<bool> condition, string what)
    {
        for (var i = 0; i < 3000 && !condition(); i++)
            Step();
        // What other threads do takes real time, of which a minute of the game needs little.
        for (var i = 0; i < 5000 && !condition(); i++)
        {
            Thread.Sleep(1);
            Step(seconds: 0);
        }
        Assert.True(condition(), $"It did not happen in a minute: {what}. The log ends so:\n{string.Join('\n', Host.Lines.TakeLast(12))}");
    }

    public void Dispose()
    {
        m_Client.Dispose();
        (Host.Device as IDisposable)?.Dispose();
    }

    /// <summary>There are no servers to ask for a newer version.</summary>
    private sealed class NoUpdate : ILogic, ILogicUI
    {
        public bool Init(ILogicUI logicUI, object? obj) => true;

        public bool Init(ILogic logic, object? obj) => true;

        public void Update(float delta) => LogicManager.Instance.Forward(null);

        public void Shutdown()
        {
        }
    }

    private static string FindArtifacts()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "baked")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The assets are not baked: build the solution first.");
        return folder.FullName;
    }
}
