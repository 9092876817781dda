using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Lifts a panel above an on-screen keyboard while the player types into one of its fields.</summary>
public sealed class ChatViewAdaptMobileKeyBoard : Behaviour
{
    private Vector3 m_TansFirstPos;
    private Node? m_ActiveInput;
    private float m_InputBottom;

    /// <summary>
    /// Returns how many pixels of the screen the on-screen keyboard covers now. Always 0 on a desktop.
    /// </summary>
    public Func<int> KeyboardHeight { get; set; } = static () => 0;

    private static AdaptMobileKeyBoard Config => FishConfig.Instance.m_keyboardconfig;

    protected override void Start()
    {
        m_TansFirstPos = Node.Place;
        if (!Config.IsAndriodActive)
            LogMgr.Log("被关掉了功能");
    }

    protected override void LateUpdate(float seconds)
    {
        if (!Config.IsAndriodActive)
            return;

        // When the player chooses or leaves a field, the panel returns to its usual position, in which the new field is
        // measured.
        var input = FocusedFieldInPanel();
        if (input != m_ActiveInput)
        {
            Node.Place = m_TansFirstPos;
            m_ActiveInput = input;
            m_InputBottom = input is null ? 0 : BottomOf(input);
        }

        // Converts pixels to stage units, which count from the middle of the screen.
        var heightInUnits = KeyboardHeight() * Stage.Height / Resolution.Instance.m_nScreenHeight;
        var keyboardTop = heightInUnits - Stage.Height / 2;

        // A keyboard that ends below the middle doesn't lift the panel. If the keyboard closes while the field keeps
        // the focus, the panel stays lifted until the player leaves the field.
        if (input is null || keyboardTop <= 0)
            return;

        var lift = Math.Max(0, keyboardTop - m_InputBottom + Config.AndroidOffset);
        Node.Place = m_TansFirstPos + new Vector3(0, lift, 0);
    }

    /// <summary>Returns the text field of this panel that the player types into; null if there is none.</summary>
    private Node? FocusedFieldInPanel()
    {
        if (Node.Stage!.Touches.Focus is not TextField field)
            return null;
        return field.Node.IsInside(Node) ? field.Node : null;
    }

    private static float BottomOf(Node input) =>
        Vector3.Transform(new(0, input.Need<Widget>().Box.Bottom, 0), input.World).Y;
}
