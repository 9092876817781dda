using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Coins on their way from fish to players, and the amounts that pop up. A coin's gold is credited when it arrives.</summary>
public sealed class SceneGoldEffect
{
    private const float CoinSize = 50, Unit = Stage.UnitsOfWorld;

    /// <summary>What unfolds at the left side ends here, and the skills' buttons begin.</summary>
    private const float PanelsEnd = -328, SkillsBegin = 496;

    /// <summary>Medals and diamonds lie there for a while to be looked at.</summary>
    private const float PreciousRest = 1.5f;

    private readonly List<GoldEffectData> m_Coins = [];
    private readonly List<BossFishGoldResult> m_Results = [];
    private readonly Picture[][] m_Frames;
    private readonly Random m_Chance;
    private readonly CatchSparks m_Sparks;
    private readonly Node m_Layer;
    private readonly Stamps m_Sheet;
    private readonly Amounts m_Amounts;

    public SceneGoldEffect(Node parent, CatchSparks sparks, Random chance)
    {
        (m_Sparks, m_Chance) = (sparks, chance);
        m_Layer = new("Gold", parent);
        m_Layer.Add(new Pane());
        m_Sheet = m_Layer.Add(new Stamps());
        m_Amounts = new(m_Layer);

        // By look, then by frame.
        var gallery = m_Layer.Stage!.Gallery;
        m_Frames = [Turning("coin"), Turning("star"), [gallery.Find("Table/medal", new(CoinSize))], [gallery.Find("Table/diamond", new(CoinSize))]];
        Picture[] Turning(string name) => [.. Enumerable.Range(0, GoldEffectData.Frames).Select(frame => gallery.Find($"Table/{name}/{frame}", new(CoinSize)))];
    }

    /// <summary>All coins, from all sides.</summary>
    public IEnumerable<Picture> Pictures => m_Frames.SelectMany(static look => look);

    /// <summary>Gold of a catch reaches its player, unless the server has told him a sum since then that holds it already.</summary>
    public static void Credit(CatchedData cd, int gold)
    {
        if (cd.Purse != PlayerRole.Instance.PurseAt(cd.ClientSeat))
            return;
        SceneRuntime.PlayerMgr!.UpdatePlayerGold(cd.ClientSeat, gold);
    }

    /// <summary>A fish without a red packet in the tables shows none.</summary>
    public static float CaculateMedal(CatchedData cd, Fish fish) =>
        FishConfig.Instance.m_FishHongBaoConfig.HongBaoInfoMap.GetValueOrDefault(fish.FishType).RewardMedalRate * BulletSetting.Instance.BulletRate[cd.RateIndex];

    /// <summary>Gold in flight to a seat.</summary>
    public bool HaveFlyGold(byte seat)
    {
        foreach (ref readonly var coin in CollectionsMarshal.AsSpan(m_Coins))
            if (coin.ClientSeat == seat && coin.catchedData is not null)
                return true;
        return false;
    }

    /// <summary>A fish's gold as coins, and its amount.</summary>
    public void ShowGoldEffect(CatchedData cd, Fish fish, Vector2 at)
    {
        var (amount, count) = (cd.GoldOf(fish.FishType), Math.Max(1, (int)FishSetting.Instance.FishDataList[fish.FishType].goldnum));
        var reach = (fish.IsBossFish ? 0.45f : 0.25f) * Unit;
        if (cd.ClientSeat == SceneRuntime.MyClientSeat && !MatchJudge.IsMatch())
            GlobalHallUIMgr.Instance.AddGlod(amount);
        for (var i = 0; i < count; i++)
            m_Coins.Add(new()
            {
                catchedData = cd,
                GoldNum = amount / count + (i == count - 1 ? amount % count : 0),
                ClientSeat = cd.ClientSeat,
                Look = fish.IsHongBaoFish ? CoinLook.Medal : MatchJudge.IsMatch() ? CoinLook.Star : CoinLook.Gold,
                Start = at,
                Spot = at + Somewhere(reach),
                End = CounterOf(cd.ClientSeat),
                Wait = 0.5f * i / count,
                Rest = fish.IsHongBaoFish ? PreciousRest : 0,
            });
        SceneSounds.Play(OrdianryMusic.m_GoldJump, cd.ClientSeat);
        ShowGoldNumLabel(cd, fish, at, amount);
    }

    /// <summary>Diamonds that a fish drops: the server has credited them already.</summary>
    public void ShowDiamond(byte clientSeat, Vector2 at, uint sum)
    {
        // More would hide the sea.
        const uint most = 30;
        for (var i = Math.Min(sum, most); i > 0; i--)
            m_Coins.Add(Toy(CoinLook.Diamond, clientSeat, at, 0.45f * Unit));
        SceneSounds.Play(OrdianryMusic.DiamondGet, clientSeat);
    }

    /// <summary>The reward for a new bullet rate, which the server has credited already.</summary>
    public void ShowUnLockRateReward(Vector2 at)
    {
        for (var i = 0; i < 3; i++)
            m_Coins.Add(Toy(CoinLook.Gold, SceneRuntime.MyClientSeat, at, 0.15f * Unit));
    }

    /// <summary>What a player gets, over his cannon.</summary>
    public void ShowGetGold(ReadOnlySpan<char> amount, byte clientSeat)
    {
        var isMine = clientSeat == SceneRuntime.MyClientSeat;
        var cannon = SceneRuntime.PlayerMgr?.GetPlayer(clientSeat)?.Launcher.LauncherPos ?? SeatPlaces.GoldIcon(clientSeat);
        var inwards = new Vector2(clientSeat == 0 ? -0.7f : 0.5f, SeatPlaces.IsAtBottom(clientSeat) ? 0.285f : -0.4f) * Unit;
        m_Amounts.Show(amount, Amounts.Style(isMine, Amounts.AtSeat), OnScreen(cannon + inwards), 1);
    }

    /// <summary>A great catch is celebrated at its player's seat. A second one there takes over the place of the first.</summary>
    public void GetCatchSpecialFishResult(byte clientSeat, uint amount, BossFishGoldResultType type)
    {
        var result = m_Results.Find(one => one.ClientSeat == clientSeat);
        if (result is not null && result.Type != type)
        {
            result.DsetorySelf();
            m_Results.Remove(result);
            result = null;
        }
        if (result is null)
            m_Results.Add(result = new(type, clientSeat, m_Layer));
        result.Refresh(amount, type == BossFishGoldResultType.HongBao ? 1.5f : 0);
    }

    public void Update(float delta)
    {
        m_Sheet.Clear();
        for (var i = 0; i < m_Coins.Count;)
        {
            ref var coin = ref CollectionsMarshal.AsSpan(m_Coins)[i];
            if (coin.Update(delta))
            {
                Draw(coin);
                i++;
                continue;
            }
            // The last one takes this place and has its turn next. Listeners may add coins, so this one leaves first.
            var arrived = coin;
            Utility.ListRemoveAt(m_Coins, i);
            m_Sparks.Arrive(arrived.End);
            UpdateRoleGold(arrived);
        }
        m_Amounts.Update(delta);
        for (var i = m_Results.Count - 1; i >= 0; i--)
            if (!m_Results[i].Update(delta))
            {
                m_Results[i].DsetorySelf();
                m_Results.RemoveAt(i);
            }
    }

    /// <summary>Drops all gold in flight: the server tells the sums anew.</summary>
    public void Clear()
    {
        m_Coins.RemoveAll(static coin => coin.catchedData is not null);
        m_Amounts.Clear();
        foreach (var result in m_Results)
            result.DsetorySelf();
        m_Results.Clear();
    }

    /// <summary>Credits all gold in flight, and ends.</summary>
    public void Shutdown()
    {
        foreach (var coin in m_Coins)
            UpdateRoleGold(coin);
        m_Coins.Clear();
        m_Layer.Drop();
    }

    private static void UpdateRoleGold(in GoldEffectData coin)
    {
        if (coin.catchedData is null)
            return;
        coin.catchedData.GoldFinished++;
        Credit(coin.catchedData, coin.GoldNum);
    }

    private static Vector2 OnScreen(Vector2 at) => Vector2.Clamp(at, new(-570, -320), new(570, 310));

    /// <summary>The wheel with the result must not hide the amount.</summary>
    private static Vector2 BesideResult(Vector2 at, byte clientSeat)
    {
        var wheel = SeatPlaces.Banner(clientSeat);
        // Above the far ones the screen ends.
        var beside = wheel.Y + (SeatPlaces.IsAtBottom(clientSeat) ? 170 : -130);
        return Math.Abs(at.X - wheel.X) < 400 && Math.Abs(at.Y - wheel.Y) < 160 ? OnScreen(at with { Y = beside }) : at;
    }

    /// <summary>A great sum is read from its first digit to its last: nothing at the sides covers any of it.</summary>
    private static Vector2 InTheOpen(Vector2 at, float halfWidth)
    {
        at = BossFishGoldResult.BesideChest(at, halfWidth);
        return at with { X = Math.Min(Math.Max(at.X, PanelsEnd + halfWidth), SkillsBegin - halfWidth) };
    }

    /// <summary>In contests, wins are points and count on the head bar.</summary>
    private static Vector2 CounterOf(byte clientSeat)
    {
        if (!MatchJudge.IsMatch())
            return SeatPlaces.GoldIcon(clientSeat);
        var score = GlobalHallUIMgr.Instance.MatchScorePos() * Unit;
        return new(score.X, score.Y);
    }

    private void ShowGoldNumLabel(CatchedData cd, Fish fish, Vector2 at, int amount)
    {
        var isMine = cd.ClientSeat == SceneRuntime.MyClientSeat;
        var over = OnScreen(at + new Vector2(0, 0.1f * Unit));
        if (fish.IsHongBaoFish)
            m_Amounts.Show("+" + Utility.GetMedalNumShow(CaculateMedal(cd, fish)), Amounts.Style(isMine, Amounts.OfPackets), over, 2, delay: 1.3f);
        else if (fish.IsBossFish)
            m_Amounts.Show($"+{amount}", Amounts.Style(isMine, Amounts.OfGreat), BesideResult(over, cd.ClientSeat), 3, room: InTheOpen);
        else
            m_Amounts.Show($"+{amount}", Amounts.Style(isMine, fish.Gold < 10 ? Amounts.OfSmall : Amounts.OfMiddle), over, 1.01f);
    }

    private GoldEffectData Toy(CoinLook look, byte clientSeat, Vector2 at, float reach) => new()
    {
        ClientSeat = clientSeat,
        Look = look,
        Start = at,
        Spot = at + Somewhere(reach),
        End = SeatPlaces.GoldIcon(clientSeat),
        Wait = m_Chance.NextSingle() / 2,
        Rest = PreciousRest,
    };

    private Vector2 Somewhere(float reach) => new Vector2(m_Chance.NextSingle() * 2 - 1, m_Chance.NextSingle() * 2 - 1) * reach;

    private void Draw(in GoldEffectData coin)
    {
        var at = coin.Pose(out var size, out var alpha, out var frame);
        if (size <= 0)
            return;
        var frames = m_Frames[(int)coin.Look];
        m_Sheet.Add(new(frames[frame % frames.Length], at, new(size * CoinSize), 0, Colour.White.WithAlpha(alpha)));
    }
}
