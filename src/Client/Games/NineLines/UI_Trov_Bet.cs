/*
 * Runs the double-up as a coroutine that starts with the window and again whenever the player goes
 * on. PlayRound shakes the cup, waits for a bet, waits for the hall's reply, reveals the dice, and
 * then either closes with nothing or offers the win. The button and message handlers only set
 * fields, chiefly m_IsWaitBet and m_Result, which the coroutine polls. Its timing rests on m_Time,
 * so Update must be called each frame for a round to advance.
 */
using System.Globalization;
using System.Numerics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Resources.OrdianryMusic;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// The double-up: the player bets a win on the sum of two dice. After each correct guess he can collect what he has
/// won, or bet it on the next throw.
/// </summary>
[Layout("TrovRes/Prefab/UI/", "UI_Trov_Bet")]
public sealed class UI_Trov_Bet : BaseWnd
{
    private const float ShakeSeconds = 1.2f;
    /// <summary>
    /// In radians, about 15 degrees to each side. With ShakeSpeed in radians a second, the cup
    /// swings nearly six times in ShakeSeconds (31 * 1.2 / 2π).
    /// </summary>
    private const float ShakeAngle = 0.26f;
    private const float ShakeSpeed = 31;
    private const float BlinkSeconds = 0.4f;
    private const float DiceSeconds = 0.7f;
    private const float RevealSeconds = 0.8f;
    private const float WinSeconds = 2.4f;
    private const float LossSeconds = 2;

    private readonly HistroyManager m_History = new();
    private readonly Request m_Request = new();

    [At("Center/BossSprite/View/Banker")] private readonly Node m_Boss = null!;
    [At("Center/Cup")] private readonly Node m_Cup = null!;
    [At("Center/WaitBetTextrue")] private readonly Node m_WaitBet = null!;
    [At("Center/ResultPanle")] private readonly Node m_ResultPanle = null!;
    [At("Center/ResultPanle/Win")] private readonly Label m_WinLabel = null!;
    [At("Center/ResultPanle/Lost")] private readonly Label m_LoseLable = null!;
    [At("Center/DiceSprite{0}", 2)] private readonly Sprite[] m_Dice = null!;
    /// <summary>
    /// The index of a button is the number of its BetType, so the order in the layout must match
    /// the enum.
    /// </summary>
    [At("Center/BetBtn/{0}", 3)] private readonly PushButton[] m_Bets = null!;
    [At("Bottom/BetScore")] private readonly Label m_BetScore = null!;
    [At("Bottom/WinScore")] private readonly Label m_WinScroe = null!;
    [At("Bottom/CollectScore")] private readonly PushButton m_CollectScore = null!;
    [At("Bottom/GoOn")] private readonly PushButton m_GoOn = null!;

    /// <summary>The hall's reply to the current bet; null until it arrives.</summary>
    private LC_Trov_Cmd_BiBeiRelult? m_Result;
    private Action<long>? m_Closed;
    /// <summary>
    /// Replaced by the hall's WinScore after each correct guess, so the next throw bets the whole
    /// win.
    /// </summary>
    private long m_Stake;
    /// <summary>
    /// What the player gets on collecting. It is 0 while a round is running, since the stake is
    /// then at risk.
    /// </summary>
    private long m_Win;

    /// <summary>The player can bet now.</summary>
    private bool m_IsWaitBet;
    /// <summary>
    /// Seconds counted by Update. Only differences of it are used, so it needn't start at 0 when
    /// the window opens.
    /// </summary>
    private float m_Time;
    private BankerMood m_Mood;
    private float m_MoodSince;

    protected override bool IsPopUp => true;

    private Stage Stage => m_BaseWndObject!.Stage!;

    /// <param name="stake">The win that the player bets.</param>
    /// <param name="gold">The player's gold, as the slot shows it.</param>
    /// <param name="closed">Called after the window has closed, with the gold that the player collects; 0 if he has
    /// lost or the hall hasn't replied.</param>
    public void ShowTrov_Bet(long stake, long gold, Action<long> closed)
    {
        // Set before the window opens, because the first round displays the stake.
        m_Stake = stake;
        m_Closed = closed;
        GlobalAudioMgr.Instance.StopBgMusic();
        OpenUI(OpenUIStyle.ScaleFade);
        m_BaseWndObject!.SetText("Bottom/Coin", Utility.NumberToStr(gold));
    }

    public void Update(float delta)
    {
        m_Time += delta;
        if (m_BaseWndObject is not null)
            TrovBanker.Pose(m_Boss, m_Mood, m_Time - m_MoodSince);
    }

    public override void ShutDown()
    {
        // From here on a late reply is ignored, as its handler checks that the request is open.
        m_Request.End();
        if (m_BaseWndObject is not null)
        {
            // The shaking sound loops until a bet is placed, so closing before that has to end it
            // here.
            GlobalAudioMgr.Instance.StopLoopAudio();
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBgTrov);
        }
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        var me = PlayerRole.Instance.RoleMe;
        m_BaseWndObject!.SetText("Bottom/NickName", me.GetNickName());
        var photo = m_BaseWndObject!.At("Bottom/HeadTextrue").Need<Photo>();
        Faces.Show(photo, me.GetFaceID(), me.GetUserID());
        m_History.Init(m_BaseWndObject!.At("Top/History_Grid"));
        var pays = NinePays.Load();
        for (var i = 0; i < m_Bets.Length; i++)
        {
            // A copy for each button: the handler would otherwise capture i itself, which is 3 by
            // the time of a click.
            var bet = (BetType)i;
            m_Bets[i].Clicked += () => OnBtnBet(bet);
            // Appended to the text from the layout. Without a pay table the label ends in a bare
            // "x".
            var pay = string.Create(CultureInfo.InvariantCulture, $"   x{pays?.Dice(bet)}");
            m_Bets[i].Node.At("Pay").Need<Label>().Text += pay;
        }
        m_CollectScore.Clicked += () => CloseWith(m_Win);
        m_GoOn.Clicked += () => Stage.Schedule.Run(m_BaseWndObject!, PlayRound());
        Hear<LC_Trov_Cmd_BiBeiRelult>(reply =>
        {
            // Only the reply to an open request counts; any other would decide a round in which no
            // bet is waiting.
            if (!m_Request.IsOpen)
                return;
            m_Request.End();
            m_Result = reply;
        });
        Hear<LinkBack>(_ => m_Request.Repeat());
        Stage.Schedule.Run(m_BaseWndObject!, PlayRound());
    }

    private static void PlaySound(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    private void SetMood(BankerMood mood)
    {
        m_Mood = mood;
        m_MoodSince = m_Time;
    }

    private void RefreshUI()
    {
        m_BetScore.Text = Utility.NumberToStr(m_Stake);
        m_WinScroe.Text = Utility.NumberToStr(m_Win);
    }

    private void OnBtnBet(BetType bet)
    {
        if (!m_IsWaitBet)
            return;
        // Ends the loop in WaitForBet at its next step, and makes further clicks in this round do
        // nothing.
        m_IsWaitBet = false;
        GlobalAudioMgr.Instance.StopLoopAudio();
        // The chosen button stays enabled to mark the bet; clicking it again has no effect.
        for (var i = 0; i < m_Bets.Length; i++)
            m_Bets[i].IsEnabled = i == (int)bet;
        m_Request.Begin(m_BaseWndObject!, () => RoleTrov.Instance.Trov_BiBei_Start(bet), GiveUp);
    }

    private void GiveUp()
    {
        Tip("MiniGame_NoAnswer", 2);
        CloseWith(0);
    }

    private IEnumerable<Wait> PlayRound()
    {
        // Must be cleared before the bet, or the wait below would end at once with the previous
        // round's reply.
        m_Result = null;
        m_Win = 0;
        RefreshUI();
        m_GoOn.IsEnabled = false;
        m_CollectScore.IsEnabled = false;
        foreach (var bet in m_Bets)
            bet.IsEnabled = false;
        yield return Wait.For(ShakeCup());
        yield return Wait.For(WaitForBet());
        yield return Wait.Until(() => m_Result is not null);

        var result = m_Result!;
        yield return Wait.For(Reveal(result));
        // Only a negative WinScore is a loss; 0 counts as won, here as in Reveal.
        var isLost = result.WinScore < 0;
        if (isLost)
        {
            CloseWith(0);
            yield break;
        }
        SetMood(BankerMood.Waits);
        // After a reply of 1000, collecting yields 1000 and going on bets the same 1000.
        m_Stake = result.WinScore;
        m_Win = result.WinScore;
        RefreshUI();
        m_GoOn.IsEnabled = true;
        m_CollectScore.IsEnabled = true;
    }

    private IEnumerable<Wait> ShakeCup()
    {
        SetMood(BankerMood.Shakes);
        // Keeps looping after the cup is still; OnBtnBet stops it.
        GlobalAudioMgr.Instance.PlayOrdianryMusic(Trov_BetShack, bLoop: true);
        var start = m_Time;
        while (m_Time < start + ShakeSeconds)
        {
            var passedSeconds = m_Time - start;
            var angle = ShakeAngle * MathF.Sin(passedSeconds * ShakeSpeed);
            m_Cup.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
            yield return Wait.Frame;
        }
        // The last frame can leave the cup at any angle, so it is set upright.
        m_Cup.Turn = Quaternion.Identity;
    }

    /// <summary>Lets the request to bet blink until the player has chosen a bet.</summary>
    private IEnumerable<Wait> WaitForBet()
    {
        m_IsWaitBet = true;
        SetMood(BankerMood.Waits);
        foreach (var bet in m_Bets)
            bet.IsEnabled = true;
        var start = m_Time;
        while (m_IsWaitBet)
        {
            // Even numbers show the request, odd ones hide it: after 0.5 seconds the number is 1,
            // so it is hidden.
            var blinks = (int)((m_Time - start) / BlinkSeconds);
            m_WaitBet.Shown = blinks % 2 == 0;
            yield return Wait.Frame;
        }
        m_WaitBet.Shown = false;
    }

    /// <summary>Lifts the cup, shows the dice and the result, and lets the banker react to it.</summary>
    private IEnumerable<Wait> Reveal(LC_Trov_Cmd_BiBeiRelult result)
    {
        // Remembered so that the cup can return here for the next round, after the motions have
        // lifted and faded it.
        var place = m_Cup.Place;
        SetMood(BankerMood.Reveals);
        Stage.Motions.Place(m_Cup, null, place + new Vector3(0, 130, 0), DiceSeconds, new(Ease.Smooth));
        Stage.Motions.Alpha(m_Cup, null, 0, DiceSeconds);
        m_Dice[0].Name = $"Lacquer/TrovLegend_Game2_UpAngle{result.S1}";
        m_Dice[1].Name = $"Lacquer/TrovLegend_Game2_UpAngle{result.S2}";
        yield return Wait.Seconds(DiceSeconds);
        // The sounds for the sums 2 to 12 follow each other.
        var sum = result.S1 + result.S2;
        // A sum of 7 plays the sound five places after Trov_BetResult2.
        PlaySound(Trov_BetResult2 + (sum - 2));
        foreach (var dice in m_Dice)
        {
            dice.Node.Shown = true;
            TweenControl.TweenScaleEffect(dice.Node, 0.2f, 1.4f, 1, isfrom: true, delaytime: 0);
        }
        yield return Wait.Seconds(RevealSeconds);

        m_History.Show((BetType)result.Result);
        var isWon = result.WinScore >= 0;
        ShowResult(result.WinScore, isWon);
        // The banker's mood is the opposite of the player's luck.
        var bankerMood = isWon ? BankerMood.Loses : BankerMood.Wins;
        SetMood(bankerMood);
        yield return Wait.Seconds(isWon ? WinSeconds : LossSeconds);

        m_ResultPanle.Shown = false;
        m_Dice[0].Node.Shown = false;
        m_Dice[1].Node.Shown = false;
        m_Cup.Place = place;
        m_Cup.Alpha = 1;
    }

    private void ShowResult(long gain, bool isWon)
    {
        PlaySound(isWon ? Trov_BetWin : Trov_BetLose);
        var label = isWon ? m_WinLabel : m_LoseLable;
        label.Text = $"{gain}";
        m_WinLabel.Node.Shown = isWon;
        m_LoseLable.Node.Shown = !isWon;
        m_ResultPanle.Shown = true;
        TweenControl.TweenScaleEffect(m_ResultPanle, 0.3f, 0.5f, 1, isfrom: true, delaytime: 0);
    }

    private void CloseWith(long collected)
    {
        // Taken before closing and called last, so the callback finds the window shut and may open
        // it again with a new callback.
        var closed = m_Closed;
        ShutDown();
        closed?.Invoke(collected);
    }
}
