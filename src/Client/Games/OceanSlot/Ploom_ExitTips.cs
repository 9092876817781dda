using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Asks a player who still has free spins whether he really wants to leave.</summary>
[Layout("PloomRes/Prefab/", "Ploom_ExitTips")]
public sealed class Ploom_ExitTips : BaseWnd
{
    private Action? m_CloseMain;

    protected override bool IsPopUp => true;

    public void Ask(Action closeMain)
    {
        m_CloseMain = closeMain;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_BaseWndObject!.OnClick("Answers/OK", () =>
        {
            ShutDown();
            m_CloseMain?.Invoke();
        });
        m_BaseWndObject!.OnClick("Answers/Cancel", OnClose);
    }
}
