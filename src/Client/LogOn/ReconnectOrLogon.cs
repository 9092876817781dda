using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>For players who come back to a game table after a long time: on in the lobby, or off?</summary>
[Layout("ExtraRes/UI/Predab/", "ReconnectOrLogon")]
public sealed class ReconnectOrLogon : BaseWnd
{
    [At("Reconnect")] private readonly PushButton m_Reconnect = null!;
    [At("Logon")] private readonly PushButton m_Logon = null!;

    /// <summary>Who has slept finds the question wherever the hall has put him meanwhile.</summary>
    public override bool BelongsToPlace => false;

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
        foreach (var game in Windows.GameLogicMgr.Open.ToList())
        {
            game.LeaveTable();
            game.ShutDown();
            GlobalEffectMgr.Instance.ShutDownMessage(HallMessage.MessageType.MiniGame);
            Windows.ShutDownPayWnd();
            Windows.CloseNameCardUI();
        }
    }

    private void OnRecnnect()
    {
        LeaveTables();
        ShutDown();
    }

    private void OnLogon()
    {
        ShutDown();
        if (!Windows.AskToLeaveRoom() && LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL)
            LogicManager.Instance.LogOff();
    }
}
