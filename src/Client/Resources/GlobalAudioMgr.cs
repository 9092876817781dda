using Dorvane.Client.App;

namespace Dorvane.Client.Resources;

/// <summary>Music and sounds: none are built yet.</summary>
public sealed class GlobalAudioMgr : Singleton<GlobalAudioMgr>
{
    public void GlobalInit()
    {
    }

    public bool Init() => true;

    public void Update(float delta)
    {
    }

    public void Clear()
    {
    }

    public void Shutdown()
    {
    }

    public void PlayOrdianryMusic(OrdianryMusic kind, bool bLoop = false, bool bStopLoop = false, float volume = 1)
    {
    }
}
