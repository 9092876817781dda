using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>A great fish comes with drums and its own tune, which lasts until the last of them has gone.</summary>
internal sealed class BossAlarm
{
    /// <summary>The drums before the tune.</summary>
    private const float DrumSeconds = 2;

    private readonly SceneFishMgr m_Fish;
    private readonly Action m_Announce;
    private readonly HashSet<Fish> m_Bosses = [];
    private float m_Drums;
    private bool m_IsPlaying;

    public BossAlarm(SceneFishMgr fish, Action announce)
    {
        (m_Fish, m_Announce) = (fish, announce);
        fish.Launched += Meet;
        fish.Destroyed += Leave;
    }

    public void Update(float delta)
    {
        if (m_Bosses.Count == 0 || m_IsPlaying || (m_Drums -= delta) > 0)
            return;
        m_IsPlaying = true;
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound4);
    }

    public void Shutdown()
    {
        m_Fish.Launched -= Meet;
        m_Fish.Destroyed -= Leave;
    }

    private void Meet(Fish fish)
    {
        if (!fish.IsBossFish)
            return;
        m_Bosses.Add(fish);
        if (!fish.IsBossFishComming)
            return;
        (m_Drums, m_IsPlaying) = (DrumSeconds, false);
        GlobalAudioMgr.Instance.StopBgMusic();
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_bosscoming);
        m_Announce();
    }

    private void Leave(Fish fish, FishEnd end)
    {
        // When the room closes, the lobby's music is already chosen.
        if (!m_Bosses.Remove(fish) || m_Bosses.Count > 0 || end == FishEnd.Shutdown)
            return;
        m_IsPlaying = false;
        SceneSounds.PlayRoomTune();
    }
}
