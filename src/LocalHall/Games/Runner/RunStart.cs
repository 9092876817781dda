namespace Dorvane.LocalHall.Games.Runner;

/// <summary>The start of a run whose result the player hasn't reported yet.</summary>
internal sealed class RunStart
{
    public int Seed { get; set; }

    /// <summary>When the run started, in seconds since 1970; 0 if there is none.</summary>
    public long Time { get; set; }
}
