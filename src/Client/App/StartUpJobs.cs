namespace Dorvane.Client.App;

/// <summary>The jobs that the start-up has begun and those that have ended, and whether all went well.</summary>
public sealed class StartUpJobs : Singleton<StartUpJobs>
{
    public int Started { get; set; }

    public int Ended { get; set; }

    public bool IsSound { get; set; } = true;

    public void Reset() => (Started, Ended, IsSound) = (0, 0, true);
}
