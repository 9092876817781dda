namespace Dorvane.LocalHall.Games.Runner;

/// <summary>A player's run that the hall waits for.</summary>
internal sealed class RunStart
{
    public int Seed { get; set; }

    /// <summary>When it was opened; 0 where there is none.</summary>
    public long Time { get; set; }
}
