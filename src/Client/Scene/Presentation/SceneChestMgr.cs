/*
 * Every method here has an empty body and the class keeps no state, so calls have no effect, in
 * any order and with any arguments.
 */
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>The chests are not built yet.</summary>
public sealed class SceneChestMgr
{
    public void Init() { }
    public void Update(float delta) { }
    public void Shutdown() { }
    public void ShowChestWindow(tagChestActionEvent action) { }
    public void HideChestWindow(bool isForced) { }
    public void OnOpenBox(bool isImmediate, uint index, uint rewardId, uint onceId, bool hasEffect) { }
    public void OnReset() { }
}
