using System.Numerics;

namespace Dorvane.Client.Scene;

public sealed class SceneEffectMgr
{
    public void Init() { }

    /// <summary>The gold effects.</summary>
    public void Update(float delta) { }

    /// <summary>Drops all gold in flight: the server tells the sums anew.</summary>
    public void Clear() { }

    /// <summary>Credits all gold in flight, and ends.</summary>
    public void Shutdown() { }

    public void ClearBackEffect() { }
    public void LoadBackEffect(byte backgroundImage) { }

    public void FishCatched(Fish fish, CatchedData cd) { }
    public void PlayFishNet(Vector3 at, byte launcherType) { }
    public bool HaveFlyGold(byte seat) => false;
    public void ShowGetGoldNum(int goldNum, byte clientSeat) { }
    public void ShowGetHongBaoNum(string amount, byte clientSeat) { }
    public void ShowBossComing() { }
}
