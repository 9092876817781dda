using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>
/// Accompanies boss fish: their music plays until the last one has gone, and they taunt the players. If a fish's
/// arrival is announced, drums come first.
/// </summary>
internal sealed class BossAlarm
{
    /// <summary>How long the drums last before the music starts.</summary>
    private const float DrumSeconds = 2;

    private readonly SceneFishMgr m_Fish;
    private readonly Action m_Announce;
    private readonly Dictionary<Fish, BossTitle> m_Bosses = [];
    private readonly bool m_Taunts = ServerSetting.Instance.ReadServerConfig("taunt", true);

    /// <summary>Seconds until the drums end and the bosses' music may start.</summary>
    private float m_DrumsLeft;
    private bool m_IsMusicPlaying;

    /// <param name="announce">Shows the banner that announces a boss fish.</param>
    public BossAlarm(SceneFishMgr fish, Action announce)
    {
        m_Fish = fish;
        m_Announce = announce;
        fish.Launched += AddBoss;
        fish.Destroyed += RemoveBoss;
    }

    public void Update(float delta)
    {
        foreach (var (fish, title) in m_Bosses)
            title.UpdatePos(fish);
        if (m_Bosses.Count == 0 || m_IsMusicPlaying)
            return;

        m_DrumsLeft -= delta;
        if (m_DrumsLeft > 0)
            return;

        m_IsMusicPlaying = true;
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound4);
    }

    public void Shutdown()
    {
        m_Fish.Launched -= AddBoss;
        m_Fish.Destroyed -= RemoveBoss;
        foreach (var title in m_Bosses.Values)
            title.ShutDown();
    }

    private void AddBoss(Fish fish)
    {
        if (!fish.IsBossFish)
            return;
        var title = new BossTitle();
        if (m_Taunts)
            title.Init(fish.FishType, fish.Tank.Chance);
        title.UpdatePos(fish);
        m_Bosses.Add(fish, title);
        if (!fish.IsBossFishComming)
            return;
        m_DrumsLeft = DrumSeconds;
        m_IsMusicPlaying = false;
        GlobalAudioMgr.Instance.StopBgMusic();
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_bosscoming);
        m_Announce();
    }

    private void RemoveBoss(Fish fish, FishEnd end)
    {
        if (!m_Bosses.Remove(fish, out var title))
            return;
        title.ShutDown();
        // When the room closes, the room's music must not start again: the lobby's follows.
        if (m_Bosses.Count > 0 || end == FishEnd.Shutdown)
            return;
        m_IsMusicPlaying = false;
        SceneSounds.PlayRoomTune();
    }
}
