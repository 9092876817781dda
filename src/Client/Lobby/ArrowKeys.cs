using System.Numerics;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>
/// Arrows lead the pointer from button to button, Enter clicks: whatever the mouse shows and does, they do too. Enter presses nothing that no arrow has chosen:
/// whoever presses it twice hasn't read the question.
/// </summary>
internal sealed class ArrowKeys
{
    /// <summary>A button straight ahead is nearer than one aside, and among several that are ahead the one whose middle is.</summary>
    private const float Aside = 6, OffMiddle = 0.1f;

    private static readonly (Key Key, Vector2 Way)[] m_Ways =
        [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    private PushButton? m_Chosen;
    private int m_Returns;
    private Vector2 m_At;

    private static Stage Stage => RunningClient.Current.Stage;

    /// <summary>No longer once the mouse has moved, or when something else lies there.</summary>
    private bool HasChosen => m_Chosen is { } button && Stage.Touches.Pointer == m_At && Stage.Under(m_At) == button && button.Node.Returns == m_Returns;

    /// <param name="panel">What lies in the middle of the lobby: its buttons come first.</param>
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

    /// <summary>Each way out is red.</summary>
    private static bool IsWayOut(PushButton button) => button.Node.Name == "CloseBtn" || button.Look == "button-red";

    /// <summary>Those that a finger could press.</summary>
    private static IEnumerable<PushButton> ButtonsOf(Node panel) =>
        panel.All<PushButton>().Concat(SceneObjMgr.Instance.m_UIPanelTransform.All<PushButton>()).Where(static button => Stage.Under(Stage.PlaceOf(button.Node)) == button);

    private static PushButton? Next(IEnumerable<PushButton> buttons, Vector2 from, Vector2 way)
    {
        var (least, best) = (float.MaxValue, (PushButton?)null);
        foreach (var button in buttons)
        {
            var to = Stage.PlaceOf(button.Node) - from;
            var ahead = Vector2.Dot(to, way);
            var aside = (to - way * ahead).Length();
            var half = Vector2.Dot(button.Node.Need<Widget>().Size, Vector2.One - Vector2.Abs(way)) / 2;
            var cost = ahead + Aside * Math.Max(aside - half, aside * OffMiddle);
            if (ahead > 8 && cost < least)
                (least, best) = (cost, button);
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
