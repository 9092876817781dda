using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Coins that fly from fish to players, and amounts that pop up. A coin's gold is credited when the coin arrives.
/// </summary>
public sealed class SceneGoldEffect
{
    private const float CoinSize = 50;

    /// <summary>Half the screen's height. Distances here are fractions of it.</summary>
    private const float Unit = Stage.UnitsOfWorld;

    /// <summary>
    /// Seconds that medals, diamonds and the coins of a reward lie still before they fly, so that the player can look
    /// at them.
    /// </summary>
    private const float PreciousRest = 1.5f;

    private readonly List<GoldEffectData> m_Coins = [];
    private readonly Picture[][] m_Frames;
    private readonly Random m_Chance;
    private readonly CatchSparks m_Sparks;
    private readonly Node m_Layer;
    private readonly Stamps m_Sheet;
    private readonly Amounts m_Amounts;
    private readonly CatchWheels m_Wheels;

    public SceneGoldEffect(Node parent, CatchSparks sparks, Random chance)
    {
        m_Sparks = sparks;
        m_Chance = chance;
        m_Layer = new("Gold", parent);
        m_Layer.Add(new Pane());
        m_Sheet = m_Layer.Add(new Stamps());
        m_Amounts = new(m_Layer);
        m_Wheels = new(m_Layer);

        // Pictures by CoinLook, then by frame.
        var gallery = m_Layer.Stage!.Gallery;
        m_Frames =
        [
            Turning("coin"),
            Turning("star"),
            [gallery.Find("Table/medal", new(CoinSize))],
            [gallery.Find("Table/diamond", new(CoinSize))],
        ];

        Picture[] Turning(string name)
        {
            var frames = Enumerable.Range(0, GoldEffectData.Frames);
            return [.. frames.Select(frame => gallery.Find($"Table/{name}/{frame}", new(CoinSize)))];
        }
    }

    /// <summary>All frames of all kinds of coins.</summary>
    public IEnumerable<Picture> Pictures => m_Frames.SelectMany(static look => look);

    /// <summary>
    /// Credits gold of a catch to its player, unless the hall has sent his total since the catch, which already
    /// includes it, or he has left the seat.
    /// </summary>
    public static void Credit(CatchedData cd, int gold)
    {
        if (cd.Purse != PlayerRole.Instance.PurseAt(cd.ClientSeat))
            return;
        SceneRuntime.PlayerMgr!.UpdatePlayerGold(cd.ClientSeat, gold);
    }

    /// <summary>
    /// Returns the value of the red packet that a caught fish carries, in hundredths; 0 if its kind has none in the
    /// tables.
    /// </summary>
    public static float CaculateMedal(CatchedData cd, Fish fish)
    {
        var redPacket = FishConfig.Instance.m_FishHongBaoConfig.HongBaoInfoMap.GetValueOrDefault(fish.FishType);
        return redPacket.RewardMedalRate * BulletSetting.Instance.BulletRate[cd.RateIndex];
    }

    /// <summary>Whether gold is flying to the seat.</summary>
    public bool HaveFlyGold(byte seat)
    {
        foreach (ref readonly var coin in CollectionsMarshal.AsSpan(m_Coins))
            if (coin.ClientSeat == seat && coin.catchedData is not null)
                return true;
        return false;
    }

    /// <summary>Shows a caught fish's gold as flying coins, with the amount.</summary>
    public void ShowGoldEffect(CatchedData cd, Fish fish, Vector2 position)
    {
        var amount = cd.GoldOf(fish.FishType);
        var kind = FishSetting.Instance.FishDataList[fish.FishType];
        var coinCount = Math.Max(1, (int)kind.goldnum);

        // Pays nothing: this only counts towards the gain of the visit, which the player can share with friends when he
        // is back in the lobby. The coins credit the gold when they arrive.
        if (cd.ClientSeat == SceneRuntime.MyClientSeat && !MatchJudge.IsMatch())
            GlobalHallUIMgr.Instance.AddGlod(amount);

        LetCoinsLeap(cd, fish, position, amount, coinCount);
        SceneSounds.Play(OrdianryMusic.m_GoldJump, cd.ClientSeat);
        ShowGoldNumLabel(cd, fish, position, amount);
    }

    /// <summary>Shows the diamonds that a fish drops. The hall has already credited them.</summary>
    public void ShowDiamond(byte clientSeat, Vector2 position, uint sum)
    {
        // Limits the number of pictures: more would hide the sea.
        const uint most = 30;
        for (var i = Math.Min(sum, most); i > 0; i--)
            m_Coins.Add(CoinForShow(CoinLook.Diamond, clientSeat, position, reach: 0.45f * Unit));
        SceneSounds.Play(OrdianryMusic.DiamondGet, clientSeat);
    }

    /// <summary>Shows the reward for unlocking a bullet rate. The hall has already credited it.</summary>
    public void ShowUnLockRateReward(Vector2 position)
    {
        for (var i = 0; i < 3; i++)
            m_Coins.Add(CoinForShow(CoinLook.Gold, SceneRuntime.MyClientSeat, position, reach: 0.15f * Unit));
    }

    /// <summary>Shows an amount that a player receives, near his cannon.</summary>
    public void ShowGetGold(ReadOnlySpan<char> amount, byte clientSeat)
    {
        var isMine = clientSeat == SceneRuntime.MyClientSeat;
        var cannon = DropItemManager.CannonOf(clientSeat);
        var toRight = clientSeat == 0 ? -0.7f : 0.5f;
        var up = SeatPlaces.IsAtBottom(clientSeat) ? 0.285f : -0.4f;
        var besideCannon = cannon + new Vector2(toRight, up) * Unit;
        var position = AmountPlaces.OnScreen(besideCannon);
        m_Amounts.Show(amount, Amounts.Style(isMine, Amounts.AtSeat), position, life: 1);
    }

    /// <summary>
    /// Shows the wheel that celebrates a great catch at the player's seat. It replaces one that is still shown there.
    /// </summary>
    public void GetCatchSpecialFishResult(byte clientSeat, uint amount, BossFishGoldResultType type) =>
        m_Wheels.Show(clientSeat, amount, type);

    public void Update(float delta)
    {
        m_Sheet.Clear();
        UpdateCoins(delta);
        m_Amounts.Update(delta);
        m_Wheels.Update(delta);
    }

    /// <summary>
    /// Drops all gold in flight without crediting it: the hall is about to send the players' current gold.
    /// </summary>
    public void Clear()
    {
        m_Coins.RemoveAll(static coin => coin.catchedData is not null);
        m_Amounts.Clear();
        m_Wheels.Clear();
    }

    /// <summary>Credits all gold in flight and removes the effects.</summary>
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

    private static CoinLook LookOf(Fish fish)
    {
        if (fish.IsHongBaoFish)
            return CoinLook.Medal;

        return MatchJudge.IsMatch() ? CoinLook.Star : CoinLook.Gold;
    }

    /// <summary>
    /// Position of the counter to which a seat's coins fly. In contests, wins are points, which are counted on the head
    /// bar.
    /// </summary>
    private static Vector2 CounterOf(byte clientSeat)
    {
        if (!MatchJudge.IsMatch())
            return SeatPlaces.GoldIcon(clientSeat);
        var score = GlobalHallUIMgr.Instance.MatchScorePos() * Unit;
        return new(score.X, score.Y);
    }

    /// <summary>Distributes the gold of a fish among coins, which leap out of it within half a second.</summary>
    private void LetCoinsLeap(CatchedData cd, Fish fish, Vector2 position, int amount, int coinCount)
    {
        var reach = (fish.IsBossFish ? 0.45f : 0.25f) * Unit;
        var look = LookOf(fish);
        var goldEach = amount / coinCount;
        var remainder = amount % coinCount;
        for (var i = 0; i < coinCount; i++)
        {
            var isLast = i == coinCount - 1;
            var coin = new GoldEffectData
            {
                catchedData = cd,
                GoldNum = isLast ? goldEach + remainder : goldEach,
                ClientSeat = cd.ClientSeat,
                Look = look,
                Start = position,
                Spot = position + RandomOffset(reach),
                End = CounterOf(cd.ClientSeat),
                Wait = 0.5f * i / coinCount,
                Rest = fish.IsHongBaoFish ? PreciousRest : 0,
            };
            m_Coins.Add(coin);
        }
    }

    private void UpdateCoins(float delta)
    {
        for (var i = 0; i < m_Coins.Count;)
        {
            ref var coin = ref CollectionsMarshal.AsSpan(m_Coins)[i];
            var isUnderWay = coin.Update(delta);
            if (isUnderWay)
            {
                Draw(coin);
                i++;
                continue;
            }

            // Removing the coin moves the last one to this index, which is handled next. Remove it before it pays:
            // event handlers may add coins.
            var arrived = coin;
            Utility.ListRemoveAt(m_Coins, i);
            m_Sparks.Arrive(arrived.End);
            UpdateRoleGold(arrived);
        }
    }

    private void ShowGoldNumLabel(CatchedData cd, Fish fish, Vector2 position, int amount)
    {
        var isMine = cd.ClientSeat == SceneRuntime.MyClientSeat;
        var above = AmountPlaces.OnScreen(position + new Vector2(0, 0.1f * Unit));
        if (fish.IsHongBaoFish)
        {
            var medals = CaculateMedal(cd, fish);
            var text = "+" + Utility.GetMedalNumShow(medals);
            m_Amounts.Show(text, Amounts.Style(isMine, Amounts.OfPackets), above, life: 2, delay: 1.3f);
        }
        else if (fish.IsBossFish)
        {
            var beside = AmountPlaces.BesideResult(above, cd.ClientSeat);
            var style = Amounts.Style(isMine, Amounts.OfGreat);
            m_Amounts.Show($"+{amount}", style, beside, life: 3, room: AmountPlaces.InTheOpen);
        }
        else
        {
            var size = fish.Gold < 10 ? Amounts.OfSmall : Amounts.OfMiddle;
            m_Amounts.Show($"+{amount}", Amounts.Style(isMine, size), above, life: 1.01f);
        }
    }

    /// <summary>Returns a coin that carries no gold. It leaps within half a second.</summary>
    /// <param name="reach">How far from <paramref name="position"/> it may land, to each side.</param>
    private GoldEffectData CoinForShow(CoinLook look, byte clientSeat, Vector2 position, float reach) =>
        new()
        {
            ClientSeat = clientSeat,
            Look = look,
            Start = position,
            Spot = position + RandomOffset(reach),
            End = SeatPlaces.GoldIcon(clientSeat),
            Wait = m_Chance.NextSingle() / 2,
            Rest = PreciousRest,
        };

    private Vector2 RandomOffset(float reach) =>
        new Vector2(m_Chance.PlusMinus(1), m_Chance.PlusMinus(1)) * reach;

    private void Draw(in GoldEffectData coin)
    {
        var position = coin.Pose(out var size, out var alpha, out var frame);
        if (size <= 0)
            return;

        var frames = m_Frames[(int)coin.Look];
        var picture = frames[frame % frames.Length]; // medals and diamonds have only one
        m_Sheet.Add(new(picture, position, new(size * CoinSize), Turn: 0, Colour.White.WithAlpha(alpha)));
    }
}
