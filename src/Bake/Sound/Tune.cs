namespace Dorvane.Bake.Sound;

/// <summary>A loop of music: its players and their notes.</summary>
/// <param name="Tempo">Quarter notes a minute.</param>
/// <param name="Length">In quarter notes.</param>
public sealed record Tune(double Tempo, double Length, IReadOnlyList<Player> Players, IReadOnlyList<Note> Notes)
{
    public static Tune Read(string file) => TuneReader.Read(File.ReadLines(file));
}
