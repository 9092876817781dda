using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>
/// Base class of the lobby's panels, except the head bar. Unless a panel chooses another layer, it is below all other
/// windows.
/// </summary>
public abstract class HallLoginUI_BaseWind : BaseWnd
{
    private const float RiseSeconds = 0.22f;
    private const float SecondsBetween = 0.015f;
    private const float RiseHeight = 26;

    protected override PanleLayer Layer => PanleLayer.Normal;

    protected static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    /// <summary>Loads the layout in advance, so that the panel opens without a delay.</summary>
    public void Load() => ResManager.Instance.LoadLayout(GetType());

    /// <summary>Draws attention to a node: it keeps growing and shrinking gently.</summary>
    protected static void Pulsate(Node node) =>
        node.Stage?.Motions.Scale(node, Vector3.One, new(1.07f), 0.8f, new(Ease.Smooth, 0, Repeat.Swing));

    /// <summary>Fades nodes in, one after the other, while they rise to their positions.</summary>
    protected static void RiseIn(IEnumerable<Node> nodes)
    {
        var delay = 0f;
        foreach (var node in nodes)
        {
            var end = node.Place;
            var start = end - new Vector3(0, RiseHeight, 0);
            node.Stage?.Motions.Place(node, start, end, RiseSeconds, new(Ease.Spring, delay));
            node.Stage?.Motions.Alpha(node, 0, 1, RiseSeconds, new(Ease.Out, delay));
            delay += SecondsBetween;
        }
    }
}
