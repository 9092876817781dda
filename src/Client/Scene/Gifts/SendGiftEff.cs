using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Shows the gifts that players throw at each other; any number can fly at once. A game with other seat positions than
/// the fish room has its own instance.
/// </summary>
public sealed class SendGiftEff(PanleLayer layer = default)
{
    private const string Folder = "SceneRes/UI/Gift/";
    private const byte Bomb = 4;

    private readonly List<CFlyGift> m_ListGift = [];
    private readonly List<(uint ItemID, Node Template)> m_GiftEffs = [];
    private Node? m_FlyGift;

    public void Init()
    {
        m_FlyGift = Load("FlyGift");
        m_GiftEffs.Clear();

        var charms = FishConfig.Instance.m_CharmInfo.CharmIndexMap.Values;
        foreach (var charm in charms.OrderBy(static charm => charm.Index))
            if (Load($"{charm.ItemID}") is { } effect)
                m_GiftEffs.Add((charm.ItemID, effect));
    }

    /// <summary>
    /// Shows a gift that flies from one client seat to another. If either is empty, does nothing and plays no sound.
    /// </summary>
    public void ShowGiftEff(byte bySource, byte byDest, byte byGiftIndex)
    {
        var source = SceneRuntime.PlayerMgr?.GetPlayer(bySource);
        var dest = SceneRuntime.PlayerMgr?.GetPlayer(byDest);
        if (source is not null && dest is not null)
            LetFly(source.Launcher.LauncherPos, dest.Launcher.LauncherPos, byGiftIndex, byDest);
    }

    /// <summary>Shows a gift that flies between two positions in window units.</summary>
    public void ShowGiftEffForBrolla(Vector2 source, Vector2 dest, byte byGiftIndex)
    {
        if (m_FlyGift is null)
            Init();
        LetFly(source, dest, byGiftIndex, destSeat: null);
    }

    public void Update(float delta)
    {
        for (var i = m_ListGift.Count - 1; i >= 0; i--)
        {
            var gift = m_ListGift[i];
            var isOver = gift.Update(delta);
            if (!isOver)
                continue;

            gift.Destroy();
            m_ListGift.RemoveAt(i);
        }
    }

    public void ShutDown()
    {
        m_ListGift.ForEach(static gift => gift.Destroy());
        m_ListGift.Clear();
    }

    private static Node? Load(string name) => ResManager.Instance.LoadObject<Node>(name, Folder, ResType.SceneRes);

    private void LetFly(Vector2 from, Vector2 to, byte index, byte? destSeat)
    {
        if (m_FlyGift is null || index >= m_GiftEffs.Count)
            return;
        GlobalAudioMgr.Instance.PlayCharmMusic(OrdianryMusic.m_Gift0 + index);
        var (item, effect) = m_GiftEffs[index];
        var gift = new CFlyGift(m_FlyGift, effect, icon: $"{item}", from, to, destSeat, isBomb: index == Bomb, layer);
        m_ListGift.Add(gift);
    }
}
