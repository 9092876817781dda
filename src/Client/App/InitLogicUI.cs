namespace Dorvane.Client.App;

/// <summary>The picture of the start; the bar before it shows since the packs are opened.</summary>
public sealed class InitLogicUI : ILogicUI
{
    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.LoadInnerUpdateBackMat();
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown()
    {
    }
}
