using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Asks a player who leaves whether the hall should save his game for the next visit, or pay out the gold that he has
/// won in it.
/// </summary>
[Layout("QuibRes/Prefab/UI/", "QuibExit")]
public sealed class QuibExit : BaseWnd
{
    [At("All/LabelAllMoney")] private readonly Label m_AllMoney = null!;
    [At("Held/LabelCurmoney")] private readonly Label m_CurMoney = null!;

    private Action<byte>? m_Leave;

    protected override bool IsPopUp => true;

    /// <param name="leave">Receives 1 if the game is to be saved, 0 if the gold is to be paid out.</param>
    public void Ask(long allMoney, long curMoney, Action<byte> leave)
    {
        m_Leave = leave;
        OpenUI(OpenUIStyle.ScaleFade);
        m_AllMoney.Text = Utility.NumberToStr(allMoney);
        m_CurMoney.Text = Utility.NumberToStr(curMoney);
    }

    protected override void InitAndBindEvent()
    {
        const byte saveGame = 1;
        const byte payOutGold = 0;
        m_BaseWndObject!.OnClick("Answers/BtnSaveAndExit", () => m_Leave?.Invoke(saveGame));
        m_BaseWndObject!.OnClick("Answers/BtnNotSaveAndExit", () => m_Leave?.Invoke(payOutGold));
    }
}
