using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Games.Cards;

/// <summary>The table of Card Duel: four areas to bet on, a hand of cards for each, and one for the banker.</summary>
[Layout("BrollaRes/UI/", "Brolla")]
public sealed partial class GameBrollaUI : BankerWnd
{
    private const int Areas = RoleBrolla.Hands - 1;

    /// <summary>Number of chips that fly to the table for a bet with each of the chip values.</summary>
    private static readonly int[] m_Handfuls = [1, 2, 5, 7, 10];

    // For each chip, the least gold with which it is the default one.
    private static readonly uint[] m_UsualFrom = [5000, 50_000, 500_000, 2_500_000, 5_000_000];

    private static readonly Vector2 m_OwnHead = new(-443, -250);
    private static readonly Vector2 m_Crowd = new(576, -312);

    private static readonly Vector2[] m_SeatPlaces =
    [
        new(-517, 220), new(-566, 78), new(-566, -48), new(-532, -170), new(517, 220), new(566, 78), new(566, -43),
        new(532, -170),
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
    private ulong[] m_Shown = [];
    private CardHand m_BankerHand = null!;
    private ChipRow m_Chips = null!;
    private Chips m_Pile = null!;
    private ChipStreams m_Streams = null!;
    private GainLabels m_Gains = null!;
    private GainLabels m_OwnGains = null!;
    private bool m_IsFeeTold;

    /// <summary>Number of bets that the hall hasn't answered yet.</summary>
    private int m_Unanswered;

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
            Money.Full,
            Money.Full,
            Money.Full,
            NameLength: 8,
            Brolla_CanNotExit_Tips,
            Brolla_Exit_Tips,
            Brolla_SantchHost_Tips
        );

    public override bool TellsBankerGain => true;

    protected override bool KeepsBettors => true;

    public override void Update(float delta)
    {
        if (!IsShow())
            return;
        // Plays the signal for the deal when the last second of betting begins.
        if (m_Betting.Step(delta) == 0)
            Play(OrdianryMusic.startSendCard);
        m_Waiting.Step(delta);
        ShowClock();
        StepShow(delta);
        if (m_Streams.Step(delta))
            Play(OrdianryMusic.m_Brolla17);
        m_Pile.Step(delta, m_Settlement.IsRunning);
        m_Gifts.Update(delta);
    }

    public override void ShowBankerGain(long gain)
    {
        m_Gains.Show(gain, new(-212, 228));
        if (Table is { IsBanker: true, TableStates: TableStates.End })
            TellOwn(gain);
    }

    protected override void InitAndBindEvent()
    {
        base.InitAndBindEvent();
        var window = m_BaseWndObject!;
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
        m_Areas = [.. m_AreaNodes.Zip(m_HandNodes, static (node, top) => new CardArea(node, top))];
        m_Shown = new ulong[Areas];
        m_Gains = new(m_Gain, Money.Full, rise: 16);
        m_OwnGains = new(m_OwnGain, Money.Full, rise: 12);
        m_HelpText.Text = StringTable.Instance.GetString("Brolla_Help", Money.Full.Write(Table.Config.TableFee));
        m_Pile = new(m_Sheet.Add(new Stamps()), window.Stage!.Gallery);
        m_Streams = new(m_Pile);
        // Clears what the last visit left behind: the player may have left at any moment of a round.
        m_Betting.Stop();
        m_Waiting.Stop();
        m_WaitsFor = "";
        m_Unanswered = 0;
        MakeShow();
        for (var area = 0; area < Areas; area++)
        {
            var mine = area;
            m_Areas[area].Bet.Clicked += () => Bet(mine);
            m_Areas[area].Bet.Pressed += isDown => m_Press.Follow(m_Areas[mine].Bet, isDown, () => BetAgain(mine));
        }

        Hear<tagBankerAddGlobel>(window, OnBet);
        Hear<tagBankerUpdate>(window, _ =>
        {
            ShowTotals(isThrown: true);
            AllowChips();
        });
        Hear<tagBankerStatesChange>(window, _ =>
        {
            if (Table.TableStates == TableStates.Begin)
                BeginRound();
            else
                EndRound();
        });
        Hear<tagBankerStopUpdate>(window, _ => m_Streams.Stop(m_Crowd));
        Hear<tagBankerVipGetGlobel>(window, e =>
        {
            var user = Table.TableVipSeatInfo[e.VipSeat].dwUserID;
            if (user == Me.GetUserID())
                return;
            m_Streams.Begin(e.Index, m_SeatPlaces[e.VipSeat], 10);
            ref var bets = ref m_SeatBets[e.VipSeat];
            bets = (user, (bets.User == user ? bets.Areas : 0) | 1 << e.Index);
        });
        Hear<tagBankerUserChange>(window, _ => AllowChips());
        News.Instance.Hear<tagRoleChangeEvent>(window, _ => AllowChips());
        News.Instance.Hear<tagCharmRewardOnce>(window, ShowGift);
    }

    protected override void Enter(byte seconds)
    {
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound5);
        m_IsFeeTold = false;
        ShowAll();
        var isBetting = Table.TableStates == TableStates.Begin;
        if (isBetting)
        {
            m_Betting.Begin(seconds);
            ChooseUsualChip();
        }
        else if (Table.TableStates == TableStates.End)
        {
            m_Waiting.Begin(seconds);
            m_WaitsFor = "BrollaWaitNext";
            ShowHands();
            TellOwn(m_Won.Sum());
        }
        ShowTotals(isThrown: isBetting);
        AllowChips();
    }

    private void BeginRound()
    {
        StopShow();
        foreach (var area in m_Areas)
            area.Clear();
        m_BankerHand.Clear();
        Array.Clear(m_Shown);
        Array.Clear(m_SeatBets);
        m_Pile.Clear();
        m_Streams.Stop();
        m_Press.End();
        m_Unanswered = 0;
        m_Gains.Clear();
        m_OwnGains.Clear();
        m_Waiting.Stop();
        m_Betting.Begin(Table.Config.BeginWriteSec);
        m_IsFeeTold = false;
        ChooseUsualChip();
        AllowChips();
        ShowAll();
        Play(OrdianryMusic.startGame);
    }

    /// <summary>Selects the chip that the player used last, or else one that suits his gold.</summary>
    private void ChooseUsualChip()
    {
        var usual = Array.FindLastIndex(m_UsualFrom, least => Me.GetGlobel() >= least);
        if (LastChip >= 0 || usual >= 0)
            m_Chips.Choose(LastChip >= 0 ? LastChip : usual);
    }

    private void AllowChips()
    {
        var own = (ulong)Table.GetRoleAddAllGlobelSum();
        m_Chips.Allow(chip =>
            m_Betting.IsRunning
            && chip <= Me.GetGlobel()
            && own + chip <= Table.Config.MaxAddGlobel
            && Table.CanPay(chip)
            && Table.CanBankerPay(chip)
        );
    }

    private void Bet(int area)
    {
        if (m_Betting.IsRunning && Table.OnAddGlobel(m_Chips.Value, (byte)area))
            m_Unanswered++;
        else
            m_Press.End();
    }

    /// <summary>
    /// Bets again while the player keeps an area pressed, but only once the hall has answered the last bet. Otherwise
    /// he would bet on while the connection hangs, without seeing how much.
    /// </summary>
    private void BetAgain(int area)
    {
        if (m_Unanswered == 0)
            Bet(area);
    }

    private void OnBet(tagBankerAddGlobel bet)
    {
        m_Unanswered = Math.Max(0, m_Unanswered - 1);
        if (!bet.Result)
            return;
        if (!m_IsFeeTold && Table.Config.TableFee > 0)
            m_Gains.Show(-(long)Table.Config.TableFee, new(-400, -216));
        m_IsFeeTold = true;
        m_Shown[bet.Index] += bet.AddGlobel;
        m_Areas[bet.Index].ShowBets(m_Shown[bet.Index], OwnBets[bet.Index]);
        var chip = Math.Max(0, Array.FindLastIndex(ChipRow.Values, value => value <= bet.AddGlobel));
        m_Streams.Begin(bet.Index, m_OwnHead, m_Handfuls[chip], chip);
        Play(OrdianryMusic.m_Brolla15);
        AllowChips();
    }

    /// <summary>
    /// Shows the total bets of all areas, and adds chips where a total has grown since it was last shown.
    /// <see cref="OnBet"/> has already added those of the player's new bets.
    /// </summary>
    /// <param name="isThrown">Whether the added chips fly to the table; else they lie there at once.</param>
    private void ShowTotals(bool isThrown)
    {
        for (var area = 0; area < Areas; area++)
        {
            var before = m_Shown[area];
            var now = Table.GlobelNum[area];
            m_Shown[area] = now;
            m_Areas[area].ShowBets(now, OwnBets[area]);
            if (now <= before)
                continue;
            if (isThrown)
                m_Streams.Begin(area, m_Crowd, 10);
            else
                for (var chip = PileOf(now - before); chip > 0; chip--)
                    m_Pile.Lay(area, chip % 4);
        }
    }

    /// <summary>Number of chips that stand for a sum of bets when they are put on the table without a flight.</summary>
    public static int PileOf(ulong sum) =>
        m_Handfuls[
            sum switch
            {
                <= 1000 => 0,
                <= 5000 => 1,
                <= 10_000 => 2,
                <= 100_000 => 3,
                _ => 4,
            }
        ];

    private void ShowClock()
    {
        var (key, clock) = m_Betting.IsRunning ? ("BrollaCountDown", m_Betting) : (m_WaitsFor, m_Waiting);
        m_Clock.Node.Shown = key.Length > 0;
        if (m_ClockShown == (key, clock.Seconds))
            return;
        m_ClockShown = (key, clock.Seconds);
        m_Clock.Text = key.Length > 0 ? StringTable.Instance.GetString(key, clock.Seconds) : "";
    }
}
