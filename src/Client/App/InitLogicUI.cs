namespace Dorvane.Client.App;

/// <summary>The picture of the start and a bar that fills at its own pace.</summary>
public sealed class InitLogicUI : ILogicUI
{
    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.LoadInnerUpdateBackMat();
        GlobalLoading.Instance.Show();
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown()
    {
    }
}
