/*
 * Drives the window from two sources: table events switch between a betting phase and a result
 * show, and Update advances the countdowns and the wheel. When betting ends, EndRound starts
 * ShowRound, a routine that waits for the wheel to stop, calls the winner forward and opens the
 * result panel; a new round cuts it short. m_IsShowing marks that show, and some of the overridden
 * properties and DropChip read it to hold changes back meanwhile. InitAndBindEvent must run first,
 * because it creates the wheel and the panels that the other methods use.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// Window of the Animal Wheel. Players bet on a colour and an animal, the wheel turns, and the animal that has won
/// takes a bow.
/// </summary>
[Layout("WendrelRes/UI/", "WendrelPartyWnd")]
public sealed class GameWendrelUI : BankerWnd
{
    /// <summary>
    /// Seconds from the start of a round until the betting panel opens, so that the result panel can close first.
    /// </summary>
    private const float BetsDelay = 0.7f;

    private readonly Countdown m_Betting = new();
    /// <summary>
    /// Runs only for a player who joins between rounds; the start or end of a round stops it.
    /// </summary>
    private readonly Countdown m_Waiting = new();
    [At("Wheel")] private readonly Node m_WheelNode = null!;
    [At("Banker")] private readonly Node m_Banker = null!;
    [At("Own")] private readonly Node m_Own = null!;
    [At("Seat{0}", RoleBanker.Places)] private readonly Node[] m_Seats = null!;
    [At("Trend")] private readonly PushButton m_Trend = null!;
    [At("TrendStrip")] private readonly Node m_TrendStrip = null!;
    [At("Clock")] private readonly Label m_Clock = null!;
    [At("Bet")] private readonly PushButton m_Bet = null!;
    [At("Players")] private readonly PushButton m_Players = null!;
    [At("Help")] private readonly PushButton m_Help = null!;
    [At("Bets")] private readonly Node m_BetsNode = null!;
    [At("Verdict")] private readonly Node m_VerdictNode = null!;
    [At("QueueSheet")] private readonly Node m_QueueSheet = null!;
    [At("CrowdSheet")] private readonly Node m_CrowdSheet = null!;
    [At("HelpSheet")] private readonly Node m_HelpSheet = null!;
    [At("HelpSheet/DesLabelLast")] private readonly Label m_Fee = null!;
    private GameWendrelWnd m_WendrelWnd = null!;
    private WheelBets m_Bets = null!;
    private WheelVerdict m_Verdict = null!;
    private BankerSheet[] m_Sheets = [];
    /// <summary>
    /// Kept so that the start or end of a round can stop a show that is still under way. Null until
    /// the first round ends.
    /// </summary>
    private Routine? m_ShowRoutine;
    /// <summary>
    /// Set by EndRound, and cleared when ShowRound finishes or BeginRound interrupts it.
    /// </summary>
    private bool m_IsShowing;
    /// <summary>
    /// The countdown and second that the clock's text was last made from, so that ShowClock can
    /// skip frames without a change.
    /// </summary>
    private (bool IsBetting, int Seconds) m_ClockShown;

    public override GameKind Kind => GameKind.GameKind_Wendrel;

    public override uint PayPosition => GlobalHallUIMgr.LobbyPosition;

    public override string NewsBar => "SystyemNoticeWheel";

    public override RoleDial Table => RoleDial.Instance;

    public override BankerStyle Style { get; } =
        new(
            Gold: Money.WheelPlayer,
            QueueGold: Money.WheelQueue,
            Limit: Money.Card,
            NameLength: 4,
            CanNotExit: Wendrel_CanNotExit,
            Exit: Wendrel_Exit_Tips,
            SnatchHost: Wendrel_SnatchHost_Tips
        )
        {
            TellsOfVip = true,
        };

    public override bool HidesNewGold => m_IsShowing;

    public override bool HidesNewBanker => m_IsShowing;

    protected override bool KeepsBettors => m_Betting.IsRunning || m_IsShowing;

    public override void Update(float delta)
    {
        // The countdowns and the wheel are stepped only here, so they stand still while the window
        // is hidden.
        if (!IsShow())
            return;
        // -1 if this frame has reached no new second.
        var newSecond = m_Betting.Step(delta);
        if (newSecond == 0)
            PlaySound(OrdianryMusic.m_cdover);
        else if (newSecond is >= 1 and <= 5)
            PlaySound(OrdianryMusic.m_cd);
        m_Waiting.Step(delta);
        ShowClock();
        // Ends the turning that ShowRound waits for.
        m_WendrelWnd.Step(delta);
    }

    protected override void InitAndBindEvent()
    {
        base.InitAndBindEvent();
        var window = m_BaseWndObject!;
        m_IsShowing = false;
        m_Betting.Stop();
        m_Waiting.Stop();
        m_ClockShown = default;
        CreateParts();

        Hear<tagBankerAddGlobel>(window, e =>
        {
            if (e.Result)
                PlaySound(OrdianryMusic.m_onchip);
        });
        Hear<tagBankerStatesChange>(window, _ =>
        {
            // A state other than Begin counts as the end of a round here.
            if (Table.TableStates == TableStates.Begin)
                BeginRound();
            else
                EndRound();
            m_WendrelWnd.Paint(Table.TableAreaData, isAtOnce: false);
            PlayBkMusic();
        });
        News.Instance.Hear<tagRoleChangeEvent>(window, _ => DropChip());
    }

    private void CreateParts()
    {
        m_WendrelWnd = new(m_WheelNode, Table.Config.DialAreaData);
        m_WendrelWnd.Passed += static () => PlaySound(OrdianryMusic.m_cd);
        m_Bets = new(this, Table, m_BetsNode, m_Bet);
        m_Verdict = new(m_VerdictNode);
        // Both panels are in the middle of the window, so opening the bets closes the result.
        m_Bet.Clicked += () => m_Verdict.Drawer.IsOpen = false;
        // Created before the sheets, because the queue sheet needs its Queue.
        var chair = new BankerChair(this, m_Banker);
        m_Sheets =
        [
            new BankerQueue(this, m_QueueSheet, chair.Queue),
            new BankerCrowd(this, m_CrowdSheet, m_Players),
            new BankerSheet(this, m_HelpSheet, m_Help),
        ];
        m_Fee.Text = StringTable.Instance.GetString("WendrelTableFee", Table.Config.TableFee);
        _ = new WheelTrend(this, m_TrendStrip, m_Trend);
        _ = new OwnBar(this, m_Own, Money.WheelPurse);
        for (byte seat = 0; seat < RoleBanker.Places; seat++)
            _ = new VipSeat(this, m_Seats[seat], seat);
    }

    /// <summary>
    /// Brings the window to the table's current state without animation: the wheel is set, not
    /// turned, and only the countdown for that state begins.
    /// </summary>
    protected override void ShowJoinedTable(byte seconds)
    {
        m_WendrelWnd.SetTo(new(Table.TableResult));
        m_WendrelWnd.Paint(Table.TableAreaData, isAtOnce: true);
        if (Table.TableStates == TableStates.Begin)
            m_Betting.Begin(seconds);
        else if (Table.TableStates == TableStates.End)
        {
            m_Waiting.Begin(seconds);
            if (OwnSum > 0)
                ShowMissedResult();
        }
        PlayBkMusic();
        DropChip();
        ShowAll();
        // A step of 0 seconds draws the wheel and the clock without advancing them.
        Update(0);
    }

    /// <summary>Shows a player who returns after a round the result of his bets.</summary>
    private void ShowMissedResult()
    {
        var result = new WheelResult(Table.TableResult);
        var won = result.Area(Table.TableAreaData, Table.Config.DialAreaData);
        // The net result is the payment for the winning area less all bets. With 100 on the
        // winner, 50 elsewhere and a rate of 6, it is 600 - 150 = 450. The cast makes the product
        // a long, so large bets don't overflow an int.
        var payment = OwnBets[won] * (long)Table.TableAreaDataRate[won];
        m_Verdict.Fill(Table, won, payment - OwnSum);
        m_Verdict.Drawer.IsOpen = true;
        m_Verdict.HighlightWinner();
    }

    private void BeginRound()
    {
        // The last show may still be running. Its remaining steps would open the result panel
        // during betting.
        m_ShowRoutine?.Stop();
        // Must come before DropChip, which does nothing while this is true.
        m_IsShowing = false;
        m_WendrelWnd.Settle();
        m_Verdict.Drawer.IsOpen = false;
        m_Waiting.Stop();
        m_Betting.Begin(Table.Config.BeginWriteSec);
        DropChip();
        ShowAll();
        m_BaseWndObject!.Stage!.Schedule.After(BetsDelay, m_BaseWndObject, OpenBets);

        // Checks the countdown when the delay is over, not when it starts, so the panel stays
        // closed if betting has ended by then.
        void OpenBets() => m_Bets.Drawer.IsOpen = m_Betting.IsRunning;
    }

    private void EndRound()
    {
        m_ShowRoutine?.Stop();
        m_IsShowing = true;
        m_Betting.Stop();
        m_Waiting.Stop();
        m_Bets.Drawer.IsOpen = false;
        m_Bets.Show();
        var result = new WheelResult(Table.TableResult);
        m_ShowRoutine = m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, ShowRound(result));
    }

    /// <summary>
    /// Shows a round's result: the wheel turns, the winning animal comes forward, and the result panel opens.
    /// </summary>
    private IEnumerable<Wait> ShowRound(WheelResult result)
    {
        var won = result.Area(Table.TableAreaData, Table.Config.DialAreaData);
        m_Verdict.Fill(Table, won, Table.WinOrLost);
        // Limits the sum to the range of an int: 3,000,000,000 becomes 2,147,483,647, where a
        // plain cast could wrap round to a negative number.
        var gain = (int)Math.Clamp(Table.WinOrLost, int.MinValue, int.MaxValue);
        GlobalHallUIMgr.Instance.AddGlod(gain);
        // BeginRotate turns from the last result, so a wheel still in motion must first be set to
        // it, or it would jump.
        m_WendrelWnd.Settle();
        m_WendrelWnd.BeginRotate(result);
        yield return Wait.Until(() => !m_WendrelWnd.IsTurning);

        var colour = WheelResult.ColourOfArea(won);
        var animal = WheelResult.AnimalOfArea(won);
        // A result of exactly 0 also gets confetti.
        var isCheered = Table.WinOrLost >= 0;
        m_WendrelWnd.CallForward(GameWendrelWnd.Signal(colour), isCheered);
        // The sounds of all areas follow each other, and so do those of the animals.
        PlaySound(OrdianryMusic.m_redpanda + won);
        // The animal takes one second to reach the middle, so its own sound plays as it arrives.
        yield return Wait.Seconds(1);

        PlaySound(OrdianryMusic.m_panda + animal);
        // Leaves time for the bow, which is over 1.25 seconds after the arrival: a pause of 0.15
        // and a bow of 1.1.
        yield return Wait.Seconds(2.5f);

        foreach (var sheet in m_Sheets)
            sheet.Close();
        m_Bets.Drawer.IsOpen = false;
        m_Verdict.Drawer.IsOpen = true;
        // Shorter than the drawer's slide of 0.35 seconds, so the highlight begins while the panel
        // is still moving.
        yield return Wait.Seconds(0.2f);

        m_Verdict.HighlightWinner();
        m_WendrelWnd.SendBack();
        // Cleared before ShowAll, so that HidesNewGold and HidesNewBanker are already false when
        // it runs.
        m_IsShowing = false;
        ShowAll();
    }

    /// <summary>Selects a smaller chip if the player can't pay the chosen one any more.</summary>
    private void DropChip()
    {
        // The chip stays as it is during a show. BeginRound calls this method again once the show
        // is over, which makes up for a skipped drop.
        if (!HidesNewGold)
            m_Bets.LowerChip(PlayerRole.Instance.RoleMe.GetGlobel());
    }

    private void PlayBkMusic()
    {
        // In any other state, the current music is left alone.
        if (Table.TableStates == TableStates.Begin)
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound6);
        else if (Table.TableStates == TableStates.End)
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound7);
    }

    private void ShowClock()
    {
        // Betting takes precedence. If neither countdown runs, this picks the stopped m_Waiting
        // and the clock is hidden.
        var clock = m_Betting.IsRunning ? m_Betting : m_Waiting;
        m_Clock.Node.Shown = clock.IsRunning;
        if (!clock.IsRunning)
            return;
        // The flag is part of the value because the two countdowns use different texts: going from
        // betting at 5 to waiting at 5 must still renew the label.
        var newValue = (m_Betting.IsRunning, clock.Seconds);
        // The text is empty when the window has just opened.
        if (newValue == m_ClockShown && m_Clock.Text.Length > 0)
            return;
        m_ClockShown = newValue;
        var key = m_Betting.IsRunning ? "BrollaCountDown" : "BrollaWaitNext";
        m_Clock.Text = StringTable.Instance.GetString(key, clock.Seconds);
    }
}
