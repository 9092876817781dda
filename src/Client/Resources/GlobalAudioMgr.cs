using System.Buffers.Binary;
using System.Globalization;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Resources;

/// <summary>
/// All sounds, by slot: effects played once at the loudness that the caller gives, and three lasting voices for the music, one looped effect and gifts.
/// </summary>
public sealed class GlobalAudioMgr : Singleton<GlobalAudioMgr>
{
    private const float SoundRelax = 0.15f;
    private const float GiftSeconds = 1.8f;
    private const float TogetherSeconds = 0.04f, RepeatSeconds = 1, MostDetuned = 0.06f;

    private readonly IClip?[] m_ListOrdianryAudio = new IClip?[(int)OrdianryMusic.MAX_OrdianryMusic];
    private readonly IClip?[] m_ListSkillAudio = new IClip?[(int)SkillMusic.m_MAX_SkillMusic];
    private readonly IClip?[] m_ListBGAudio = new IClip?[(int)EffectBGType.MAX_EffectBgSound];
    private readonly Dictionary<IClip, (float Volume, double At)> m_LastPlayed = [];
    private readonly Random m_Chance = new(1);
    private IVoice? m_LoopAudio;
    private IVoice? m_LoopAudio_1;
    private IVoice? m_LoopAudio_Gift;
    private float m_Pause;
    private double m_Time;

    /// <summary>Loudness of the looped effect and of gifts.</summary>
    public float BgValue { get; private set; } = 0.25f;

    /// <summary>Loudness of the music.</summary>
    public float Value { get; private set; } = 0.25f;

    private static ISound Sound => RunningClient.Current.Host.Sound;

    /// <summary>Runs again on each return to the update: the sounds of the widgets are heard once all the same.</summary>
    public void GlobalInit()
    {
        var stage = RunningClient.Current.Stage;
        stage.Cued -= PlayCue;
        stage.Cued += PlayCue;
    }

    public void Clear()
    {
    }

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

    /// <summary>Puts sounds into their slots: "bgm1" is music 1, "012" effect 12, "S3" skill sound 3. False where there are none.</summary>
    public bool InitAudioClip(IReadOnlyCollection<Audio> objects)
    {
        if (objects.Count == 0)
        {
            LogMgr.Log("没有加载到任何资源：  InitAudioClip");
            return false;
        }
        foreach (var audio in objects)
        {
            var (table, prefix) = audio.AudioName switch
            {
                ['b', 'g', 'm', ..] => (m_ListBGAudio, 3),
                ['0', ..] => (m_ListOrdianryAudio, 1),
                ['S', ..] => (m_ListSkillAudio, 1),
                _ => ([], 0),
            };
            if (int.TryParse(audio.AudioName.AsSpan(prefix), NumberStyles.None, CultureInfo.InvariantCulture, out var slot) && slot < table.Length)
                table[slot] = audio.MyAudioClip;
        }
        return true;
    }

    public void PlayOrdianryMusic(OrdianryMusic kind, bool bLoop = false, bool bStopLoop = false, float volume = 1) =>
        Play(Slot(m_ListOrdianryAudio, (int)kind), bLoop, bStopLoop, volume);

    public void PlaySkillMusic(SkillMusic kind, bool bLoop = false, bool bStopLoop = false, float volume = 1) =>
        Play(Slot(m_ListSkillAudio, (int)kind), bLoop, bStopLoop, volume);

    /// <summary>The effect that a layout names; null where there is none of that name.</summary>
    public static OrdianryMusic? FindCue(string name) => name switch
    {
        "click" => OrdianryMusic.m_BtnMusic,
        "close" => OrdianryMusic.m_CloseUI,
        _ => Enum.TryParse<OrdianryMusic>(name, out var effect) ? effect : null,
    };

    /// <summary>Without a tune of this type the current one goes on.</summary>
    public void PlayerBGMusic(EffectBGType type)
    {
        if (Slot(m_ListBGAudio, (int)type) is { } clip)
            m_LoopAudio_1?.Play(clip, loop: true);
    }

    public void StopBgMusic() => m_LoopAudio_1?.Stop();

    public void StopLoopAudio() => m_LoopAudio?.Stop();

    /// <summary>A gift's sound; everything else steps back for a moment.</summary>
    public void PlayCharmMusic(OrdianryMusic kind)
    {
        m_Pause = GiftSeconds;
        SetVolumes(SoundRelax);
        if (m_LoopAudio_Gift is null || Slot(m_ListOrdianryAudio, (int)kind) is not { } clip)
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

    /// <summary>False, and nothing changes, where no loudness was saved.</summary>
    public bool LoadAudioValue()
    {
        if (RuntimeInfo.Instance.GetLocalFile(RuntimeInfo.Instance.GetAudioFileName()) is not { Length: 8 } data)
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
        if (m_Pause > 0 && (m_Pause -= delta) <= 0)
            Recover();
    }

    /// <summary>The next start makes new voices.</summary>
    public void Shutdown()
    {
        StopBgMusic();
        LogMgr.Log("关闭背景音乐");
        m_LoopAudio?.Dispose();
        m_LoopAudio_1?.Dispose();
        m_LoopAudio_Gift?.Dispose();
        m_LoopAudio = m_LoopAudio_1 = m_LoopAudio_Gift = null;
    }

    private void PlayCue(string name)
    {
        if (FindCue(name) is { } effect)
            PlayOrdianryMusic(effect);
    }

    private static IClip? Slot(IClip?[] table, int slot) => slot >= 0 && slot < table.Length ? table[slot] : null;

    private void Play(IClip? clip, bool loops, bool stopsLoop, float volume)
    {
        if (clip is null || stopsLoop && m_LoopAudio is null)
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

    // Twenty coins hop out at once: the same sound twenty times over would only be one that distorts. And a cannon that sounds the same with every shot
    // sounds like a machine, so each repetition is a little higher or lower.
    private void PlayOnce(IClip clip, float volume)
    {
        var since = m_LastPlayed.TryGetValue(clip, out var last) ? m_Time - last.At : double.MaxValue;
        if (since < TogetherSeconds && last.Volume >= volume)
            return;
        m_LastPlayed[clip] = (volume, m_Time);
        Sound.Play(clip, volume, since < RepeatSeconds ? 1 + MostDetuned * (2 * m_Chance.NextSingle() - 1) : 1);
    }

    private void SetVolumes(float share)
    {
        if (m_LoopAudio is not null)
            m_LoopAudio.Volume = BgValue * share;
        if (m_LoopAudio_1 is not null)
            m_LoopAudio_1.Volume = Value * share;
    }
}
