using Dorvane.Client.Resources;

namespace Dorvane.Bake.Sound;

/// <summary>
/// Creates the sound files. They are stored with the sources, so that a normal build doesn't need the programs used
/// here.
/// </summary>
public static class Sounds
{
    private const string Folder = "ExtraRes/Audio";
    private const double Ceiling = -1.5;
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
        bool Wanted(string file) => names.Count == 0 || names.Contains(file);
        Directory.CreateDirectory(Path.Combine(assets, Folder));

        Parallel.ForEach(Effects.All.Where(effect => Wanted(effect.File)), effect =>
        {
            float[][] sound = [effect.Recipe().Samples];
            Write(FileOf(assets, effect.File), sound, effect.Loudness - Loudness.Most(sound), quality: 4);
            Check(Measured.Read(FileOf(assets, effect.File), effect.For, isLoop: false));
        });
        foreach (var (slot, name, scene) in m_Music.Where(music => Wanted(NameOf(music.Slot))))
        {
            var sound = Band.Play(Tune.Read(Path.Combine(assets, "Look/Sound", $"{name}.tune")));
            Write(FileOf(assets, NameOf(slot)), sound, MusicLoudness - Loudness.Whole(sound), quality: 2);
            Check(Measured.Read(FileOf(assets, NameOf(slot)), scene, isLoop: true));
        }
    }

    /// <summary>Paths of all sound files that must exist.</summary>
    public static IEnumerable<string> All(string assets) =>
        [
            .. m_Music.Select(music => FileOf(assets, NameOf(music.Slot))),
            .. Effects.All.Select(effect => FileOf(assets, effect.File)),
        ];

    public static IReadOnlyList<Measured> Measure(string assets) =>
        [
            .. m_Music
                .AsParallel()
                .AsOrdered()
                .Select(music => Measured.Read(FileOf(assets, NameOf(music.Slot)), music.For, isLoop: true)),
            .. Effects
                .All.AsParallel()
                .AsOrdered()
                .Select(effect => Measured.Read(FileOf(assets, effect.File), effect.For, isLoop: false)),
        ];

    /// <summary>
    /// Throws if a sound distorts or clicks. It is measured in the written file, since encoding changes it a little.
    /// </summary>
    private static void Check(Measured sound)
    {
        if (sound is not { Peak: < -1, Step: < -34 })
            throw new InvalidDataException("It distorts or clicks: " + sound);
    }

    private static string NameOf(EffectBGType slot) => $"bgm{(int)slot}";

    private static string FileOf(string assets, string name) => Path.Combine(assets, Folder, $"{name}.ogg");

    private static void Write(string path, float[][] sound, double louder, double quality) =>
        Ogg.Write(path, Loudness.Change(sound, Math.Min(louder, Ceiling - Loudness.Peak(sound))), quality);
}
