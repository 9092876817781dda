/*
 * Drives the race window from two sides: changes of the table's state begin and end rounds, and
 * Update steps the animation in each frame. When betting closes, EndRound fixes the player's
 * result and starts the light; once the light stops, OnLightStopped reveals gold, gain and winner.
 * In between, m_IsRaceShown holds back what would give the result away. InitAndBindEvent has to
 * create the parts before ShowJoinedTable or Update uses them. Track positions and cars are
 * numbered separately, and TypeAt converts the first into the second.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Games.Cars;

/// <summary>
/// The car race: players bet on cars, a light runs round the track, and the car at whose position it stops wins.
/// </summary>
[Layout("CarRes/UI/", "Car")]
public sealed partial class GameCarUI : BankerWnd
{
    /// <summary>
    /// Index of the chip selected for a player who hasn't chosen one: the largest. If he can't bet it, he gets the
    /// largest that he can.
    /// </summary>
    private const int UsualChip = 4;

    private const float FeeSeconds = 1;
    private const float GainSeconds = 10;

    private readonly CarMove m_CarMove = new(new Random(1));
    private readonly Countdown m_TipTime = new();
    [At("Track")] private readonly Node m_TrackNode = null!;
    [At("Start")] private readonly Node m_StartNode = null!;
    [At("Areas/Area{0}", RoleCar.Cars)] private readonly Node[] m_AreaNodes = null!;
    [At("Banker")] private readonly Node m_Banker = null!;
    [At("Own")] private readonly Node m_Own = null!;
    [At("Chips")] private readonly Node m_ChipButtons = null!;
    [At("Players")] private readonly PushButton m_Players = null!;
    [At("History")] private readonly PushButton m_HistoryButton = null!;
    [At("HistoryStrip")] private readonly Node m_History = null!;
    [At("Tip")] private readonly Node m_Tip = null!;
    [At("Tip/Text")] private readonly Label m_TipText = null!;
    [At("Tip/Fee")] private readonly Label m_Fee = null!;
    [At("Tip/Seconds")] private readonly Label m_TipSeconds = null!;
    [At("Tip/Mask")] private readonly Sprite m_TipsMask = null!;
    [At("QueueSheet")] private readonly Node m_QueueSheet = null!;
    [At("CrowdSheet")] private readonly Node m_CrowdSheet = null!;
    [At("Gain")] private readonly Node m_Gain = null!;
    [At("Parade")] private readonly Node m_ParadeNode = null!;
    [At("Paper")] private readonly Node m_PaperNode = null!;
    private CarTrack m_Track = null!;
    private StartLights m_StartLights = null!;
    /// <summary>
    /// The index is the car's number, as in CarTypeMap, and not a position on the track.
    /// </summary>
    private CarArea[] m_Areas = [];
    private CarParade m_Parade = null!;
    private BankerChair m_Chair = null!;
    private ChipRow m_Chips = null!;
    private GainLabels m_Gains = null!;
    /// <summary>
    /// Set by BeginRace and read when the light stops. For example, bets of 100 on a winner with
    /// rate 5 and 50 on another car give a gain of 500; if neither car wins, it is -150.
    /// </summary>
    private CarResult m_Result;
    private bool m_IsFeeShown;
    /// <summary>
    /// Set by BeginRace and cleared by OnLightStopped. It isn't the same as m_CarMove.IsMoving,
    /// because the light also runs for a player who has just joined, with no result to hide.
    /// </summary>
    private bool m_IsRaceShown;
    private int m_SecondsShown;

    public GameCarUI() => m_CarMove.Passed += static () => PlaySound(OrdianryMusic.Car_Move);

    public override GameKind Kind => GameKind.GameKind_Vantrel;

    public override string NewsBar => "SystyemNoticeCar";

    public override uint PayPosition => 201;

    public override RoleCar Table => RoleCar.Instance;

    public override BankerStyle Style { get; } =
        new(
            Gold: Money.CarPurse,
            QueueGold: Money.CarPurse,
            Limit: Money.Card,
            NameLength: 0,
            CanNotExit: Car_CanNotExit_Tips,
            Exit: Car_Exit_Tips,
            SnatchHost: Car_SantchHost_Tips
        );

    /// <summary>
    /// True during a race, whose result the gold would give away. False while the light runs to the last result for a
    /// player who has just entered and has no bets.
    /// </summary>
    public override bool HidesNewGold => m_IsRaceShown;

    public override bool HidesNewBanker => m_IsRaceShown;

    /// <summary>
    /// Also covers the time when the light is still running after betting has closed.
    /// </summary>
    protected override bool KeepsBettors => IsBetting || m_CarMove.IsMoving;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private bool IsBetting => Table.TableStates == TableStates.Begin;

    public override void Update(float delta)
    {
        if (!IsShow())
            return;
        StepTip(delta);
        if (m_CarMove.IsMoving)
        {
            var isStillMoving = m_CarMove.Update(delta);
            // Has to come before the lines below: it may start the parade, and IsDriving then
            // keeps the track dark in the same frame in which the light stops.
            if (!isStillMoving)
                OnLightStopped();
        }
        m_Track.HasWinner = !IsBetting && !m_CarMove.IsMoving;
        var isFinale = m_CarMove.IsCloseToEnd || m_Parade.IsDriving;
        m_Track.IsHushed = !IsBetting && isFinale;
        var isStartNear = IsBetting && m_TipTime.Seconds <= 5;
        m_Track.Shake = isStartNear ? 1 : 0;
        // Null turns off the countdown lamps, so that outside betting only the race can light
        // them.
        int? secondsToStart = IsBetting ? m_TipTime.Seconds : null;
        m_StartLights.Show(secondsToStart, m_IsRaceShown);
        m_Track.Step(delta);
        m_Parade.Step(delta);
        // Follows m_Track.Step, which updates the blinking and the darkness that the areas copy;
        // the other way round, they would lag a frame behind.
        StepAreas(delta);
    }

    public override void ShowBankerGain(long gain) => m_Gains.Show(gain, new(-236, 286), GainSeconds);

    protected override void InitAndBindEvent()
    {
        base.InitAndBindEvent();
        var window = m_BaseWndObject!;
        // The flag, the countdown and the light belong to the window object and not to its nodes,
        // so they are put to rest before new parts are built on them.
        m_IsRaceShown = false;
        m_TipTime.Stop();
        m_CarMove.Length = Table.Config.CarValueVec.Count;
        m_CarMove.EndMove();
        m_Track = new(m_TrackNode, m_CarMove, Table.Config.CarValueVec);
        CreateParts();

        Hear<tagBankerAddGlobel>(window, OnBet);
        Hear<tagBankerUpdate>(window, _ => OnTotalsChange());
        Hear<tagBankerStatesChange>(window, _ => BeginOrEndRound());
        Hear<tagBankerUserChange>(window, _ => AllowChips());
        News.Instance.Hear<tagRoleChangeEvent>(window, _ => AllowChips());
    }

    /// <summary>
    /// Shows the table as it is on entry. In the branch without a race of his own, m_IsRaceShown
    /// stays false, so the light runs to the last result and stops with a sound but no gain or
    /// parade.
    /// </summary>
    protected override void ShowJoinedTable(byte seconds)
    {
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound9);
        m_IsFeeShown = false;
        BeginTip(seconds);
        ShowBets();
        AllowChips();
        ShowAll();
        // A player who comes back while his bets are being decided sees the race with his own result.
        if (!IsBetting && OwnSum > 0)
            BeginRace();
        else
            m_CarMove.StartMove(Table.TableResult);
    }

    private void CreateParts()
    {
        m_StartLights = new(m_StartNode);
        m_Areas = [.. m_AreaNodes.Select(CreateArea)];
        m_Parade = new(m_ParadeNode, m_PaperNode);
        m_Gains = new(m_Gain, Money.CarResult, rise: 30);
        var fee = Money.Full.Write(Table.Config.TableFee);
        m_Fee.Text = StringTable.Instance.GetString("Car_Fee", fee);
        m_Chair = new(this, m_Banker);
        m_Chips = new(this, m_ChipButtons);
        // A negative LastChip means that there is no earlier choice to restore.
        m_Chips.Choose(LastChip < 0 ? UsualChip : LastChip);
        // Needs m_Chair, created above, for its Queue.
        _ = new BankerQueue(this, m_QueueSheet, m_Chair.Queue);
        _ = new BankerCrowd(this, m_CrowdSheet, m_Players);
        _ = new CarHistory(this, m_History, m_HistoryButton);
        _ = new OwnBar(this, m_Own, Money.CarPurse);
    }

    private CarArea CreateArea(Node node, int car) =>
        new(node, Table.Config.CarTypeMap[(byte)car], () => Bet((byte)car));

    private void StepAreas(float delta)
    {
        // Matches no index of m_Areas, so no area is lit or marked as the winner.
        const int none = -1;
        var litCar = m_CarMove.IsMoving ? TypeAt(m_CarMove.CurPos) : none;
        var isWinnerBright = m_Track.HasWinner && m_Track.IsWinnerBright;
        var brightWinner = isWinnerBright ? TypeAt(m_CarMove.EndPos) : none;
        for (var car = 0; car < m_Areas.Length; car++)
            m_Areas[car].Step(delta, isLit: car == litCar, isWinner: car == brightWinner, m_Track.Hush);
    }

    /// <summary>
    /// Converts a track position, such as CurPos, EndPos or TableResult, to the number of the car
    /// there. The position has to be a valid index of CarValueVec.
    /// </summary>
    private int TypeAt(int place) => Table.Config.CarValueVec[place].TypeID;

    private void OnTotalsChange()
    {
        ShowBets();
        AllowChips();
        PlayBet();
    }

    private void BeginOrEndRound()
    {
        if (IsBetting)
            BeginRound();
        else
            EndRound();
    }

    private void BeginRound()
    {
        // The new round has overtaken the light. The old race is finished at once, so that its
        // gain is still shown and m_IsRaceShown is cleared; otherwise AllowChips below would
        // return without doing anything.
        if (m_CarMove.IsMoving)
        {
            m_CarMove.EndMove();
            OnLightStopped();
        }
        m_IsFeeShown = false;
        // Comes after OnLightStopped, which may just have begun a parade.
        m_Parade.Stop();
        BeginTip(Table.Config.BeginWriteSec);
        ShowBets();
        AllowChips();
        ShowAll();
        PlaySound(OrdianryMusic.Car_PleaseBet);
    }

    private void EndRound()
    {
        // Comes first because it calculates the m_Result that is used below.
        BeginRace();
        // Limits the gain before the cast, which could otherwise wrap round: 3,000,000,000 becomes
        // 2,147,483,647 and not a negative number.
        var gain = (int)Math.Clamp(m_Result.Gain, int.MinValue, int.MaxValue);
        GlobalHallUIMgr.Instance.AddGlod(gain);
        BeginTip(Table.Config.EndWriteSec);
        ShowBets();
    }

    private void BeginRace()
    {
        // The result is calculated now: before the light stops, the next round may begin, with new bets.
        var won = Table.Config.CarTypeMap[(byte)TypeAt(Table.TableResult)];
        m_Result = CarResult.Of(won, OwnBets, Table.GlobelNum, Table.IsBanker);
        m_IsRaceShown = true;
        m_CarMove.StartMove(Table.TableResult);
    }

    private void OnLightStopped()
    {
        PlaySound(OrdianryMusic.Car_MoveEnd);
        // The light only ran to an old result, so there is nothing to reveal.
        if (!m_IsRaceShown)
            return;
        // Cleared before the calls below: HidesNewGold and HidesNewBanker return it, and
        // AllowChips does nothing while it is set.
        m_IsRaceShown = false;
        ShowAll();
        m_Chair.Show(tellsGain: true);
        AllowChips();
        // A banker's result can have a gain although he hasn't bet; it isn't shown here.
        if (m_Result.HasBet)
            ShowGain(m_Result.Gain, GainSeconds);
        var won = TypeAt(m_CarMove.EndPos);
        m_Areas[won].Cheer();
        var car = Table.Config.CarTypeMap[(byte)won];
        // A gain of 0 or less brings the parade without confetti.
        var hasPlayerWon = m_Result is { HasBet: true, Gain: > 0 };
        m_Parade.Begin(car, isCheered: hasPlayerWon);
    }

    /// <summary>
    /// Also shows the table fee, as a negative gain, after the first accepted bet of a round.
    /// </summary>
    private void ShowGain(long gain, float seconds) => m_Gains.Show(gain, new(-454, -254), seconds);

    /// <summary>
    /// Starts the countdown for the present phase. Text and fee depend on IsBetting, so the table's
    /// state has to have changed before this is called.
    /// </summary>
    private void BeginTip(float seconds)
    {
        m_TipTime.Begin(seconds);
        // No real number: the next frame writes the label.
        m_SecondsShown = -1;
        m_TipText.Text = StringTable.Instance.GetString(IsBetting ? "Car_TipBet" : "Car_TipWait");
        m_Fee.Node.Shown = IsBetting && Table.Config.TableFee > 0;
        // Makes room for the fee below the text.
        m_TipText.Node.Place = m_TipText.Node.Place with { Y = m_Fee.Node.Shown ? 9 : 0 };
    }

    private void StepTip(float delta)
    {
        // -1 if this frame has reached no new second.
        var newSecond = m_TipTime.Step(delta);
        // Ticks once for each of the last five seconds of betting; the end at 0 has sounds of its
        // own.
        if (IsBetting && newSecond is >= 1 and <= 5)
            PlaySound(OrdianryMusic.m_cd);
        if (IsBetting && newSecond == 0)
        {
            PlaySound(OrdianryMusic.m_cdover);
            PlaySound(OrdianryMusic.Car_BetEnd);
        }
        // Hidden during the race, while the countdown itself goes on, so the tip returns with the
        // right time.
        m_Tip.Shown = !m_IsRaceShown;
        m_TipsMask.Fill = m_TipTime.FractionOfSecond;
        // The mask moves in every frame, but the text is written only when the whole second
        // changes.
        if (m_TipTime.Seconds == m_SecondsShown)
            return;
        m_SecondsShown = m_TipTime.Seconds;
        m_TipSeconds.Text = $"{m_SecondsShown}";
    }
}
