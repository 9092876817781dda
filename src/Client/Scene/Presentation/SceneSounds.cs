using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>Plays the sounds of a fish room. Sounds caused by other players are quieter.</summary>
internal static class SceneSounds
{
    private const float Others = 0.3f;

    public static void PlayRoomTune() => GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound1);

    public static void Play(OrdianryMusic sound, byte clientSeat) =>
        GlobalAudioMgr.Instance.PlayOrdianryMusic(sound, volume: clientSeat == SceneRuntime.MyClientSeat ? 1 : Others);
}
