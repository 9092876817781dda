namespace Dorvane.Client.Scene;

/// <summary>Lets new players try a better cannon: not built yet.</summary>
public sealed class SceneNewGuide
{
    public void InitObj() { }
    public void Update(float delta) { }
    public void ShutDown() { }
}
