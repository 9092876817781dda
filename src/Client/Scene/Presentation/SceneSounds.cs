using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>Sounds of the table. What the other players do is softer.</summary>
internal static class SceneSounds
{
    private const float Others = 0.3f;

    public static void PlayRoomTune() => GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound1);

    public static void Play(OrdianryMusic sound, byte clientSeat) =>
        GlobalAudioMgr.Instance.PlayOrdianryMusic(sound, volume: clientSeat == SceneRuntime.MyClientSeat ? 1 : Others);
}
