namespace Dorvane.Bake.Sound;

/// <summary>Measurements of a baked sound, which show its faults without listening to it.</summary>
/// <param name="Loudness">In LUFS: of a whole tune, or of an effect's loudest moment.</param>
/// <param name="Peak">Highest sample, in decibels: 0 is the highest value that a file can hold.</param>
/// <param name="Step">Jump from a loop's last sample to its first, or between an effect and the silence around it, in
/// decibels. A high value is heard as a click.</param>
public sealed record Measured(
    string File,
    string For,
    double Seconds,
    long Bytes,
    double Loudness,
    double Peak,
    double Step
)
{
    public static Measured Read(string path, string what, bool isLoop)
    {
        var sound = Ogg.Read(path);
        var seconds = sound[0].Length / (double)Band.Rate;
        var bytes = new FileInfo(path).Length;
        var loudness = isLoop ? Sound.Loudness.OfWhole(sound) : Sound.Loudness.OfLoudestMoment(sound);
        var peak = Sound.Loudness.Peak(sound);

        // The addition gives silence a value, too: -120.
        var jump = sound.Max(JumpAtEnds);
        var step = 20 * Math.Log10(jump + 1e-6);
        return new(Path.GetFileNameWithoutExtension(path), what, seconds, bytes, loudness, peak, step);

        float JumpAtEnds(float[] samples)
        {
            // A loop's end is followed by its start.
            if (isLoop)
                return Math.Abs(samples[0] - samples[^1]);

            // An effect has silence, which is 0, before and after it.
            return Math.Max(Math.Abs(samples[0]), Math.Abs(samples[^1]));
        }
    }

    public override string ToString() =>
        $"{File,-6} {Seconds,6:F2} s {Bytes / 1024,4} KB  {Loudness,5:F1} LUFS  peak {Peak,5:F1}  step {Step,4:F0}  {For}";
}
