using System.Numerics;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>
/// Keyboard control of the lobby: the arrow keys move the pointer from button to button and Enter clicks, with the same
/// effects as the mouse. Enter only presses a button that an arrow key has chosen, so that a second press doesn't
/// answer a question that the player hasn't read.
/// </summary>
internal sealed class ArrowKeys
{
    /// <summary>
    /// Weights for choosing the next button in the direction of an arrow key. Each unit that a button is off to the
    /// side counts as much as SideWeight units of distance ahead. If it is straight ahead, only the fraction
    /// AlignedFraction of that counts, so that the best aligned button wins.
    /// </summary>
    private const float SideWeight = 6;
    private const float AlignedFraction = 0.1f;

    /// <summary>A button that is less far ahead than this is beside the current one.</summary>
    private const float LeastAhead = 8;

    private static readonly (Key Key, Vector2 Direction)[] m_Directions =
    [
        (Key.Left, new(-1, 0)),
        (Key.Right, new(1, 0)),
        (Key.Up, new(0, 1)),
        (Key.Down, new(0, -1)),
    ];

    private PushButton? m_Chosen;

    /// <summary>The chosen button's <see cref="Node.Returns"/> and position when it was chosen.</summary>
    private int m_ReturnsWhenChosen;
    private Vector2 m_ChosenPosition;

    private static Stage Stage => RunningClient.Current.Stage;

    /// <summary>
    /// Whether the pointer is still on the button that an arrow key has chosen. False once the mouse has moved, or the
    /// button was covered or hidden.
    /// </summary>
    private bool HasChosen =>
        m_Chosen is { } button
        && Stage.Touches.Pointer == m_ChosenPosition
        && Stage.Under(m_ChosenPosition) == button
        && button.Node.Returns == m_ReturnsWhenChosen;

    /// <param name="panel">The panel in the middle of the lobby. The first key press chooses one of its buttons, if
    /// possible.</param>
    public void Update(Node panel)
    {
        var touches = Stage.Touches;
        if (touches.Focus is not null)
            return;
        foreach (var (key, direction) in m_Directions)
        {
            if (!touches.WentDown(key))
                continue;
            var buttons = ButtonsOf(panel);
            if (HasChosen)
                Choose(NearestButton(buttons, m_ChosenPosition, direction));
            else
                Choose(FirstChoice(buttons));
            return;
        }
        if (touches.WentDown(Key.Enter) && HasChosen)
        {
            touches.Take(new(InputKind.Press, m_ChosenPosition));
            touches.Take(new(InputKind.Release, m_ChosenPosition));
        }
    }

    /// <summary>
    /// Returns the button that the first key press chooses: one that closes or leaves something only if there is no
    /// other. Null if there are no buttons.
    /// </summary>
    private static PushButton? FirstChoice(IEnumerable<PushButton> buttons)
    {
        PushButton? firstWayOut = null;
        foreach (var button in buttons)
        {
            if (!IsWayOut(button))
                return button;
            firstWayOut ??= button;
        }
        return firstWayOut;
    }

    /// <summary>Whether a button closes or leaves something, which its name or its red colour shows.</summary>
    private static bool IsWayOut(PushButton button) => button.Node.Name == "CloseBtn" || button.Look == "button-red";

    /// <summary>
    /// All buttons that a tap would reach, so none that are hidden or covered. Those of the panel come first.
    /// </summary>
    private static IEnumerable<PushButton> ButtonsOf(Node panel)
    {
        var ofPanel = panel.All<PushButton>();
        var ofAllWindows = SceneObjMgr.Instance.m_UIPanelTransform.All<PushButton>();
        return ofPanel.Concat(ofAllWindows).Where(IsReachable);
    }

    private static bool IsReachable(PushButton button)
    {
        var position = Stage.PlaceOf(button.Node);
        return Stage.Under(position) == button;
    }

    /// <summary>
    /// Returns the button to which an arrow key moves; null if there is none in its direction. A button straight ahead
    /// is preferred to a nearer one off to the side.
    /// </summary>
    private static PushButton? NearestButton(IEnumerable<PushButton> buttons, Vector2 from, Vector2 direction)
    {
        var leastCost = float.MaxValue;
        PushButton? best = null;
        foreach (var button in buttons)
        {
            var offset = Stage.PlaceOf(button.Node) - from;
            var ahead = Vector2.Dot(offset, direction);
            if (ahead <= LeastAhead)
                continue;
            var aside = (offset - direction * ahead).Length();
            var cost = CostOf(button, ahead, aside, isVertical: direction.Y != 0);
            if (cost < leastCost)
            {
                leastCost = cost;
                best = button;
            }
        }
        return best;
    }

    /// <summary>Rates a button: the lower its cost, the better it suits the arrow key.</summary>
    /// <param name="ahead">Distance to the button's middle in the direction of the key.</param>
    /// <param name="aside">Distance of the button's middle from the line straight ahead.</param>
    /// <param name="isVertical">Whether the key is up or down.</param>
    private static float CostOf(PushButton button, float ahead, float aside, bool isVertical)
    {
        var size = button.Node.Need<Widget>().Size;
        var sizeAcross = isVertical ? size.X : size.Y;
        // Negative if the line straight ahead crosses the button.
        var distanceToEdge = aside - sizeAcross / 2;
        var misalignment = Math.Max(distanceToEdge, aside * AlignedFraction);
        return ahead + SideWeight * misalignment;
    }

    private void Choose(PushButton? button)
    {
        if (button is null)
            return;
        m_Chosen = button;
        m_ReturnsWhenChosen = button.Node.Returns;
        m_ChosenPosition = Stage.PlaceOf(button.Node);
        Stage.Touches.Take(new(InputKind.Move, m_ChosenPosition));
    }
}
