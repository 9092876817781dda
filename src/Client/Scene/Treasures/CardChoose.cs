using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The lottery's game with six cards: they show their prizes, are turned over and shuffled, and the player picks one.
/// The hall decides which prize it shows. A player who doesn't pick in time gets the first card. If the hall doesn't
/// answer in time, the window closes.
/// </summary>
internal sealed class CardChoose
{
    private const float ReadSeconds = 1.5f;
    private const float BetweenCards = 0.1f;
    private const float PauseSeconds = 0.5f;
    private const float ShuffleSeconds = 2.5f;
    private const float PickSeconds = 3;
    private const float AnswerSeconds = 10;
    private const float OthersSeconds = 0.3f;
    private const float CollectSeconds = 3;

    /// <summary>Seconds that the card rests before it flies to the player's cannon.</summary>
    private const float FlightWait = 0.75f;

    private const int Shuffles = 5;

    private static readonly Colour m_Light = new(255, 226, 140);

    [At("Title")] private readonly Label m_Title = null!;
    [At("Row/{0}", 6)] private readonly Node[] m_Cards = null!;
    [At("CountDown")] private readonly Label m_CountDown = null!;
    [At("Start")] private readonly PushButton m_Start = null!;
    [At("Collect")] private readonly PushButton m_Collect = null!;
    [At("Effect0")] private readonly Node m_Effect = null!;
    private readonly CardItem[] m_Items;
    private readonly byte m_Level;
    private readonly Action m_Close;
    private readonly Random m_Chance = new((int)GlobalTimer.Instance.Ticks);
    private readonly List<ushort> m_RewardIDList;

    /// <summary>True once the player has pressed Start or Collect.</summary>
    private bool m_IsStarted;
    private bool m_IsCollected;

    /// <summary>True once the player has been asked to pick a card.</summary>
    private bool m_IsAsked;

    /// <summary>
    /// True once the cards have stopped flashing. If the player has chosen one before, m_Wished is its index.
    /// </summary>
    private bool m_CanPick;
    private int? m_Wished;

    /// <summary>Index of the picked card; null until there is one.</summary>
    private int? m_Picked;

    /// <summary>True if the prize couldn't be requested from the hall, so that no answer will come.</summary>
    private bool m_IsUnsent;

    /// <summary>The hall's answer; null until it arrives.</summary>
    private tagLotteryResultEvent? m_Result;

    /// <param name="close">Closes the whole window.</param>
    public CardChoose(Node panel, byte level, Action close)
    {
        Lookup.Bind(this, panel);
        m_Level = level;
        m_Close = close;
        m_Items = [.. m_Cards.Select(NewItem)];

        var rewards = FishConfig.Instance.m_LotteryConfig.LotteryMap[level].RewardVec;
        m_RewardIDList = [.. rewards.Take(m_Items.Length).Select(static reward => reward.RewardID)];

        m_Start.Clicked += () => m_IsStarted = true;
        m_Collect.Clicked += () => m_IsCollected = true;
        panel.Shown = true;
        panel.Stage!.Schedule.Run(panel, RunGame());

        CardItem NewItem(Node card, int number) => new(card, () => Pick(number));
    }

    /// <summary>
    /// True from the moment the cards are turned over until the window closes. The other players at the table are told
    /// when this changes.
    /// </summary>
    public bool IsPlaying { get; private set; }

    private static RoleLottery Lottery => PlayerRole.Instance.RoleLottery;

    private static Glitter? Glitter => SceneRuntime.LogicUI?.Treasures.Glitter;

    public void ShowChooseCard(tagLotteryResultEvent result)
    {
        if (m_Picked is not null)
            m_Result ??= result;
    }

    /// <summary>
    /// Must be called when the window closes, at whatever point of the game: tells the other players that this one has
    /// stopped playing.
    /// </summary>
    public void End()
    {
        if (IsPlaying)
            Lottery.RoleChangeLotteryUIStates(false);
        IsPlaying = false;
    }

    private static void PlaySound(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    private static string Text(string key) => StringTable.Instance.GetString(key);

    private IEnumerable<Wait> RunGame()
    {
        ShowPrizes();
        yield return Wait.For(Countdown.Run(null, ReadSeconds, () => m_IsStarted));
        yield return Wait.For(TurnOver());
        yield return Wait.Seconds(PauseSeconds);
        yield return Wait.For(Shuffle());
        yield return Wait.For(LetPick());
        yield return Wait.For(WaitForAnswer());

        if (WonReward() is not { } reward)
        {
            m_Close();
            yield break;
        }
        yield return Wait.For(Reveal(m_Items[m_Picked!.Value], reward));
        yield return Wait.For(Countdown.Run(m_CountDown, CollectSeconds, () => m_IsCollected));
        PlaySound(OrdianryMusic.m_lottery4);
        m_Items[m_Picked.Value].FlyToCannon(FlightWait);
        m_Close();
    }

    /// <summary>Waits for the hall's answer, and tells the player if it doesn't come in time.</summary>
    private IEnumerable<Wait> WaitForAnswer()
    {
        var since = Utility.GetTickCount();
        yield return Wait.Until(() => !IsAwaited() || Utility.TickSpan(since) >= AnswerSeconds);

        var isOverdue = IsAwaited();
        if (isOverdue)
            GlobalHallUIMgr.Instance.Tip("MiniGame_NoAnswer", 3);

        bool IsAwaited() => m_Result is null && !m_IsUnsent;
    }

    /// <summary>
    /// ID of the reward that the hall has drawn. Null if the hall hasn't answered or has refused, or if no card can
    /// show the prize.
    /// </summary>
    private ushort? WonReward()
    {
        if (m_Result is null || !m_Result.Result)
            return null;

        var prize = Prize.Of(m_Result.RewardID);
        return prize is null ? null : m_Result.RewardID;
    }

    /// <summary>Shows all cards face up, for a moment.</summary>
    private void ShowPrizes()
    {
        for (var i = 0; i < m_Items.Length; i++)
        {
            var card = m_Items[i];
            var hasPrize = false;
            if (i < m_RewardIDList.Count)
                hasPrize = TryWrite(card, m_RewardIDList[i]);
            card.Node.Shown = hasPrize;
            card.ShowSide(isUp: true);
        }

        m_Title.Text = Text("Lottery_Watch");
        m_CountDown.Node.Shown = false;
    }

    /// <summary>Begins the game: turns the cards over, one after the other.</summary>
    private IEnumerable<Wait> TurnOver()
    {
        IsPlaying = true;
        Lottery.RoleChangeLotteryUIStates(true);
        PlaySound(OrdianryMusic.m_lottery1);
        m_Effect.Shown = false;
        m_Start.Node.Shown = false;
        foreach (var card in m_Items)
        {
            yield return Wait.Seconds(BetweenCards);
            card.Turn(isUp: false);
            PlaySound(OrdianryMusic.m_lottery2);
        }
    }

    /// <summary>Lets the player pick a card. If he doesn't pick one in time, he gets the first.</summary>
    private IEnumerable<Wait> LetPick()
    {
        m_Title.Text = Text("Lottery_Pick");
        m_Effect.Shown = true;
        m_IsAsked = true;
        m_Title.Node.Stage!.Schedule.Run(m_Title.Node, Light());
        yield return Wait.For(Countdown.Run(m_CountDown, PickSeconds, () => m_Picked is not null));
        m_CanPick = true;
        Pick(m_Wished ?? 0);
    }

    private static bool TryWrite(CardItem card, ushort reward)
    {
        if (Prize.Of(reward) is not { } prize)
            return false;
        card.Write(prize);
        return true;
    }

    /// <summary>
    /// Moves the cards to random positions several times, too fast to follow. In the last round each card returns to
    /// where it began.
    /// </summary>
    private IEnumerable<Wait> Shuffle()
    {
        Vector3[] places = [.. m_Items.Select(static card => card.Node.Place)];
        Vector3[] mixed = [.. places];
        var motions = m_Title.Node.Stage!.Motions;
        for (var round = 1; round <= Shuffles; round++)
        {
            m_Chance.Shuffle(mixed);
            PlaySound(OrdianryMusic.m_lottery2);
            var targets = round == Shuffles ? places : mixed;
            for (var i = 0; i < m_Items.Length; i++)
                motions.Place(m_Items[i].Node, null, targets[i], ShuffleSeconds / Shuffles, new(Ease.Smooth));

            yield return Wait.Seconds(ShuffleSeconds / Shuffles);
        }
    }

    /// <summary>Lets the cards flash one after the other to show that the player may pick one.</summary>
    private IEnumerable<Wait> Light()
    {
        foreach (var card in m_Items)
        {
            yield return Wait.Seconds(BetweenCards);
            if (card.Node.Shown)
                Glitter?.Star(card.PlaceOnScreen, size: 170);
        }
        m_CanPick = true;
        if (m_Wished is { } early)
            Pick(early);
    }

    private void Pick(int number)
    {
        if (!m_IsAsked || m_Picked is not null)
            return;
        if (!m_CanPick)
        {
            // The cards are still flashing, but the player has already been asked to pick one: remember his choice.
            m_Wished ??= number;
            return;
        }
        m_Picked = number;
        PlaySound(OrdianryMusic.m_lottery3);
        m_Items[number].Choose();
        m_IsUnsent = !Lottery.GetLotteryReward(m_Level);
    }

    private IEnumerable<Wait> Reveal(CardItem mine, ushort reward)
    {
        TryWrite(mine, reward);
        mine.Turn(isUp: true);
        yield return Wait.Seconds(OthersSeconds);
        Glitter?.Burst(mine.PlaceOnScreen, size: 170, m_Light, coins: 24);
        PlaySound(OrdianryMusic.SignGetReward);
        m_Title.Text = Text("Lottery_Won");

        // The other cards show the other prizes, in random order.
        m_RewardIDList.Remove(reward);
        ushort[] otherPrizes = [.. m_RewardIDList];
        m_Chance.Shuffle(otherPrizes);
        var next = 0;
        foreach (var card in m_Items)
        {
            var isOtherCard = card != mine && card.Node.Shown;
            if (!isOtherCard || next == otherPrizes.Length)
                continue;

            var prize = otherPrizes[next];
            next++;
            if (TryWrite(card, prize))
            {
                card.Turn(isUp: true);
                card.Dim();
            }
        }

        m_Collect.Node.Shown = true;
    }
}
