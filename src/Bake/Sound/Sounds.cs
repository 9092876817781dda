using Dorvane.Client.Resources;

namespace Dorvane.Bake.Sound;

/// <summary>
/// Creates the sound files. They are stored with the sources, so that a normal build doesn't need the programs used
/// here.
/// </summary>
public static class Sounds
{
    private const string Folder = "ExtraRes/Audio";

    // In decibels: the highest peak of a written sound.
    private const double Ceiling = -1.5;

    // In decibels: an encoded sound with a higher peak distorts, and one with a higher step clicks.
    private const double DistortedPeak = -1;
    private const double AudibleStep = -34;

    // In LUFS.
    private const double MusicLoudness = -18;

    private static readonly (EffectBGType Slot, string Tune, string For)[] m_Music =
    [
        (EffectBGType.EffectBGSound1, "depth", "the fish rooms"),
        (EffectBGType.EffectBGSound2, "lagoon", "the log-on and the lobby"),
        (EffectBGType.EffectBGSound9, "nightrace", "the car race"),
        (EffectBGType.EffectBGSound4, "storm", "a boss is in the room"),
        (EffectBGType.EffectBGSound5, "saloon", "the card table"),
        (EffectBGType.EffectBGSound6, "fairground", "the animal wheel, bets are open"),
        (EffectBGType.EffectBGSound7, "whirl", "the animal wheel turns"),
        (EffectBGType.EffectBgQuorvik, "harpoon", "the boss hunt"),
        (EffectBGType.EffectBGSound10, "crystal", "the gem game"),
        (EffectBGType.EffectBGSound11, "vault", "the gem game's ball"),
        (EffectBGType.EffectBgPloom, "whales", "the ocean slot"),
        (EffectBGType.EffectSkellan, "ruins", "the runner"),
        (EffectBGType.EffectBgTrov, "lanterns", "the nine-line slot"),
        (EffectBGType.EffectBgTamsel, "pond", "the fish pool"),
    ];

    /// <param name="names">Files to create, such as "bgm1". All if it is empty.</param>
    public static void Bake(string assets, IReadOnlyCollection<string> names)
    {
        Directory.CreateDirectory(Path.Combine(assets, Folder));

        var effects = Effects.All.Where(effect => IsWanted(effect.File));
        Parallel.ForEach(effects, BakeEffect);

        var music = m_Music.Where(tune => IsWanted(NameOf(tune.Slot)));
        foreach (var (slot, name, scene) in music)
        {
            var tune = Tune.Read(Path.Combine(assets, "Look/Sound", $"{name}.tune"));
            var sound = Band.Play(tune);
            var louder = MusicLoudness - Loudness.OfWhole(sound);
            var path = FileOf(assets, NameOf(slot));
            Write(path, sound, louder, quality: 2);
            Check(Measured.Read(path, scene, isLoop: true));
        }

        void BakeEffect(Effect effect)
        {
            float[][] sound = [effect.Recipe().Samples];
            var louder = effect.Loudness - Loudness.OfLoudestMoment(sound);
            var path = FileOf(assets, effect.File);
            Write(path, sound, louder, quality: 4);
            Check(Measured.Read(path, effect.For, isLoop: false));
        }

        bool IsWanted(string file) => names.Count == 0 || names.Contains(file);
    }

    /// <summary>Paths of all sound files that must exist.</summary>
    public static IEnumerable<string> All(string assets) =>
        [
            .. m_Music.Select(music => FileOf(assets, NameOf(music.Slot))),
            .. Effects.All.Select(effect => FileOf(assets, effect.File)),
        ];

    public static IReadOnlyList<Measured> Measure(string assets)
    {
        var music = m_Music.AsParallel().AsOrdered().Select(MeasureMusic);
        var effects = Effects.All.AsParallel().AsOrdered().Select(MeasureEffect);
        return [.. music, .. effects];

        Measured MeasureMusic((EffectBGType Slot, string Tune, string For) music)
        {
            var path = FileOf(assets, NameOf(music.Slot));
            return Measured.Read(path, music.For, isLoop: true);
        }

        Measured MeasureEffect(Effect effect)
        {
            var path = FileOf(assets, effect.File);
            return Measured.Read(path, effect.For, isLoop: false);
        }
    }

    /// <summary>
    /// Throws if a sound distorts or clicks. It is measured in the written file, since encoding changes it a little.
    /// </summary>
    private static void Check(Measured sound)
    {
        var isClean = sound.Peak < DistortedPeak && sound.Step < AudibleStep;
        if (!isClean)
            throw new InvalidDataException("It distorts or clicks: " + sound);
    }

    private static string NameOf(EffectBGType slot) => $"bgm{(int)slot}";

    private static string FileOf(string assets, string name) => Path.Combine(assets, Folder, $"{name}.ogg");

    /// <summary>
    /// Writes a sound, amplified by <paramref name="louder"/> decibels, or by less if its peak would be too high.
    /// </summary>
    private static void Write(string path, float[][] sound, double louder, double quality)
    {
        var atMost = Ceiling - Loudness.Peak(sound);
        var amplified = Loudness.Change(sound, decibels: Math.Min(louder, atMost));
        Ogg.Write(path, amplified, quality);
    }
}
