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
    /// side counts as much as Aside units of distance ahead. If it is straight ahead, only the fraction OffMiddle of
    /// that counts, so that the best aligned button wins.
    /// </summary>
    private const float Aside = 6;
    private const float OffMiddle = 0.1f;

    private static readonly (Key Key, Vector2 Way)[] m_Ways =
    [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    private PushButton? m_Chosen;
    private int m_Returns;
    private Vector2 m_At;

    private static Stage Stage => RunningClient.Current.Stage;

    /// <summary>
    /// Whether the pointer is still on the button that an arrow key has chosen. False once the mouse has moved, or the
    /// button was covered or hidden.
    /// </summary>
    private bool HasChosen =>
        m_Chosen is { } button
        && Stage.Touches.Pointer == m_At
        && Stage.Under(m_At) == button
        && button.Node.Returns == m_Returns;

    /// <param name="panel">The panel in the middle of the lobby. The first key press chooses one of its buttons, if
    /// possible.</param>
    public void Update(Node panel)
    {
        var touches = Stage.Touches;
        if (touches.Focus is not null)
            return;
        var way = m_Ways.FirstOrDefault(way => touches.WentDown(way.Key)).Way;
        if (way != default)
            Choose(HasChosen ? Next(ButtonsOf(panel), m_At, way) : ButtonsOf(panel).OrderBy(IsWayOut).FirstOrDefault());
        else if (touches.WentDown(Key.Enter) && HasChosen)
        {
            touches.Take(new(InputKind.Press, m_At));
            touches.Take(new(InputKind.Release, m_At));
        }
    }

    /// <summary>
    /// Whether a button closes or leaves something, which its name or its red colour shows. The first key press chooses
    /// one only if there is no other.
    /// </summary>
    private static bool IsWayOut(PushButton button) => button.Node.Name == "CloseBtn" || button.Look == "button-red";

    /// <summary>
    /// All buttons that a tap would reach, so none that are hidden or covered. Those of the panel come first.
    /// </summary>
    private static IEnumerable<PushButton> ButtonsOf(Node panel) =>
        panel
            .All<PushButton>()
            .Concat(SceneObjMgr.Instance.m_UIPanelTransform.All<PushButton>())
            .Where(static button => Stage.Under(Stage.PlaceOf(button.Node)) == button);

    private static PushButton? Next(IEnumerable<PushButton> buttons, Vector2 from, Vector2 way)
    {
        var least = float.MaxValue;
        var best = (PushButton?)null;
        foreach (var button in buttons)
        {
            var to = Stage.PlaceOf(button.Node) - from;
            var ahead = Vector2.Dot(to, way);
            var aside = (to - way * ahead).Length();
            var half = Vector2.Dot(button.Node.Need<Widget>().Size, Vector2.One - Vector2.Abs(way)) / 2;
            var cost = ahead + Aside * Math.Max(aside - half, aside * OffMiddle);
            if (ahead > 8 && cost < least)
            {
                least = cost;
                best = button;
            }
        }
        return best;
    }

    private void Choose(PushButton? button)
    {
        if (button is null)
            return;
        (m_Chosen, m_Returns, m_At) = (button, button.Node.Returns, Stage.PlaceOf(button.Node));
        Stage.Touches.Take(new(InputKind.Move, m_At));
    }
}
