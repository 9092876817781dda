/*
 * Runs the table's window from its creation through each round. InitAndBindEvent builds the parts,
 * links the area buttons to bets and subscribes to the table's messages; ShowJoinedTable then
 * brings the window to the state the round is in. After that, state changes lead to BeginRound or
 * EndRound, and Update steps the countdowns, the show, the chip streams and the pile while the
 * window is shown. m_Betting decides whether bets are accepted, and m_ShownTotals decides when
 * chips are added.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Games.Cards;

/// <summary>The table of Card Duel: four areas to bet on, a hand of cards for each, and one for the banker.</summary>
[Layout("BrollaRes/UI/", "Brolla")]
public sealed partial class GameBrollaUI : BankerWnd
{
    /// <summary>
    /// Hand 0 is the banker's, so the area with index 0 plays hand 1, and so on.
    /// </summary>
    private const int Areas = RoleBrolla.Hands - 1;

    private static readonly Vector2 m_OwnHead = new(-443, -250);
    private static readonly Vector2 m_Crowd = new(576, -312);

    /// <summary>
    /// Indexed by VIP seat, the first four on the left and the others on the right. Bets and gifts
    /// start here and winnings fly here, so each of the RoleBanker.Places seats needs an entry.
    /// </summary>
    private static readonly Vector2[] m_SeatPlaces =
    [
        new(-517, 220), new(-566, 78), new(-566, -48), new(-532, -170),
        new(517, 220), new(566, 78), new(566, -43), new(532, -170),
    ];

    [At("Areas/Area{0}", Areas)] private readonly Node[] m_AreaNodes = null!;
    [At("Hands/Hand{0}", Areas)] private readonly Node[] m_HandNodes = null!;
    [At("BankerHand")] private readonly Node m_BankerHandNode = null!;
    [At("Banker")] private readonly Node m_Banker = null!;
    [At("Own")] private readonly Node m_Own = null!;
    [At("Chips")] private readonly Node m_ChipButtons = null!;
    [At("Sheet")] private readonly Node m_Sheet = null!;
    [At("Seat{0}", RoleBanker.Places)] private readonly Node[] m_SeatNodes = null!;
    [At("Clock")] private readonly Label m_Clock = null!;
    [At("Players")] private readonly PushButton m_Players = null!;
    [At("Trend")] private readonly PushButton m_Trend = null!;
    [At("Help")] private readonly PushButton m_Help = null!;
    [At("QueueSheet")] private readonly Node m_QueueSheet = null!;
    [At("CrowdSheet")] private readonly Node m_CrowdSheet = null!;
    [At("TrendSheet")] private readonly Node m_TrendSheet = null!;
    [At("HelpSheet")] private readonly Node m_HelpSheet = null!;
    [At("HelpSheet/Text")] private readonly Label m_HelpText = null!;
    [At("Gain")] private readonly Node m_Gain = null!;
    [At("OwnGain")] private readonly Node m_OwnGain = null!;
    [At("Shine")] private readonly Node m_Shine = null!;
    [At("Shade")] private readonly Node m_Shade = null!;
    [At("Lamp{0}", 2)] private readonly Node[] m_LampNodes = null!;

    private readonly Countdown m_Betting = new();
    private readonly Countdown m_Waiting = new();
    private readonly LongPress m_Press = new(first: 0.38f, interval: 0.3f);
    private CardArea[] m_Areas = [];
    /// <summary>
    /// Each area's total as last shown. ShowTotals adds chips only where the table's total exceeds
    /// it, and OnBet raises it first so that the player's own bet isn't thrown twice.
    /// </summary>
    private ulong[] m_ShownTotals = [];
    private CardHand m_BankerHand = null!;
    private ChipRow m_Chips = null!;
    private Chips m_Pile = null!;
    private ChipStreams m_Streams = null!;
    private GainLabels m_Gains = null!;
    private GainLabels m_OwnGains = null!;

    /// <summary>Key of the text that the clock shows after the bets; empty if it shows none.</summary>
    private string m_WaitsFor = "";
    private (string Key, int Seconds) m_ClockShown;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public override GameKind Kind => GameKind.GameKind_Sumbalo;

    public override string NewsBar => "SystyemNoticeBrolla";

    public override uint PayPosition => 200;

    public override RoleBrolla Table => RoleBrolla.Instance;

    public override BankerStyle Style { get; } =
        new(
            Gold: Money.Full,
            QueueGold: Money.Full,
            Limit: Money.Full,
            NameLength: 8,
            CanNotExit: Brolla_CanNotExit_Tips,
            Exit: Brolla_Exit_Tips,
            SnatchHost: Brolla_SantchHost_Tips
        );

    public override bool TellsBankerGain => true;

    protected override bool KeepsBettors => true;

    public override void Update(float delta)
    {
        if (!IsShow())
            return;
        // Plays the signal for the deal when the last second of betting begins.
        if (m_Betting.Step(delta) == 0)
            PlaySound(OrdianryMusic.startSendCard);
        m_Waiting.Step(delta);
        // Runs after both countdowns have been stepped, so that it shows this frame's seconds.
        ShowClock();
        StepShow(delta);
        if (m_Streams.Step(delta))
            PlaySound(OrdianryMusic.m_Brolla17);
        // Comes last of the chip steps: chips thrown in this frame are drawn at once, and a
        // settlement that StepShow has just begun already keeps the pile from being tidied.
        m_Pile.Step(delta, m_Settlement.IsRunning);
        m_Gifts.Update(delta);
    }

    public override void ShowBankerGain(long gain)
    {
        m_Gains.Show(gain, new(-212, 228));
        // m_Won counts only the player's own bets, so his result as banker is shown from here.
        if (Table is { IsBanker: true, TableStates: TableStates.End })
            ShowOwnGain(gain);
    }

    protected override void InitAndBindEvent()
    {
        base.InitAndBindEvent();
        var window = m_BaseWndObject!;
        CreateParts(window.Stage!.Gallery);
        // Clears what the last visit left behind: the player may have left at any moment of a round.
        m_Betting.Stop();
        m_Waiting.Stop();
        m_WaitsFor = "";
        m_UnansweredBets = 0;
        // Needs CreateParts first, because the settlement is given the new m_Pile.
        CreateShow();
        for (var i = 0; i < Areas; i++)
        {
            // The lambdas need a copy for each pass. They would share i itself, which equals Areas
            // after the loop and is no valid index.
            var area = i;
            var button = m_Areas[area].Bet;
            button.Clicked += () => Bet(area);
            // While the button is held down, the bet is repeated.
            button.Pressed += isDown => m_Press.Follow(button, isDown, () => BetAgain(area));
        }

        Hear<tagBankerAddGlobel>(window, OnBet);
        Hear<tagBankerUpdate>(window, _ => OnTotalsChange());
        Hear<tagBankerStatesChange>(window, _ => BeginOrEndRound());
        // Ends only the streams that start at m_Crowd. Those from the player and the VIP seats
        // start elsewhere and go on.
        Hear<tagBankerStopUpdate>(window, _ => m_Streams.Stop(m_Crowd));
        Hear<tagBankerVipGetGlobel>(window, OnSeatBet);
        // The banker's means and the player's gold both limit the chips, so a change of either
        // calls for a new check.
        Hear<tagBankerUserChange>(window, _ => AllowChips());
        News.Instance.Hear<tagRoleChangeEvent>(window, _ => AllowChips());
        News.Instance.Hear<tagCharmRewardOnce>(window, ShowGift);
    }

    private void CreateParts(Gallery gallery)
    {
        // Must come before the queue, which takes its opener from the chair.
        m_Chair = new(this, m_Banker);
        m_Chips = new(this, m_ChipButtons);
        _ = new BankerQueue(this, m_QueueSheet, m_Chair.Queue);
        _ = new BankerCrowd(this, m_CrowdSheet, m_Players);
        _ = new CardTrend(this, m_TrendSheet, m_Trend);
        _ = new BankerSheet(this, m_HelpSheet, m_Help);
        _ = new OwnBar(this, m_Own, Money.Full);
        for (byte seat = 0; seat < RoleBanker.Places; seat++)
            _ = new VipSeat(this, m_SeatNodes[seat], seat);

        m_BankerHand = new(m_BankerHandNode);
        m_Lamps = new(m_Shade, m_LampNodes);
        m_Areas = new CardArea[Areas];
        for (var area = 0; area < Areas; area++)
            m_Areas[area] = new(m_AreaNodes[area], m_HandNodes[area]);
        // Starts at zero, like the new, empty pile, so that ShowTotals treats bets made before the
        // player entered as growth and adds chips for them.
        m_ShownTotals = new ulong[Areas];
        m_Gains = new(m_Gain, Money.Full, rise: 16);
        m_OwnGains = new(m_OwnGain, Money.Full, rise: 12);
        var fee = Money.Full.Write(Table.Config.TableFee);
        m_HelpText.Text = StringTable.Instance.GetString("Brolla_Help", fee);
        var chipSheet = m_Sheet.Add(new Stamps());
        m_Pile = new(chipSheet, gallery);
        m_Streams = new(m_Pile);
    }

    protected override void ShowJoinedTable(byte seconds)
    {
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound5);
        m_IsFeeShown = false;
        ShowAll();
        var isBetting = Table.TableStates == TableStates.Begin;
        if (isBetting)
        {
            // The phase may be partly over, so the caller gives the seconds; BeginRound starts the
            // full BeginWriteSec instead.
            m_Betting.Begin(seconds);
            ChooseUsualChip();
        }
        else if (Table.TableStates == TableStates.End)
        {
            m_Waiting.Begin(seconds);
            m_WaitsFor = "BrollaWaitNext";
            // Sets m_Won for each area through ShowResult, so it must precede the sum below.
            ShowHands();
            ShowOwnGain(m_Won.Sum());
        }
        // During betting, ten chips fly to each area that has bets. Otherwise PileOf sets the
        // number: a total of 60,000 lays 7 chips.
        ShowTotals(isThrown: isBetting);
        AllowChips();
    }

    private void OnTotalsChange()
    {
        ShowTotals(isThrown: true);
        AllowChips();
    }

    private void BeginOrEndRound()
    {
        // Any state other than Begin ends the round here.
        if (Table.TableStates == TableStates.Begin)
            BeginRound();
        else
            EndRound();
    }

    private void BeginRound()
    {
        // Must precede clearing the pile, since a running settlement finds its chips by index.
        StopShow();
        foreach (var area in m_Areas)
            area.Clear();
        m_BankerHand.Clear();
        // With an old total of 50,000 left here, a first total of 20,000 would add no chips.
        Array.Clear(m_ShownTotals);
        Array.Clear(m_SeatBets);
        m_Pile.Clear();
        m_Streams.Stop();
        m_Press.End();
        // A bet still unanswered from the last round would otherwise block repeated bets in this
        // one.
        m_UnansweredBets = 0;
        m_Gains.Clear();
        m_OwnGains.Clear();
        m_Waiting.Stop();
        // Must precede AllowChips, which refuses each chip while this countdown isn't running.
        m_Betting.Begin(Table.Config.BeginWriteSec);
        m_IsFeeShown = false;
        ChooseUsualChip();
        AllowChips();
        ShowAll();
        PlaySound(OrdianryMusic.startGame);
    }

    private void ShowClock()
    {
        var isBetting = m_Betting.IsRunning;
        var seconds = isBetting ? m_Betting.Seconds : m_Waiting.Seconds;
        var textKey = isBetting ? "BrollaCountDown" : m_WaitsFor;
        var hasText = textKey.Length > 0;
        m_Clock.Node.Shown = hasText;
        // Compares the key too, because the text can change while the number of seconds stays the
        // same.
        if (m_ClockShown == (textKey, seconds))
            return;
        m_ClockShown = (textKey, seconds);
        m_Clock.Text = hasText ? StringTable.Instance.GetString(textKey, seconds) : "";
    }
}
