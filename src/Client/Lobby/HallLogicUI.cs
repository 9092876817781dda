using Dorvane.Client.App;

namespace Dorvane.Client.Lobby;

public sealed class HallLogicUI : ILogicUI
{
    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_HALL, null);
        LogicManager.Instance.InitCompletion();
        HallRunTimeInfo.Instance.IsReady = true;
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown() => HallRunTimeInfo.Instance.IsReady = false;
}
