namespace Dorvane.Bake.Sound;

/// <param name="Start">In beats.</param>
/// <param name="Length">In beats.</param>
/// <param name="Force">1 to 127.</param>
public readonly record struct Note(Player Player, double Start, double Length, int Pitch, int Force);
