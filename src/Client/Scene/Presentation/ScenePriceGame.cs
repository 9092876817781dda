using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>The window of the room's challenge: not built yet.</summary>
public sealed class ScenePriceGame
{
    public void OpenUI() { }
    public void SetRoomID(JoinRoomData jrd) { }
    public void Update(float delta) { }
    public void ShutDown() { }
}
