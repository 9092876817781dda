using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>Asks whoever leaves whether the game waits for him, or he takes its gold along.</summary>
[Layout("QuibRes/Prefab/UI/", "QuibExit")]
public sealed class QuibExit : BaseWnd
{
    [At("All/LabelAllMoney")] private readonly Label m_AllMoney = null!;
    [At("Held/LabelCurmoney")] private readonly Label m_CurMoney = null!;

    private Action<byte>? m_Leave;

    protected override bool IsPopUp => true;

    /// <param name="leave">Gets 1 from a player who goes on with his game next time.</param>
    public void Ask(long allMoney, long curMoney, Action<byte> leave)
    {
        m_Leave = leave;
        OpenUI(OpenUIStyle.ScaleFade);
        m_AllMoney.Text = Utility.NumberToStr(allMoney);
        m_CurMoney.Text = Utility.NumberToStr(curMoney);
    }

    protected override void InitAndBindEvent()
    {
        m_BaseWndObject!.OnClick("Answers/BtnSaveAndExit", () => m_Leave?.Invoke(1));
        m_BaseWndObject!.OnClick("Answers/BtnNotSaveAndExit", () => m_Leave?.Invoke(0));
    }
}
