using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Shows chests and cards on the backs of fish. If the player catches such a fish, its package flies to him. On a fish
/// caught by others it just vanishes.
/// </summary>
/// <param name="takeBox">Called when the player has caught a chest, with its position on the screen.</param>
/// <param name="takeCard">Called when the player has caught a card. The card now belongs to the handler.</param>
internal sealed class FishPackages(Action<Vector2> takeBox, Action<Node> takeCard)
{
    /// <summary>Position on the fish's back, as a fraction of the fish's height.</summary>
    private const float Height = 0.85f;

    private const float LeastScale = 0.6f;
    private const float MostScale = 1.3f;

    /// <summary>Length in window units of a fish whose package is shown at scale 1.</summary>
    private const float FishOfFullSize = 150;

    private readonly Dictionary<Fish, Carried> m_Shown = [];
    private SceneFishMgr? m_Fish;
    private Node? m_Layer;

    public void Init()
    {
        m_Fish = SceneRuntime.FishMgr!;
        m_Fish.Destroyed += OnFishGone;
        m_Layer = new("Packages", SceneObjMgr.Instance.m_UIPanelTransform);
        // Draw the packages below the nets and sparks.
        m_Layer.Add(new Pane { Depth = -2 });
    }

    public void Update()
    {
        foreach (var fish in m_Fish!.FishList)
            if (fish.PackageType is { } package && !m_Shown.ContainsKey(fish))
                m_Shown.Add(fish, Load(package));
        foreach (var (fish, carried) in m_Shown)
            if (carried.Node is { } node)
                PlaceOnBack(node, fish);
    }

    /// <summary>True if the player has caught a fish with a chest, and it is still dying.</summary>
    public bool IsAnyDying()
    {
        foreach (var (fish, carried) in m_Shown)
            if (carried.IsChest && fish.CatchSeat == SceneRuntime.MyClientSeat)
                return true;
        return false;
    }

    public void Shutdown()
    {
        m_Fish?.Destroyed -= OnFishGone;
        m_Fish = null;
        m_Shown.Clear();
        m_Layer?.Drop();
    }

    private static void PlaceOnBack(Node node, Fish fish)
    {
        node.Shown = fish.Position.Z > ConstValue.NEAR_Z;
        if (!node.Shown)
            return;

        var height = Height * fish.Data.Size.Y * fish.Scale;
        var back = fish.Position + Vector3.Transform(new(0, height, 0), fish.Rotation);
        node.Place = new(Lens.ToScreen(back), 0);
        node.Scale = new(Math.Clamp(fish.LengthOnScreen / FishOfFullSize, LeastScale, MostScale));
    }

    /// <summary>
    /// Creates a card if the reward is given at once, otherwise a chest. Nothing is shown for a package that is missing
    /// in the configuration tables, or whose immediate reward isn't exactly one item.
    /// </summary>
    private Carried Load(byte package)
    {
        if (FishConfig.Instance.m_ChestInfo.ChestMap.GetValueOrDefault(package) is not { } chest)
        {
            StrayIds.Instance.Tell("chest", package);
            return default;
        }
        if (chest.ImmediateRewardid == 0)
            return new(CopyTemplate("FishBox"), IsChest: true);

        var items = FishConfig.Instance.GetRewardOnceByID(chest.ImmediateRewardid)?.RewardItemVec ?? [];
        if (items.Count != 1)
            return default;

        var card = CopyTemplate("FishCard");
        card?.SetSprite("Item", $"{items[0].ItemID}");
        return new(card, IsChest: false);
    }

    private Node? CopyTemplate(string template) =>
        ResManager.Instance.LoadObject<Node>(template, "SceneRes/UI/", ResType.SceneRes)?.CopyUnder(m_Layer!);

    private void OnFishGone(Fish fish, FishEnd end)
    {
        if (!m_Shown.Remove(fish, out var carried))
            return;

        if (carried.Node is not { } node)
            return;

        var isWon = end == FishEnd.Usual && fish.CatchSeat == SceneRuntime.MyClientSeat;
        if (!isWon)
            node.Drop();
        else if (carried.IsChest)
        {
            takeBox(node.Place.AsVector2());
            node.Drop();
        }
        else
            takeCard(node);
    }

    private readonly record struct Carried(Node? Node, bool IsChest);
}
