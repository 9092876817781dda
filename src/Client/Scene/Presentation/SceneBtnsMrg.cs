namespace Dorvane.Client.Scene;

public sealed class SceneBtnsMrg
{
    public void Init() { }
    public void UpdateWarningState() { }

    /// <summary>The base button loses its mark.</summary>
    public void BaseBtnHide() { }

    public void Shutdown() { }
}
