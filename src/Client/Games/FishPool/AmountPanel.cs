using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Lets the player type how much he wants to feed or sell, in kilos or thousands of units.</summary>
public sealed class AmountPanel
{
    private const ulong Thousand = 1000;

    private readonly Node m_Panel;
    private readonly TextField m_Input;

    /// <param name="choose">Gets the units.</param>
    public AmountPanel(Node panel, Action<ulong> choose)
    {
        (m_Panel, m_Input) = (panel, panel.At("GaemIDInput").Need<TextField>());
        panel.OnClick("CloseBtn", Hide);
        panel.OnClick("ConfirmBtn", () =>
        {
            if (m_Input.Text.Length > 0 && Utility.GetInputValue(m_Input.Text) is not 0 and var typed)
                choose(typed * Thousand);
        });
    }

    public void Show()
    {
        m_Input.Text = "";
        m_Panel.Shown = true;
    }

    public void Hide() => m_Panel.Shown = false;
}
