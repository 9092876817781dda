/*
 * Checks the audio manager on a headless host whose sound device records what it is told to play.
 * Looped or lasting sounds run on three voices, which the tests read by position after Init, while
 * short sounds are added to Sound.Played. Time passes only through the calls of Update, so the
 * tests can place each step exactly. The constructor starts a client and takes the manager's
 * instance, but leaves Init to the tests, because one of them must first write the saved volumes.
 */
using Dorvane.Client.Resources;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Resources;

public sealed class GlobalAudioMgrTests : IDisposable
{
    private readonly HeadlessHost m_Host = new()
    {
        Assets = new SoundFiles("bgm0", "bgm1", "bgm3", "02", "04", "012", "020", "S3", "0200", "Sea", "cover"),
    };
    private readonly RunningClient m_Client;
    private readonly GlobalAudioMgr m_Audio;

    public GlobalAudioMgrTests()
    {
        m_Client = new(m_Host);
        RuntimeInfo.Instance.GlobalInit();
        m_Audio = GlobalAudioMgr.Instance;
    }

    private SilentSound Sound => (SilentSound)m_Host.Sound;

    /// <summary>
    /// The position in the list tells the voices apart: 0 for looped effects, 1 for music, 2 for
    /// gifts. Before Init these properties have nothing to return.
    /// </summary>
    private SilentVoice Effect => Sound.Voices[0];

    private SilentVoice Music => Sound.Voices[1];

    private SilentVoice Gift => Sound.Voices[2];

    public void Dispose()
    {
        m_Client.Dispose();
        ((HeadlessDevice)m_Host.Device).Dispose();
    }

    [Fact]
    public void The_names_of_files_decide_what_they_are_for()
    {
        m_Audio.Init();
        Assert.Equal(("bgm1", true, true), (NameOf(Music.Clip), Music.IsPlaying, Music.Loops));

        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_Shot_4_5);
        m_Audio.PlaySkillMusic(SkillMusic.m_skill_1, volume: 0.3f);
        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_Gift4);
        m_Audio.PlayOrdianryMusic(OrdianryMusic.MAX_OrdianryMusic);
        // Four requests leave two entries: m_Shot_4_5 gives 012 at full volume and m_skill_1 gives
        // S3 at the 0.3 passed in, while m_Gift4 and MAX_OrdianryMusic add nothing and must not
        // throw.
        Assert.Equal([("012", 1f), ("S3", 0.3f)], Sound.Played.Select(played => (NameOf(played.Clip), played.Volume)));

        // The second track is missing, so the first one goes on playing.
        m_Audio.PlayerBGMusic(EffectBGType.EffectBGSound4);
        m_Audio.PlayerBGMusic(EffectBGType.EffectBGSound5);
        Assert.Equal("bgm3", NameOf(Music.Clip));
    }

    [Fact]
    public void One_slider_is_for_the_music_the_other_for_looped_effects_and_gifts()
    {
        m_Audio.Init();
        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_BtnMusic, bLoop: true);
        // Despite the names, SetMusicVolue drives the music's voice, and SetBGMusicVolue those of
        // looped effects and gifts.
        m_Audio.SetMusicVolue(0.8f);
        m_Audio.SetBGMusicVolue(0);
        m_Audio.PlayCharmMusic(OrdianryMusic.m_Gift0);
        // The gift has hushed the music; Recover ends that at once, so the slider's 0.8 is
        // expected below.
        m_Audio.Recover();
        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_GoldJump);

        Assert.Equal((0, 0.8f, 0), (Effect.Volume, Music.Volume, Gift.Volume));
        // The short sound plays at 1 although the effects' slider is at 0. The looped effect and
        // the gift don't appear here, as they run on voices.
        Assert.Equal(1, Assert.Single(Sound.Played).Volume);
    }

    [Fact]
    public void The_last_gift_hushes_everything_for_its_time()
    {
        m_Audio.Init();
        m_Audio.SetMusicVolue(1);
        m_Audio.PlayCharmMusic(OrdianryMusic.m_Gift0);
        m_Audio.Update(1.5f);
        // This gift has no sound, but lowers the volume all the same.
        m_Audio.PlayCharmMusic(OrdianryMusic.m_Gift1);
        // Now 3 s have passed since the first gift but 1.5 s since the second, and the music is
        // still low: the second gift has started the time anew.
        m_Audio.Update(1.5f);
        Assert.Equal(0.15f, Music.Volume);

        m_Audio.Update(0.31f);
        // At 1.81 s after the second gift the hush is over. Music returns to its slider's 1,
        // effects to 0.25, the value they have when nothing was set or saved.
        Assert.Equal((1, 0.25f), (Music.Volume, Effect.Volume));
    }

    [Theory]
    [InlineData(new byte[] { 0, 0, 0, 0x3F, 0, 0, 0x80, 0x3F }, 0.5f, 1f)]
    [InlineData(new byte[] { 0, 0, 0, 0x3F, 0, 0, 0x80, 0x3F, 0, 0, 0, 0 }, 0.25f, 0.25f)]
    public void Loudness_is_remembered_in_eight_bytes(byte[] saved, float effects, float music)
    {
        // Written before Init, which reads it: two little-endian floats, effects first, then
        // music. The second row has twelve bytes instead of eight, so both volumes fall back to
        // 0.25.
        RuntimeInfo.Instance.SaveLocalFile("localaudio.dat", saved);
        m_Audio.Init();
        Assert.Equal((effects, music), (Effect.Volume, Music.Volume));

        // Setting both volumes makes the two rows save the same eight bytes, whatever they loaded.
        m_Audio.SetBGMusicVolue(0.5f);
        m_Audio.SetMusicVolue(1);
        m_Audio.SaveAudioValue();
        Assert.Equal([0, 0, 0, 0x3F, 0, 0, 0x80, 0x3F], RuntimeInfo.Instance.GetLocalFile("localaudio.dat")!);
    }

    [Fact]
    public void A_new_start_plays_on_new_voices()
    {
        m_Audio.Init();
        m_Audio.Shutdown();
        Assert.All(Sound.Voices, voice => Assert.True(voice.IsDisposed));

        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_BtnMusic, bStopLoop: true);
        m_Audio.PlayerBGMusic(EffectBGType.EffectBGSound1);
        // Between Shutdown and the next Init, requests are dropped without an exception.
        Assert.Empty(Sound.Played);

        m_Audio.Init();
        Assert.Equal(["bgm1"], Sound.Voices.Where(voice => voice.IsPlaying).Select(voice => NameOf(voice.Clip)));
    }

    [Fact]
    public void Many_coins_in_one_frame_sound_like_one()
    {
        m_Audio.Init();
        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_GoldJump, volume: 0.3f);
        for (var coin = 0; coin < 20; coin++)
            m_Audio.PlayOrdianryMusic(OrdianryMusic.m_GoldJump);
        m_Audio.Update(0.05f);
        m_Audio.PlayOrdianryMusic(OrdianryMusic.m_GoldJump, volume: 0.3f);

        // Of 22 requests three sound: the quiet one, the first at full volume, and, once Update
        // has begun a new frame, the quiet one again. The other 19 are swallowed.
        Assert.Equal([0.3f, 1, 0.3f], Sound.Played.Select(played => played.Volume));
    }

    /// <summary>
    /// Clips are matched by identity, as the name is held by the Audio around them. Single throws
    /// unless exactly one matches.
    /// </summary>
    private static string NameOf(IClip? clip) =>
        ResManager
            .Instance.LoadAllObject<Audio>("ExtraRes/Audio/", ResType.ExtraRes)
            .Single(audio => audio.MyAudioClip == clip)
            .AudioName;

    private sealed class SoundFiles(params string[] names) : IAssets
    {
        /// <summary>
        /// The stream is empty, so a sound here is no more than a name that can be found; other
        /// paths give null.
        /// </summary>
        public Stream? Open(string path) =>
            names.Any(name => path == $"ExtraRes/Audio/{name}.ogg") ? new MemoryStream() : null;

        public IReadOnlyList<string> List(string folder) =>
            folder == "ExtraRes/Audio/" ? [.. names.Select(name => $"{folder}{name}.ogg")] : [];
    }
}
