using System.Runtime.InteropServices;

namespace Dorvane.Bake.Sound;

/// <summary>Renders a tune with fluidsynth, and cuts a seamless loop out of the recording.</summary>
public static class Band
{
    public const int Rate = 44100;

    private const string Instruments = "/usr/share/sounds/sf2/FluidR3_GM.sf2";

    // Number of samples over which the end of a loop is blended into its beginning.
    private const int Overlap = Rate / 30;

    // The length of a loop is a multiple of this, in seconds. fluidsynth starts notes on whole milliseconds and on
    // every 64th sample: with another length, each repetition would sound a little different.
    private const double LoopUnit = 0.64;

    /// <summary>
    /// Records each player alone and brings the recording to the player's level, since instruments differ a lot in
    /// loudness. Then mixes them all.
    /// </summary>
    public static float[][] Play(Tune tune)
    {
        Player[] players = [.. tune.Notes.Select(note => note.Player).Distinct()];
        var recordings = new float[players.Length][][];
        Parallel.For(0, players.Length, i => recordings[i] = RecordAlone(players[i]));
        return recordings.Aggregate(Mix);

        float[][] RecordAlone(Player player)
        {
            var notes = tune.Notes.Where(note => note.Player == player);
            var alone = Record(tune with { Notes = [.. notes] });
            var louder = player.Level - Loudness.OfWhole(alone);
            return Loudness.Change(alone, louder);
        }
    }

    private static float[][] Mix(float[][] one, float[][] other)
    {
        return [.. one.Zip(other, MixChannel)];

        static float[] MixChannel(float[] one, float[] other) => [.. one.Zip(other, (a, b) => a + b)];
    }

    private static float[][] Record(Tune tune)
    {
        var writtenSeconds = tune.Length * 60 / tune.Tempo;
        var seconds = Math.Round(writtenSeconds / LoopUnit) * LoopUnit;
        var sampleCount = (int)Math.Round(seconds * Rate);

        var folder = Directory.CreateTempSubdirectory("tune");
        try
        {
            var notes = Path.Combine(folder.FullName, "tune.mid");
            var sound = Path.Combine(folder.FullName, "tune.raw");
            var microsecondsInBeat = (int)Math.Round(seconds * 1e6 / tune.Length);
            var midi = Midi.Write(tune, microsecondsInBeat, rounds: 3);
            File.WriteAllBytes(notes, midi);

            // -g is the volume, -C the chorus (off), and -R the echo (on).
            Tool.Run(
                "fluidsynth", "-ni", "-q",
                "-r", $"{Rate}",
                "-g", "0.4",
                "-C", "0",
                "-R", "1",
                "-o", "synth.polyphony=512",
                "-o", "synth.reverb.room-size=0.6",
                "-o", "synth.reverb.damp=0.4",
                "-o", "synth.reverb.level=0.7",
                "-O", "float",
                "-T", "raw",
                "-F", sound,
                Instruments, notes
            );
            var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(sound));
            return [CutLoop(samples, channel: 0, sampleCount), CutLoop(samples, channel: 1, sampleCount)];
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Returns a loop that can be repeated without a seam: the second of three repetitions, which includes the tails of
    /// the first one's notes. It begins like the third, which continues the end of the second, and soon changes over.
    /// </summary>
    /// <param name="stereo">The samples of both channels in turn.</param>
    /// <param name="length">Number of samples of a repetition, in each channel.</param>
    private static float[] CutLoop(ReadOnlySpan<float> stereo, int channel, int length)
    {
        var second = stereo[(2 * length)..];
        var third = second[(2 * length)..];
        var loop = new float[length];
        for (var i = 0; i < length; i++)
            loop[i] = second[2 * i + channel];

        // The part of the third repetition falls from all to nothing.
        for (var i = 0; i < Overlap; i++)
        {
            var stepsLeft = Overlap - i;
            var difference = third[2 * i + channel] - loop[i];
            var partOfThird = difference * stepsLeft / Overlap;
            loop[i] += partOfThird;
        }
        return loop;
    }
}
