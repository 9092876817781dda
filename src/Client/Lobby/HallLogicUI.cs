using Dorvane.Client.App;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Lobby;

public sealed partial class HallLogicUI : ILogicUI
{
    private readonly HallWnd m_Lobby = new();

    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_HALL, null);
        m_Lobby.OpenUI(OpenUIStyle.None);
        HallRunTimeInfo.Instance.Login_UI = this;
        LogicManager.Instance.InitCompletion();
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        if (PlayerRole.Instance.RoleMe.GetNickName().StartsWith("Guest", StringComparison.Ordinal))
        {
            GlobalHallUIMgr.Instance.ShowChangeNickName();
            TutorialManager.Instance.Begin();
        }
        return true;
    }

    /// <summary>The hall has sent the player's record anew.</summary>
    public void ShowPlayer() => m_Lobby.ShowPlayer();

    public void Update(float delta)
    {
    }

    public void Shutdown()
    {
        HallRunTimeInfo.Instance.Login_UI = null;
        GlobalHallUIMgr.Instance.ShutDownChangeNickname();
        m_Lobby.ShutDown();
    }
}
