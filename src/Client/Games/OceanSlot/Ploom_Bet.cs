/*
 * Runs the double-up in rounds. WaitForBet opens the buttons; OnBtnBet locks them, sends the bet
 * and starts Reveal, which waits until the handler for the hall's packet has stored the reply in
 * m_Reply. Reveal then makes the reply's bonus the new m_Stake and either returns to WaitForBet or
 * closes the window. m_IsWaitBet guards both betting and collecting, so neither can happen while a
 * card is being played. ShutDown tells the caller of ShowPloom_Bet that the window is gone.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.OceanSlot.TurnCardColor;
using static Dorvane.Client.Games.OceanSlot.TurnCardFlower;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// The double-up: the player bets a win on the colour or the suit of the next card. Before each card he can stop and
/// collect the win instead.
/// </summary>
[Layout("PloomRes/Prefab/", "Ploom_Bet")]
public sealed class Ploom_Bet : BaseWnd
{
    private readonly Request m_Request = new();
    /// <summary>
    /// Suits of the cards played since the window was set up, the newest first.
    /// </summary>
    private readonly List<byte> m_Row = [];

    [At("Tips")] private readonly Label m_Tips = null!;
    [At("Coin")] private readonly Label m_Coin = null!;
    [At("Change")] private readonly Label m_Change = null!;
    [At("Won")] private readonly Node m_Won = null!;
    [At("Bet2/Label")] private readonly Label m_RewardDouble = null!;
    [At("Bet4/Label")] private readonly Label m_RewardFour = null!;
    [At("LeftCard")] private readonly Node m_TurnCard = null!;
    [At("RightCard")] private readonly Node m_RightCard = null!;
    [At("GetReward")] private readonly PushButton m_GetReward = null!;
    [At("CloseBtn")] private readonly PushButton m_Close = null!;

    private Vector3[] m_Places = [];

    /// <summary>The hall's reply to the current bet; null until it arrives.</summary>
    private MC_Pkt_PloomBiBei? m_Reply;
    private Action? m_Closed;
    private long m_Stake;

    /// <summary>The player can bet or collect now.</summary>
    private bool m_IsWaitBet;

    protected override bool IsPopUp => true;

    private Schedule Schedule => m_BaseWndObject!.Stage!.Schedule;

    /// <param name="stake">The win that the player bets.</param>
    /// <param name="closed">Called when the window has closed.</param>
    public void ShowPloom_Bet(long stake, Action closed)
    {
        // Set before opening, because WaitForBet reads it when the window is set up.
        m_Stake = stake;
        OpenUI(OpenUIStyle.ScaleFade);
        m_Closed = closed;
    }

    public override void ShutDown()
    {
        m_Request.End();
        base.ShutDown();
        var closed = m_Closed;
        // Cleared before the call, so the callback runs once even if ShutDown is called again.
        m_Closed = null;
        closed?.Invoke();
    }

    protected override void InitAndBindEvent()
    {
        m_Row.Clear();
        // Read before any card slides, because SlideRow needs the resting places.
        m_Places = [.. m_RightCard.Children.Select(static card => card.Place)];
        ShowRow();
        BindColour("Bet2/Red", Red);
        BindColour("Bet2/Black", Black);
        BindSuit("Bet4/Heart", HongTao);
        BindSuit("Bet4/Diamond", FangKuai);
        BindSuit("Bet4/Spade", HeiTao);
        BindSuit("Bet4/Club", CaoHua);
        m_GetReward.Clicked += OnClose;
        Hear<MC_Pkt_PloomBiBei>(reply =>
        {
            // The first reply ends the request, so a second answer to a repeated request is
            // ignored and cannot replace the result being shown.
            if (!m_Request.IsOpen)
                return;
            m_Request.End();
            m_Reply = reply;
        });
        Hear<LinkBack>(_ => m_Request.Repeat());
        WaitForBet();

        void BindColour(string button, TurnCardColor color) =>
            m_BaseWndObject!.OnClick(button, () => OnBtnBet(color, TurnCardFlower.Invalid));

        void BindSuit(string button, TurnCardFlower flower) =>
            m_BaseWndObject!.OnClick(button, () => OnBtnBet(TurnCardColor.Invalid, flower));
    }

    protected override void OnClose()
    {
        // No collecting while a card is played. Clearing the flag below also stops bets while the
        // window closes.
        if (!m_IsWaitBet)
            return;
        m_IsWaitBet = false;
        base.OnClose();
    }

    /// <param name="suit">Null shows the card face down.</param>
    private static void ShowCard(Node card, byte? suit)
    {
        var isFaceDown = suit is null;
        card.SetSprite("Face", isFaceDown ? "Table/card_back" : "Ocean/card");
        card.At("Suit").Shown = !isFaceDown;
        // Comparing null gives false, so a face-down card keeps its last suit picture, which is
        // hidden.
        if (suit < 4)
            card.SetSprite("Suit", $"Ocean/CardFlower_{suit}");
    }

    private void WaitForBet()
    {
        m_IsWaitBet = true;
        m_Close.IsEnabled = true;
        m_GetReward.IsEnabled = true;
        m_Change.Text = "";
        m_Won.Shown = false;
        m_Coin.Text = Utility.NumberToStr(m_Stake);
        // Only a preview: a stake of 500 shows 1000 for a colour and 2000 for a suit, but the next
        // stake comes from the reply.
        m_RewardDouble.Text = Utility.NumberToStr(m_Stake * 2);
        m_RewardFour.Text = Utility.NumberToStr(m_Stake * 4);
        ShowCard(m_TurnCard, suit: null);
    }

    private void OnBtnBet(TurnCardColor color, TurnCardFlower flower)
    {
        if (!m_IsWaitBet)
            return;
        m_IsWaitBet = false;
        m_Close.IsEnabled = false;
        m_GetReward.IsEnabled = false;
        // Must be cleared before Reveal starts, or Reveal would find the last round's reply and
        // show the old result without waiting.
        m_Reply = null;
        m_Request.Begin(m_BaseWndObject!, Ask, GiveUp);
        Schedule.Run(m_BaseWndObject!, Reveal());

        void Ask() => RolePloom.Instance.Ploom_BiBei_Start(color, flower, m_Stake);
    }

    /// <summary>
    /// Shuts down directly, since OnClose does nothing while a bet is running.
    /// </summary>
    private void GiveUp()
    {
        Tip("MiniGame_NoAnswer", 2);
        ShutDown();
    }

    /// <summary>
    /// Lifts the card, waits for the hall's reply, turns the card over and shows what the player has won or lost.
    /// </summary>
    private IEnumerable<Wait> Reveal()
    {
        TweenControl.TweenScaleEffect(m_TurnCard, 0.4f, 1, 1.12f, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.4f);
        yield return Wait.Until(() => m_Reply is not null);
        var reply = m_Reply!;
        ShowCard(m_TurnCard, reply.byResultFlower);
        TweenControl.TweenScaleEffect(m_TurnCard, 0.25f, 1.12f, 1, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.7f);

        m_Row.Insert(0, reply.byResultFlower);
        ShowRow();
        SlideRow();
        var before = m_Stake;
        var isWon = reply.iBonus > 0;
        m_Stake = Math.Max(0, reply.iBonus);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(isWon ? OrdianryMusic.Ploom_BetWin : OrdianryMusic.Ploom_BetLose);
        m_Won.Shown = isWon;
        var sign = isWon ? "+" : "-";
        // A stake of 500 and a bonus of 1000 give +500; a bonus of 0 gives -500, and the coins
        // count down to 0.
        var change = Math.Abs(m_Stake - before);
        m_Change.Text = sign + Utility.NumberToStr(change);
        m_Tips.Text = StringTable.Instance.GetString("Ploom_BetTip2", reply.iBiBeiNum);
        yield return Wait.For(CountUp.Steps(before, m_Stake, ShowStake));
        yield return Wait.Seconds(isWon ? 0.5f : 1.5f);
        // CloseUI is called directly, because OnClose refuses while m_IsWaitBet is false.
        if (isWon && reply.iBiBeiNum > 0)
            WaitForBet();
        else
            CloseUI(null, CloseUIStyle.ScaleFade);

        void ShowStake(long stake) => m_Coin.Text = Utility.NumberToStr(stake);
    }

    /// <summary>
    /// Moves the card that was just played to the front of the row of earlier cards, which make room for it.
    /// </summary>
    private void SlideRow()
    {
        // Turned face down at once, since the first node of the row now shows the played suit and
        // starts from this same spot.
        ShowCard(m_TurnCard, suit: null);
        // Seen from the node that holds the row.
        var playedCardPlace = m_TurnCard.Place - m_RightCard.Place;
        Slide(0, playedCardPlace, 0.4f);
        // ShowRow has already moved the suits on by one node. Node 1 now shows what node 0 had, so
        // it starts at place 0 and slides to place 1, and so on along the row.
        for (var i = 1; i < m_Places.Length; i++)
            Slide(i, m_Places[i - 1], 0.3f);

        void Slide(int card, Vector3 from, float seconds)
        {
            var to = m_Places[card];
            TweenControl.TweenPositionEffect(m_RightCard[card], seconds, from, to, isfrom: true, delaytime: 0);
        }
    }

    private void ShowRow()
    {
        // Nodes beyond the played cards lie face down; suits beyond the last node stay in the list
        // undrawn.
        for (var i = 0; i < m_RightCard.Children.Count; i++)
            ShowCard(m_RightCard[i], i < m_Row.Count ? m_Row[i] : null);
    }
}
