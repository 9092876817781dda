using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// Asks the player for an amount to feed or sell: in thousands of units of feed, or in kilograms of fish.
/// </summary>
public sealed class AmountPanel
{
    private const ulong Thousand = 1000;

    private readonly Node m_Panel;
    private readonly TextField m_Input;

    /// <param name="choose">Receives the amount, in units of feed or grams of fish.</param>
    public AmountPanel(Node panel, Action<ulong> choose)
    {
        m_Panel = panel;
        m_Input = panel.At("GaemIDInput").Need<TextField>();
        panel.OnClick("CloseBtn", Hide);
        m_Input.Submitted += _ => Choose();
        panel.OnClick("ConfirmBtn", Choose);

        void Choose()
        {
            if (m_Input.Text.Length == 0)
            {
                FocusInput();
                return;
            }
            var thousands = Utility.GetInputValue(m_Input.Text);
            if (thousands != 0)
                choose(thousands * Thousand);
        }
    }

    public void Show()
    {
        m_Input.Text = "";
        m_Panel.Shown = true;
        FocusInput();
    }

    public void Hide() => m_Panel.Shown = false;

    /// <summary>Draws attention to the input field, and gives it the keyboard focus.</summary>
    private void FocusInput()
    {
        m_Panel.Stage!.Touches.Focus = m_Input;
        m_Panel.Stage!.Motions.Scale(m_Input.Node, new(1.12f), Vector3.One, 0.3f, new(Ease.Spring));
    }
}
