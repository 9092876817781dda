using Dorvane.Client.Resources;

namespace Dorvane.Bake.Sound;

/// <param name="Loudness">Loudness of the loudest moment, in LUFS.</param>
/// <param name="For">When players hear the effect.</param>
public sealed record Effect(string File, double Loudness, string For, Func<Tone> Recipe)
{
    public Effect(OrdianryMusic slot, double loudness, string what, Func<Tone> recipe)
        : this($"0{(int)slot}", loudness, what, recipe) { }

    public Effect(SkillMusic slot, double loudness, string what, Func<Tone> recipe)
        : this($"S{(int)slot}", loudness, what, recipe) { }
}
