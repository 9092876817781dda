using System.Buffers.Binary;
using System.Globalization;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Resources;

/// <summary>
/// Plays all sounds. Most effects are played once, at the volume that the caller gives. Three permanent voices play the
/// music, one looped effect and the sounds of gifts.
/// </summary>
public sealed class GlobalAudioMgr : Singleton<GlobalAudioMgr>
{
    /// <summary>Factor of the other volumes while the sound of a gift is played.</summary>
    private const float SoundRelax = 0.15f;
    private const float GiftSeconds = 1.8f;

    /// <summary>
    /// A sound that is repeated within TogetherSeconds is left out, unless it is louder. Within RepeatSeconds, its
    /// pitch changes by a random fraction of up to MostDetuned.
    /// </summary>
    private const float TogetherSeconds = 0.04f;
    private const float RepeatSeconds = 1;
    private const float MostDetuned = 0.06f;

    private readonly IClip?[] m_ListOrdianryAudio = new IClip?[(int)OrdianryMusic.MAX_OrdianryMusic];
    private readonly IClip?[] m_ListSkillAudio = new IClip?[(int)SkillMusic.m_MAX_SkillMusic];
    private readonly IClip?[] m_ListBGAudio = new IClip?[(int)EffectBGType.MAX_EffectBgSound];
    private readonly Dictionary<IClip, (float Volume, double Time)> m_LastPlayed = [];
    private readonly Random m_Chance = new(1);

    /// <summary>The voices of the looped effect, the music and the gifts; null before <see cref="Init"/>.</summary>
    private IVoice? m_LoopAudio;
    private IVoice? m_LoopAudio_1;
    private IVoice? m_LoopAudio_Gift;

    /// <summary>Seconds for which the music and the looped effect are still quieter because of a gift.</summary>
    private float m_Pause;
    private double m_Time;

    /// <summary>Volume of the looped effect and of gifts, 0 to 1.</summary>
    public float BgValue { get; private set; } = 0.25f;

    /// <summary>Volume of the music, 0 to 1.</summary>
    public float Value { get; private set; } = 0.25f;

    private static ISound Sound => RunningClient.Current.Host.Sound;

    /// <summary>
    /// Plays the sounds of the widgets from now on. This runs again each time the client returns to the update state,
    /// so it first removes its old subscription: otherwise each sound would be played twice.
    /// </summary>
    public void GlobalInit()
    {
        var stage = RunningClient.Current.Stage;
        stage.Cued -= PlayCue;
        stage.Cued += PlayCue;
    }

    public void Clear() { }

    public bool Init()
    {
        m_LoopAudio ??= Sound.NewVoice();
        m_LoopAudio_1 ??= Sound.NewVoice();
        m_LoopAudio_Gift ??= Sound.NewVoice();

        StartUpJobs.Instance.StartInit();
        InitAudioClip(ResManager.Instance.LoadAllObject<Audio>("ExtraRes/Audio/", ResType.ExtraRes));
        StartUpJobs.Instance.EndInit();

        LoadAudioValue();
        SetBGMusicVolue(BgValue);
        SetMusicVolue(Value);
        PlayerBGMusic(EffectBGType.EffectBGSound2);
        return true;
    }

    /// <summary>
    /// Assigns sounds by their file names: "bgm1" is music 1, "012" is effect 12, "S3" is skill sound 3. False if the
    /// list is empty.
    /// </summary>
    public bool InitAudioClip(IReadOnlyCollection<Audio> objects)
    {
        if (objects.Count == 0)
        {
            LogMgr.Log("没有加载到任何资源：  InitAudioClip");
            return false;
        }
        foreach (var audio in objects)
        {
            var (table, prefixLength) = audio.AudioName switch
            {
                ['b', 'g', 'm', ..] => (m_ListBGAudio, 3),
                ['0', ..] => (m_ListOrdianryAudio, 1),
                ['S', ..] => (m_ListSkillAudio, 1),
                _ => (null, 0),
            };
            if (table is null)
                continue;

            var number = audio.AudioName.AsSpan(prefixLength);
            var isNumber = int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var slot);
            if (isNumber && slot < table.Length)
                table[slot] = audio.MyAudioClip;
        }
        return true;
    }

    public void PlayOrdianryMusic(OrdianryMusic kind, bool bLoop = false, bool bStopLoop = false, float volume = 1) =>
        Play(ClipAt(m_ListOrdianryAudio, (int)kind), bLoop, bStopLoop, volume);

    public void PlaySkillMusic(SkillMusic kind, bool bLoop = false, bool bStopLoop = false, float volume = 1) =>
        Play(ClipAt(m_ListSkillAudio, (int)kind), bLoop, bStopLoop, volume);

    /// <summary>The effect that a layout names in its "sound" attribute; null if there is none of that name.</summary>
    public static OrdianryMusic? FindCue(string name) =>
        name switch
        {
            "click" => OrdianryMusic.m_BtnMusic,
            "close" => OrdianryMusic.m_CloseUI,
            _ => Enum.TryParse<OrdianryMusic>(name, out var effect) ? effect : null,
        };

    /// <summary>Starts a piece of background music. If there is no file for it, the current music continues.</summary>
    public void PlayerBGMusic(EffectBGType type)
    {
        if (ClipAt(m_ListBGAudio, (int)type) is { } clip)
            m_LoopAudio_1?.Play(clip, loop: true);
    }

    public void StopBgMusic() => m_LoopAudio_1?.Stop();

    public void StopLoopAudio() => m_LoopAudio?.Stop();

    /// <summary>
    /// Plays the sound of a gift. The music and the looped effect are quieter for <see cref="GiftSeconds"/> seconds.
    /// </summary>
    public void PlayCharmMusic(OrdianryMusic kind)
    {
        m_Pause = GiftSeconds;
        SetVolumes(SoundRelax);
        var clip = ClipAt(m_ListOrdianryAudio, (int)kind);
        if (clip is null || m_LoopAudio_Gift is null)
            return;
        m_LoopAudio_Gift.Volume = BgValue;
        m_LoopAudio_Gift.Play(clip, loop: false);
    }

    public void SetBGMusicVolue(float volue)
    {
        BgValue = volue;
        Recover();
    }

    public void SetMusicVolue(float volue)
    {
        Value = volue;
        Recover();
    }

    /// <summary>Loads the saved volumes. False if there are none; then the current ones stay.</summary>
    public bool LoadAudioValue()
    {
        var data = RuntimeInfo.Instance.GetLocalFile(RuntimeInfo.Instance.GetAudioFileName());
        if (data is not { Length: 8 })
            return false;

        BgValue = BinaryPrimitives.ReadSingleLittleEndian(data);
        Value = BinaryPrimitives.ReadSingleLittleEndian(data.AsSpan(4));
        return true;
    }

    public void SaveAudioValue()
    {
        Span<byte> data = stackalloc byte[8];
        BinaryPrimitives.WriteSingleLittleEndian(data, BgValue);
        BinaryPrimitives.WriteSingleLittleEndian(data[4..], Value);
        RuntimeInfo.Instance.SaveLocalFile(RuntimeInfo.Instance.GetAudioFileName(), data);
    }

    public void Recover()
    {
        m_Pause = 0;
        SetVolumes(1);
    }

    public void Update(float delta)
    {
        m_Time += delta;
        if (m_Pause <= 0)
            return;

        m_Pause -= delta;
        if (m_Pause <= 0)
            Recover();
    }

    /// <summary>Stops the music and releases the voices. <see cref="Init"/> creates new ones.</summary>
    public void Shutdown()
    {
        StopBgMusic();
        LogMgr.Log("关闭背景音乐");
        m_LoopAudio?.Dispose();
        m_LoopAudio_1?.Dispose();
        m_LoopAudio_Gift?.Dispose();
        m_LoopAudio = null;
        m_LoopAudio_1 = null;
        m_LoopAudio_Gift = null;
    }

    private void PlayCue(string name)
    {
        if (FindCue(name) is { } effect)
            PlayOrdianryMusic(effect);
    }

    private static IClip? ClipAt(IClip?[] table, int slot) => slot >= 0 && slot < table.Length ? table[slot] : null;

    private void Play(IClip? clip, bool loops, bool stopsLoop, float volume)
    {
        // Before Init there is no loop to stop, and a sound that would stop it isn't played either.
        if (clip is null || (stopsLoop && m_LoopAudio is null))
            return;
        if (stopsLoop)
            StopLoopAudio();

        if (!loops)
        {
            PlayOnce(clip, volume);
        }
        else if (m_LoopAudio is not null)
        {
            m_LoopAudio.Play(clip, loop: true);
            m_LoopAudio.Volume = BgValue * volume;
        }
    }

    // Plays an effect once. If the same sound has just begun at this volume or a louder one, it isn't played again:
    // when twenty coins jump at once, twenty copies would only sound distorted. A sound that is soon repeated gets a
    // slightly different pitch, since a cannon with identical shots would sound like a machine.
    private void PlayOnce(IClip clip, float volume)
    {
        var hasPlayed = m_LastPlayed.TryGetValue(clip, out var last);
        var sinceLast = hasPlayed ? m_Time - last.Time : double.MaxValue;
        if (sinceLast < TogetherSeconds && last.Volume >= volume)
            return;
        m_LastPlayed[clip] = (volume, m_Time);

        var pitch = 1f;
        if (sinceLast < RepeatSeconds)
            pitch += m_Chance.PlusMinus(MostDetuned);

        Sound.Play(clip, volume, pitch);
    }

    /// <param name="factor">1 for the volumes that the player has set.</param>
    private void SetVolumes(float factor)
    {
        if (m_LoopAudio is not null)
            m_LoopAudio.Volume = BgValue * factor;
        if (m_LoopAudio_1 is not null)
            m_LoopAudio_1.Volume = Value * factor;
    }
}
