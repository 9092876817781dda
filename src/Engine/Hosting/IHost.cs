namespace Dorvane.Engine.Hosting;

/// <summary>What a running client gets from outside: the desktop program gives the real things, a test its own.</summary>
public interface IHost
{
    /// <summary>Wall clock, zone and the steady clock. Nothing else tells the time.</summary>
    TimeProvider Clock { get; }

    IAssets Assets { get; }

    ISound Sound { get; }

    IWeb Web { get; }

    IPreferences Preferences { get; }

    IDevice Device { get; }

    ITyping Typing { get; }

    /// <summary>May be called from any thread.</summary>
    void Log(string line);

    /// <summary>Ends the program after the running frame.</summary>
    void Quit();
}
