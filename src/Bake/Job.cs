namespace Dorvane.Bake;

/// <summary>
/// Makes one or more output files. A job runs again when the content of a source, its settings or this program has
/// changed, or when one of its files is missing.
/// </summary>
/// <param name="Name">Unique. Error messages name the first source instead, if there is one.</param>
public sealed record Job(string Name, IReadOnlyList<string> Sources, Action<Output> Run)
{
    /// <summary>Everything else that the result depends on, as text.</summary>
    public string Settings { get; init; } = "";

    /// <summary>Approximate memory use at its peak. Small jobs can leave it at 0.</summary>
    public int Megabytes { get; init; }
}
