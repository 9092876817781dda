namespace Dorvane.Bake;

/// <summary>
/// One piece of baking. It runs again when the content of a source, its settings or this program has changed, or when one of its files is gone.
/// </summary>
/// <param name="Name">Tells it from all others; also named in errors.</param>
public sealed record Job(string Name, IReadOnlyList<string> Sources, Action<Output> Run)
{
    /// <summary>Whatever else decides on the result.</summary>
    public string Settings { get; init; } = "";

    /// <summary>What it needs at its peak, roughly. Small jobs needn't tell.</summary>
    public int Megabytes { get; init; }
}
