/*
 * Checks the baked sounds, the sound names used in layouts, and the reader that turns written
 * tunes into notes. The first two tests work on the real assets folder beside the test artifacts,
 * so that folder must have been baked before; the last one needs no files.
 */
using System.Text.RegularExpressions;
using Dorvane.Bake.Sound;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Tests.Resources;

public partial class SoundTests
{
    [Fact]
    public void Every_sound_is_baked() =>
        Assert.All(Sounds.All(Path.Combine(TestClient.Artifacts, "../assets")), file =>
            Assert.True(new FileInfo(file) is { Exists: true, Length: > 1000 }, file)
        );

    [Fact]
    public void Every_sound_that_a_layout_names_is_there()
    {
        var layouts = Directory.EnumerateFiles(
            Path.Combine(TestClient.Artifacts, "../assets"),
            "*.xml",
            SearchOption.AllDirectories
        );
        var names = layouts
            .SelectMany(file => Cue().Matches(File.ReadAllText(file)).Select(cue => cue.Groups[1].Value))
            .ToHashSet();
        // Assert.All passes on an empty set, so these three names prove that the pattern still
        // finds something. The name "none" stands for silence and needs no cue.
        Assert.Superset(new HashSet<string> { "click", "close", "none" }, names);
        Assert.All(names, name => Assert.True(name == "none" || GlobalAudioMgr.FindCue(name) is not null, name));
    }

    /// <summary>
    /// Each item gets one beat: "-" prolongs what came before, "." is silent, brackets split a
    /// beat, "+" joins notes, and "*" plays the whole chord. So "a4 - . e4!" holds 69 for beats 0-2
    /// and plays 64 at 3.
    /// </summary>
    [Theory]
    [InlineData("a4 - . e4!", "69 0-2, 64 3-4")]
    [InlineData("g4 (a4 b4) . -", "67 0-1, 69 1-1.5, 71 1.5-2")]
    [InlineData("1 2+3 * .", "60 0-1, 64 1-2, 69 1-2, 60 2-3, 64 2-3, 69 2-3")]
    [InlineData("R T F O", "60 0-1, 72 1-2, 64 2-3, 72 3-4")]
    public void A_bar_is_shared_by_what_stands_in_it(string bar, string notes)
    {
        var tune = TuneReader.Read([
            "player lute touch=1 from=c4",
            "part A",
            "chords | Am/C",
            $"lute | {bar} |",
            "play A",
        ]);

        // Rounds down to sixteenths of a beat, since notes begin slightly late, as if played by hand.
        static double Beat(double beat) => Math.Floor(beat * 16) / 16;
        // The extra 0.001 keeps an end such as 1.9999 from being rounded down to 1.9375.
        Assert.Equal(
            notes,
            string.Join(
                ", ",
                tune.Notes.Select(note => $"{note.Pitch} {Beat(note.Start)}-{Beat(note.Start + note.Length + 0.001)}")
            )
        );
    }

    [GeneratedRegex(" sound=\"(\\w+)\"")]
    private static partial Regex Cue();
}
