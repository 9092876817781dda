namespace Dorvane.Client.App;

/// <summary>Shows the start-up background. The progress bar in front of it is already open.</summary>
public sealed class InitLogicUI : ILogicUI
{
    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.LoadInnerUpdateBackMat();
        return true;
    }

    public void Update(float delta) { }

    public void Shutdown() { }
}
