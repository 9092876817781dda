using Dorvane.Client.App;

namespace Dorvane.Client.LogOn;

/// <summary>The first screen after the start. Logging on is not built yet.</summary>
public sealed class LogonLogicUI : ILogicUI
{
    private readonly LogonInitWnd m_First = new();

    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.ResetBackTex();
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_LOGON, null);
        GlobalLoading.Instance.Hide();
        m_First.OpenUI(OpenUIStyle.None);
        LogicManager.Instance.InitCompletion();
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown() => m_First.ShutDown();
}
