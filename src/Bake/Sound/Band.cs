using System.Runtime.InteropServices;

namespace Dorvane.Bake.Sound;

/// <summary>Plays a tune through fluidsynth and cuts a loop out that joins without a seam.</summary>
public static class Band
{
    public const int Rate = 44100;

    private const string Instruments = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
    private const int Overlap = Rate / 30;

    // fluidsynth starts notes on whole milliseconds and on every 64th sample: loops of this length are the same in each round.
    private const double Grain = 0.64;

    /// <summary>Everybody plays alone and is then brought to his level, since instruments differ a lot in loudness.</summary>
    public static float[][] Play(Tune tune)
    {
        var recordings = tune.Notes.Select(note => note.Player).Distinct().AsParallel().AsOrdered().Select(player =>
        {
            var alone = Record(tune with { Notes = [.. tune.Notes.Where(note => note.Player == player)] });
            return Loudness.Change(alone, player.Level - Loudness.Whole(alone));
        });
        return recordings.AsEnumerable().Aggregate((all, one) => [.. all.Zip(one, (left, right) => left.Zip(right, (a, b) => a + b).ToArray())]);
    }

    private static float[][] Record(Tune tune)
    {
        var seconds = Math.Round(tune.Length * 60 / tune.Tempo / Grain) * Grain;
        var length = (int)Math.Round(seconds * Rate);

        var folder = Directory.CreateTempSubdirectory("tune");
        try
        {
            var (notes, sound) = (Path.Combine(folder.FullName, "tune.mid"), Path.Combine(folder.FullName, "tune.raw"));
            File.WriteAllBytes(notes, Midi.Write(tune, (int)Math.Round(seconds * 1e6 / tune.Length), rounds: 3));
            Tool.Run("fluidsynth", "-ni", "-q", "-r", $"{Rate}", "-g", "0.4", "-C", "0", "-R", "1", "-o", "synth.polyphony=512", "-o", "synth.reverb.room-size=0.6", "-o", "synth.reverb.damp=0.4", "-o", "synth.reverb.level=0.7", "-O", "float", "-T", "raw", "-F", sound, Instruments, notes);
            var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(sound));
            return [Cut(samples, 0, length), Cut(samples, 1, length)];
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    // The second round holds the tails of the first. It begins as the third does, so its end runs on into its own beginning.
    private static float[] Cut(ReadOnlySpan<float> stereo, int channel, int length)
    {
        var loop = new float[length];
        for (var i = 0; i < length; i++)
            loop[i] = stereo[2 * (length + i) + channel];
        for (var i = 0; i < Overlap; i++)
            loop[i] += (stereo[2 * (2 * length + i) + channel] - loop[i]) * (Overlap - i) / Overlap;
        return loop;
    }
}
