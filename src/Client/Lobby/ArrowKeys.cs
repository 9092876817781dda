using System.Numerics;
using Dorvane.Client.App;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>Arrows lead the pointer from button to button, Enter clicks: whatever the mouse shows and does, they do too.</summary>
internal sealed class ArrowKeys
{
    /// <summary>A button straight ahead is nearer than one aside.</summary>
    private const float Aside = 2.5f;

    private static readonly (Key Key, Vector2 Way)[] m_Ways =
        [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    /// <summary>Where the keys have led the pointer. Once the mouse has moved, Enter no longer means what lies under it.</summary>
    private Vector2? m_Led;

    /// <param name="panel">Its first button is what Enter means to a player who has chosen nothing.</param>
    public void Update(HallLoginUI_BaseWind panel, HallLoginUI_BaseWind around)
    {
        var touches = RunningClient.Current.Stage.Touches;
        var isEnter = touches.WentDown(Key.Enter);
        var way = m_Ways.FirstOrDefault(way => touches.WentDown(way.Key)).Way;
        if (!isEnter && way == default || touches.Focus is not null || panel.Buttons.FirstOrDefault() is not { } first)
            return;

        if (way != default)
        {
            if (Next([.. panel.Buttons, .. around.Buttons], m_Led ?? Stage.PlaceOf(first.Node), way) is not { } next)
                return;
            m_Led = Stage.PlaceOf(next.Node);
            touches.Take(new(InputKind.Move, m_Led.Value));
            return;
        }
        var at = m_Led == touches.Pointer ? touches.Pointer : Stage.PlaceOf(first.Node);
        m_Led = null;
        touches.Take(new(InputKind.Press, at));
        touches.Take(new(InputKind.Release, at));
    }

    private static bool Covers(PushButton button, Vector2 point)
    {
        var way = Vector2.Abs(point - Stage.PlaceOf(button.Node)) * 2;
        var size = button.Node.Need<Widget>().Size;
        return way.X <= size.X && way.Y <= size.Y;
    }

    private static PushButton? Next(IReadOnlyList<PushButton> buttons, Vector2 from, Vector2 way)
    {
        var (least, best) = (float.MaxValue, (PushButton?)null);
        foreach (var button in buttons)
        {
            if (Covers(button, from))
                continue;
            var to = Stage.PlaceOf(button.Node) - from;
            var ahead = Vector2.Dot(to, way);
            var cost = ahead + Aside * (to - way * ahead).Length();
            if (ahead > 8 && cost < least)
                (least, best) = (cost, button);
        }
        return best;
    }
}
