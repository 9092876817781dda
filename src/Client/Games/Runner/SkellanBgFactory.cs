using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Runner;

/// <summary>
/// The scenery and obstacles of Penguin Run. Each layer is an endless chain of pieces that move from right to left.
/// Each piece is a copy of a randomly chosen template, and is removed when it is far behind the left edge.
/// </summary>
public sealed class SkellanBgFactory
{
    private const string TopParent = "m_BgTop";
    private const string Touch = "Touch";
    private const int HalfWidth = (int)Stage.Width / 2;

    /// <summary>A piece is removed when its centre is left of this position.</summary>
    private const int RemovedBehindX = -2 * HalfWidth;

    /// <summary>
    /// Units by which a piece extends beyond the upper or lower edge of the scene, apart from its random offset.
    /// </summary>
    private const int CreaterDiffDis = 10;

    private readonly Bodies m_Bodies;
    private readonly Random m_Chance;
    private readonly List<Layer> m_Layers = [];
    private readonly List<SkellanScroll> m_Pieces = [];

    /// <param name="templates">Parent of the templates, which are named after their layer and numbered, such as
    /// "Pillars_00". A template's child "Touch" is the area that the player can collide with.</param>
    /// <param name="bgTop">Parent of the pieces at the upper edge of the scene; <paramref name="bgBottom"/> is that of
    /// the pieces at the lower edge.</param>
    public SkellanBgFactory(
        IEnumerable<SkellanBgConfig> layers,
        Node templates,
        Node bgTop,
        Node bgBottom,
        Bodies bodies,
        Random chance
    )
    {
        m_Bodies = bodies;
        m_Chance = chance;
        foreach (var config in layers.OrderBy(static layer => layer.SpriteDepth))
        {
            var ownTemplates = TemplatesOf(config, templates);
            var name = $"{config.m_BgType}";
            var top = new Node(name, bgTop);
            var bottom = new Node(name, bgBottom);
            m_Layers.Add(new(config, ownTemplates, top, bottom));
        }
    }

    /// <summary>Removes all pieces and starts every layer again.</summary>
    public void Init()
    {
        foreach (var piece in m_Pieces)
            RemovePiece(piece);
        m_Pieces.Clear();
        foreach (var layer in m_Layers)
            CreatBg(layer, layer.Config.FisrtInitPos.X);
    }

    /// <param name="speedIncreases">How many times the speed has increased during this run.</param>
    public void Update(float delta, uint speedIncreases)
    {
        // Pieces that ExtendLayer adds don't move before the next frame: they were placed right behind a piece that has
        // already moved in this one.
        var count = m_Pieces.Count;
        for (var i = 0; i < count; i++)
        {
            var piece = m_Pieces[i];
            var x = piece.X - piece.Config.GetSpeed(speedIncreases) * delta;
            piece.MoveTo(new(x, piece.Node.Place.Y));
            if (piece.IsNewest && piece.X < HalfWidth)
                ExtendLayer(piece);
        }
        for (var i = m_Pieces.Count - 1; i >= 0; i--)
            if (m_Pieces[i].X < RemovedBehindX)
            {
                RemovePiece(m_Pieces[i]);
                m_Pieces.RemoveAt(i);
            }
    }

    internal static Vector2 PlaceInScene(Node piece) =>
        new(piece.Place.X, piece.Place.Y + piece.Parent!.Parent!.Place.Y);

    private static Vector2 SizeOf(Node node) => node.Get<Widget>()?.Size ?? default;

    private static List<Node> TemplatesOf(SkellanBgConfig layer, Node templates)
    {
        var found = new List<Node>();
        for (var i = 0; i < (int)layer.RandNum; i++)
        {
            var template = templates.Find($"{layer.m_BgType}_0{i}");
            // Leaves out templates without a width: a chain of them would never reach the right edge, and CreatBg would
            // never end.
            if (template is not null && SizeOf(template).X >= 1)
                found.Add(template);
        }
        return found;
    }

    /// <summary>Continues the layer behind its newest piece, which has entered the window.</summary>
    private void ExtendLayer(SkellanScroll piece)
    {
        piece.IsNewest = false;
        var layer = m_Layers.Find(candidate => candidate.Config == piece.Config)!;
        CreatBg(layer, piece.End);
    }

    /// <summary>
    /// Adds pieces to a layer, the first one at <paramref name="x"/>, until one lies beyond the right edge of the
    /// window.
    /// </summary>
    private void CreatBg(Layer layer, float x)
    {
        while (layer.Templates.Count > 0)
        {
            var piece = Create(layer, x);
            m_Pieces.Add(piece);
            piece.IsNewest = piece.X >= HalfWidth;
            if (piece.IsNewest)
                return;
            x = piece.End;
        }
    }

    private SkellanScroll Create(Layer layer, float x)
    {
        var config = layer.Config;
        var isTop = config.IsRandParents ? TossCoin() : config.m_Parents == TopParent;
        var template = layer.Templates[m_Chance.Next(layer.Templates.Count)];
        var node = template.CopyUnder(isTop ? layer.Top : layer.Bottom);
        // Templates that are used at both edges are drawn for the lower one.
        var isTurned = config.IsRandParents && isTop;
        if (isTurned)
            node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);

        var gap = RandomGap(config);
        // The piece's y is 0 at the edge of the scene that it belongs to, and points up at both edges.
        var distanceFromEdge = RandomDistanceFromEdge(config, node);
        var y = isTop ? -distanceFromEdge : distanceFromEdge;

        var (body, touchCentre) = AddTouch(node, isTurned);
        var width = (int)SizeOf(node).X;
        var piece = new SkellanScroll(config, node, width, body, touchCentre);
        piece.MoveTo(new(x + gap, y));
        return piece;
    }

    private bool TossCoin() => m_Chance.Next(2) == 1;

    /// <summary>Random distance between a piece and the one before it; 0 for a layer without gaps.</summary>
    private int RandomGap(SkellanBgConfig layer)
    {
        var hasGaps = layer.RandDis_x_Min != 0 && layer.RandDis_x_Max != 0;
        return hasGaps ? m_Chance.Next(layer.RandDis_x_Min, layer.RandDis_x_Max) : 0;
    }

    /// <summary>
    /// Random distance from the edge of the scene to the centre of a piece. A part of the piece lies beyond the edge,
    /// unless the layer's random offset is negative enough to let the piece float inside.
    /// </summary>
    private int RandomDistanceFromEdge(SkellanBgConfig layer, Node piece)
    {
        var randomOffset = m_Chance.Next(layer.RandDix_Y_Min, layer.RandDix_Y_Max);
        var partBeyondEdge = CreaterDiffDis + randomOffset;
        var height = (int)SizeOf(piece).Y;
        return height / 2 - partBeyondEdge;
    }

    /// <summary>
    /// Adds the area of a piece that the player can collide with. Returns it and its centre, relative to that of the
    /// piece; null if the piece has no such area.
    /// </summary>
    private (Body? Body, Vector2 Centre) AddTouch(Node piece, bool isTurned)
    {
        var touch = piece.Find(Touch);
        if (touch is null)
            return (null, default);
        var body = new Body(piece.Name, place: default, SizeOf(touch));
        m_Bodies.Add(body);
        var y = isTurned ? -touch.Place.Y : touch.Place.Y;
        return (body, new(touch.Place.X, y));
    }

    private void RemovePiece(SkellanScroll piece)
    {
        piece.Node.Drop();
        if (piece.Body is { } body)
            m_Bodies.Remove(body);
    }

    private sealed record Layer(SkellanBgConfig Config, IReadOnlyList<Node> Templates, Node Top, Node Bottom);
}
