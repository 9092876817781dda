using System.Diagnostics;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Widgets;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.Client.Tests.Resources;

/// <summary>A client that starts in real time and updates itself from a real download server.</summary>
internal sealed class UpdatePlayer : IDisposable
{
    private readonly RunningClient m_Client;

    /// <param name="files">Files that are in the client's data folder before the start.</param>
    public UpdatePlayer(DownloadServer server, params (string Name, byte[] Content)[] files)
    {
        Host.Assets = TestClient.Assets;
        m_Client = new(Host);
        Directory.CreateDirectory(Path.Combine(Host.Device.DataFolder, "data"));
        foreach (var (name, content) in files)
            File.WriteAllBytes(PathOf(name), content);
        ServerSetting.Instance.RunFtpPort = server.Port;
        m_Client.Stage.World.Add(new SceneMain());
        Player = new(m_Client.Stage);
    }

    public NetHost Host { get; } = new();

    public TestStage Player { get; }

    /// <summary>All visible texts: the line at the progress bar, and those of an open message box.</summary>
    public string Screen =>
        string.Join(
            '\n',
            m_Client.Stage.Windows.All<Label>().Where(label => label.Node.Visible).Select(label => label.Text)
        );

    /// <summary>True once the update is complete and the client goes on to the log-on screen.</summary>
    public bool IsPast => LogicManager.Instance.ActiveLogicType is LogicType.LOGIC_INIT or LogicType.LOGIC_LOGON;

    public string PathOf(string name) => Path.Combine(Host.Device.DataFolder, "data", name);

    public async Task Until(Func<bool> happened, TimeSpan skipped = default)
    {
        m_Client.Enter();
        for (var since = Stopwatch.StartNew(); !happened(); await Task.Delay(1))
        {
            Assert.True(since.ElapsedMilliseconds < 30_000, $"{Screen}\n{string.Join('\n', Host.Lines.TakeLast(20))}");
            Host.Running.Skip(skipped);
            m_Client.Stage.Step(0.02f);
        }
    }

    public void Dispose()
    {
        m_Client.Dispose();
        ((HeadlessDevice)Host.Device).Dispose();
    }
}
