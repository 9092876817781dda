using Dorvane.Client.App;

namespace Dorvane.Client.Scene;

public sealed partial class SceneLogic : ILogic
{
    public bool Init(ILogicUI logicUI, object? obj) => true;

    public void Update(float delta)
    {
    }

    public void LateUpdate(float delta)
    {
    }

    public void Shutdown()
    {
    }

    public void ResetScene(object? obj, bool bFirst)
    {
    }

    public void BackToHall(object? obj) => LogicManager.Instance.Back(obj);
}
