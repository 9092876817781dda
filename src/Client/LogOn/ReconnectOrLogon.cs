using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Asks the player whether he wants to return to the lobby or log off. Shown when the program comes back after a while
/// in the background, if a game with a banker was open. A player who has paid for his position in the queue to be the
/// banker isn't asked.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "ReconnectOrLogon")]
public sealed class ReconnectOrLogon : BaseWnd
{
    [At("Reconnect")] private readonly PushButton m_Reconnect = null!;
    [At("Logon")] private readonly PushButton m_Logon = null!;

    /// <summary>
    /// False: the question stays open if the hall has moved the player to another screen while he was away.
    /// </summary>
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
        var isAsked = Windows.AskToLeaveRoom();
        if (!isAsked && LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL)
            LogicManager.Instance.LogOff();
    }
}
