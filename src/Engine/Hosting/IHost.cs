namespace Dorvane.Engine.Hosting;

/// <summary>
/// The services that a running client gets from outside: the real ones in the desktop program, substitutes in a test.
/// </summary>
public interface IHost
{
    /// <summary>The time of day, the time zone and the monotonic time. The client uses no other clock.</summary>
    TimeProvider Clock { get; }

    IAssets Assets { get; }

    ISound Sound { get; }

    IWeb Web { get; }

    IPreferences Preferences { get; }

    IDevice Device { get; }

    ITyping Typing { get; }

    /// <summary>May be called from any thread.</summary>
    void Log(string line);

    /// <summary>Ends the program after the current frame.</summary>
    void Quit();
}
