using Dorvane.Client.App;
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>For players who come back to a game table after a long time: on in the lobby, or off?</summary>
[Layout("ExtraRes/UI/Predab/", "ReconnectOrLogon")]
public sealed class ReconnectOrLogon : BaseWnd
{
    [At("Reconnect")] private readonly PushButton m_Reconnect = null!;
    [At("Logon")] private readonly PushButton m_Logon = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    protected override void InitAndBindEvent()
    {
        m_Reconnect.Clicked += OnRecnnect;
        m_Logon.Clicked += OnLogon;
    }

    private static void LeaveTables()
    {
        var games = PlayerRole.Instance.RoleMiNiGame;
        (bool IsOpen, Action Leave, Action Close)[] tables =
        [
            (Windows.GetCarLogicMgr, games.OnLeaveCarTable, Windows.CarShutDown),
            (Windows.IsBrollaRunning, games.OnLeaveBrollaTable, Windows.BrollaShutDown),
            (Windows.GetWendrelMgr, games.OnLeaveDialTable, Windows.BrollaShutDown),
        ];
        foreach (var (isOpen, leave, close) in tables)
        {
            if (!isOpen)
                continue;
            leave();
            close();
            GlobalEffectMgr.Instance.ShutDownMessage(HallMessage.MessageType.MiniGame);
            Windows.ShutDownPayWnd();
            Windows.ShutDownNameCardsUI();
        }
    }

    private void OnRecnnect()
    {
        PlayBtnMusic();
        LeaveTables();
        ShutDown();
    }

    private void OnLogon()
    {
        PlayBtnMusic();
        ShutDown();
        if (SceneRuntime.SceneLogic is { } scene)
            scene.AskToLeave(null);
        else if (HallRunTimeInfo.Instance.IsReady)
            LogicManager.Instance.LogOff();
    }
}
