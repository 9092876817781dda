using System.Collections.Concurrent;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

/// <summary>
/// A host without window, sound and network, for tests and tools. Its clock only advances when the test steps it.
/// </summary>
public class HeadlessHost : IHost
{
    private readonly ConcurrentQueue<string> m_Lines = new();

    public SteppedClock Time { get; } = new();

    public virtual TimeProvider Clock => Time;

    public IAssets Assets { get; set; } = new FolderAssets(null);

    public ISound Sound { get; set; } = new SilentSound();

    public IWeb Web { get; set; } = new ScriptedWeb();

    public IPreferences Preferences { get; set; } = new MemoryPreferences();

    public IDevice Device { get; set; } = new HeadlessDevice();

    public ITyping Typing { get; set; } = new NoTyping();

    /// <summary>Everything logged so far, oldest first.</summary>
    public IReadOnlyCollection<string> Lines => m_Lines;

    public bool HasQuit { get; private set; }

    public void Log(string line) => m_Lines.Enqueue(line);

    public void Quit() => HasQuit = true;

    private sealed class NoTyping : ITyping
    {
        public void Open() { }

        public void Close() { }

        public void Place(Box field, float caret) { }
    }
}
