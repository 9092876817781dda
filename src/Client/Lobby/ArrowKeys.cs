using System.Numerics;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>Arrows lead the pointer from button to button, Enter clicks: whatever the mouse shows and does, they do too.</summary>
internal sealed class ArrowKeys
{
    /// <summary>A button straight ahead is nearer than one aside, and among several that are ahead the one whose middle is.</summary>
    private const float Aside = 6, OffMiddle = 0.1f;

    private static readonly (Key Key, Vector2 Way)[] m_Ways =
        [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    /// <summary>Where the keys have led the pointer, and in which window. Once the mouse has moved, Enter no longer means what lies there.</summary>
    private (Node? Window, Vector2 At) m_Led;

    /// <param name="panel">What lies in the middle of the lobby; a box above it comes first.</param>
    public void Update(Node panel)
    {
        var touches = RunningClient.Current.Stage.Touches;
        var way = m_Ways.FirstOrDefault(way => touches.WentDown(way.Key)).Way;
        if (way == default && !touches.WentDown(Key.Enter) || touches.Focus is not null)
            return;

        var (window, buttons) = (panel, ButtonsOf(panel).Concat(ButtonsOf(SceneObjMgr.Instance.m_UIPanelTransform)));
        if (WndManager.Instance is { HasTopWnd: true, TopWnd: var box } && ButtonsOf(box).Any())
            (window, buttons) = (box, ButtonsOf(box).OrderBy(IsWayOut));

        // The first is what Enter means to a player who has chosen nothing.
        var pointer = touches.Pointer;
        var at = m_Led == (window, pointer) ? pointer : Stage.PlaceOf(buttons.First().Node);
        if (way == default)
        {
            touches.Take(new(InputKind.Press, at));
            touches.Take(new(InputKind.Release, at));
            // What was chosen below a box is still chosen when the box is gone.
            touches.Take(new(InputKind.Move, pointer));
        }
        else if (Next(buttons, at, way) is { } next)
        {
            m_Led = (window, Stage.PlaceOf(next.Node));
            touches.Take(new(InputKind.Move, m_Led.At));
        }
    }

    /// <summary>Nobody leaves by pressing Enter once too often. Each way out is red.</summary>
    private static bool IsWayOut(PushButton button) => button.Node.Name == "CloseBtn" || button.Node.Get<Sprite>() is { Name: "button-red" };

    private static IEnumerable<PushButton> ButtonsOf(Node window) => window.All<PushButton>().Where(static button => button.Node.Visible);

    private static bool Covers(PushButton button, Vector2 point)
    {
        var way = Vector2.Abs(point - Stage.PlaceOf(button.Node)) * 2;
        var size = button.Node.Need<Widget>().Size;
        return way.X <= size.X && way.Y <= size.Y;
    }

    private static PushButton? Next(IEnumerable<PushButton> buttons, Vector2 from, Vector2 way)
    {
        var (least, best) = (float.MaxValue, (PushButton?)null);
        foreach (var button in buttons)
        {
            if (Covers(button, from))
                continue;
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
}
