using Dorvane.Client.App;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests;

/// <summary>A running client without a window, on a clock that only moves with its frames. It plays with the assets of the build.</summary>
public sealed class TestClient : IDisposable
{
    private static readonly Lazy<IAssets> m_Assets = new(() => new FolderAssets(BakedFolder()));

    private readonly RunningClient m_Client;

    /// <summary>Prepare runs before the client's services start.</summary>
    public TestClient(Action? prepare = null)
    {
        Host = new() { Assets = m_Assets.Value };
        m_Client = new(Host);
        prepare?.Invoke();
        Stage.World.Add(new SceneMain());
    }

    public HeadlessHost Host { get; }

    public Stage Stage => m_Client.Stage;

    public void Step(int frames = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++)
        {
            Host.Time.Step(TimeSpan.FromSeconds(seconds));
            Stage.Step(seconds);
        }
    }

    /// <summary>Plays on until something is so; fails after a minute of game time.</summary>
    public void StepUntil(Func<bool> condition, string what)
    {
        for (var i = 0; i < 3000 && !condition(); i++)
            Step();
        Assert.True(condition(), $"It did not happen in a minute: {what}. The log ends so:\n{string.Join('\n', Host.Lines.TakeLast(12))}");
    }

    public void Dispose()
    {
        m_Client.Dispose();
        (Host.Device as IDisposable)?.Dispose();
    }

    private static string? BakedFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "baked") is var baked && Directory.Exists(baked))
                return baked;
        return null;
    }
}
