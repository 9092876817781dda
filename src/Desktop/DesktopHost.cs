using Dorvane.Desktop.Sound;
using Dorvane.Desktop.Window;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

/// <summary>Gives a client access to this computer: its clock, files, sound and network.</summary>
public sealed class DesktopHost : IHost, IDisposable
{
    private readonly HttpWeb m_Web = new();
    private readonly SdlSound m_Sound;
    private readonly Journal m_Journal;

    public DesktopHost(GameWindow window, string dataFolder, string? assetFolder, TimeProvider clock)
    {
        try
        {
            RuntimeInfo.MakeFolders(dataFolder);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new MissingException($"The game has no place for its files ({fault.Message}).");
        }
        Clock = clock;
        m_Journal = new(Path.Combine(dataFolder, "log.txt"));
        m_Sound = new(Log);
        Assets = new FolderAssets(assetFolder);
        var preferences = new FilePreferences(dataFolder, Log);
        Preferences = preferences;
        HasLostPreferences = preferences.IsLost;
        Device = new DesktopDevice(window, dataFolder, Preferences);
        Typing = window.Typing;
    }

    public TimeProvider Clock { get; }

    public IAssets Assets { get; internal set; }

    public ISound Sound => m_Sound;

    public IWeb Web => m_Web;

    public IPreferences Preferences { get; }

    /// <summary>True if the preferences of earlier runs couldn't be read.</summary>
    public bool HasLostPreferences { get; }

    public IDevice Device { get; }

    public ITyping Typing { get; }

    public bool HasQuit { get; private set; }

    /// <summary>Makes all web requests wait until the servers, which are still being opened, are ready.</summary>
    public void Await(Task servers) => m_Web.Servers = servers;

    public void Log(string line) => m_Journal.Write(line);

    public void Quit() => HasQuit = true;

    public void Update() => m_Sound.Update();

    /// <summary>
    /// Takes the screenshots that were asked for. Called when a frame of this client has been drawn but isn't shown
    /// yet.
    /// </summary>
    public void FrameDrawn() => ((DesktopDevice)Device).TakePictures();

    public void Dispose()
    {
        m_Sound.Dispose();
        m_Web.Dispose();
        m_Journal.Dispose();
    }
}
