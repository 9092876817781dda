using System.Diagnostics;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Widgets;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.Client.Tests.Resources;

/// <summary>A client that starts in real time and asks a real download server for its version.</summary>
internal sealed class UpdatePlayer : IDisposable
{
    private readonly RunningClient m_Client;

    /// <param name="files">What its data folder holds already.</param>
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

    /// <summary>What the player reads: the bar's line, and a message where one is open.</summary>
    public string Screen => string.Join('\n', m_Client.Stage.Windows.All<Label>().Where(label => label.Node.Visible).Select(label => label.Text));

    /// <summary>The update has let the player go on.</summary>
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
