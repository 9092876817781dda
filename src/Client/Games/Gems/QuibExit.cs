using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>Asks whoever leaves whether the game waits for him, or he takes its gold along.</summary>
[Layout("QuibRes/Prefab/UI/", "QuibExit")]
public sealed class QuibExit : BaseWnd
{
    [At("All/LabelAllMoney")] private readonly Label m_AllMoney = null!;
    [At("Held/LabelCurmoney")] private readonly Label m_CurMoney = null!;

    private Action? m_CloseFunc;

    protected override bool IsPopUp => true;

    public void Ask(long allMoney, long curMoney, Action closeFunc)
    {
        m_CloseFunc = closeFunc;
        OpenUI(OpenUIStyle.ScaleFade);
        m_AllMoney.Text = Utility.NumberToStr(allMoney);
        m_CurMoney.Text = Utility.NumberToStr(curMoney);
    }

    protected override void InitAndBindEvent()
    {
        m_BaseWndObject!.OnClick("Answers/BtnSaveAndExit", () => Leave(1));
        m_BaseWndObject!.OnClick("Answers/BtnNotSaveAndExit", () =>
        {
            GlobalHallUIMgr.Instance.GameLogicMgr.ForgetLastBets();
            Leave(0);
        });
    }

    private void Leave(byte save)
    {
        RoleQuib.Instance.OnLeaveCarTable(save);
        m_CloseFunc?.Invoke();
    }
}
