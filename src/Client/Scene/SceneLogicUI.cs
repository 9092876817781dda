using Dorvane.Client.App;

namespace Dorvane.Client.Scene;

public sealed partial class SceneLogicUI : ILogicUI
{
    public bool Init(ILogic logic, object? obj)
    {
        LogicManager.Instance.InitCompletion();
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown()
    {
    }
}
