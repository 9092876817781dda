using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.NineLines.Trov_Station;
using static Dorvane.Client.Resources.OrdianryMusic;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// Shows a spin step by step. The player can skip the rolling of the cells and the display of the lines.
/// </summary>
public sealed partial class UI_Trov_Main
{
    private const float RollSeconds = 2.6f;
    private const float LineSeconds = 1.2f;
    private const float AllSeconds = 2.1f;
    private const float BlinkSeconds = 0.3f;

    // Values of the hall's Result. Any other means an ordinary win.
    private const byte NoWin = 0;
    private const byte LeadsToWheel = 1;

    /// <summary>A win of at least this many total bets is called great.</summary>
    private const int GreatWin = 5;

    [At("TopBet")] private readonly Node m_Top_Bet = null!;
    [At("TopBet/Label")] private readonly Label m_Top_Bet_Score = null!;
    [At("TopBet/Great")] private readonly Node m_Great = null!;
    [At("TopBet/Coins")] private readonly Node m_Coins = null!;
    [At("Fireworks")] private readonly Node m_Fireworks = null!;
    [At("Fireworks/Award")] private readonly Label m_Award = null!;
    [At("BonusGamex")] private readonly Node m_Announcement = null!;
    [At("BonusGamex/Sprite")] private readonly Node m_AnnouncedWheel = null!;
    [At("BonusGamex/Sprite/Sprite2")] private readonly Node m_Glow = null!;
    [At("BonusGamex/Label")] private readonly Label m_AnnouncedRounds = null!;

    private float m_Time;
    private bool m_IsSkipped;
    private bool m_IsWinTaken;

    private IEnumerable<Wait> ShowSpin(LC_Trov_Cmd_Line result)
    {
        var cells = Array.ConvertAll(result.TypeImgID, static symbol => (Trov_CardType)symbol);
        NineLine[] lines = [.. NineLine.Read(cells).Where(static line => line.IsWin)];
        m_IsSkipped = false;
        m_IsWinTaken = false;
        Win = 0;
        ShowGold(result.UserScore);
        m_ReelsView.Roll(cells);
        PlaySound(Trov_Main_Shack);
        SetBtnType(RandomAnim);
        yield return WaitUnlessSkipped(RollSeconds);

        m_IsSkipped = false;
        if (result.IsQuanPan)
            yield return Wait.For(ShowFullScreen(cells));
        else
            yield return Wait.For(ShowLines(lines, result));
        if (result.Result == NoWin)
        {
            EndGame();
            yield break;
        }

        Win = result.WinScore;
        ShowTopBet(Win);
        if (result.Result == LeadsToWheel)
        {
            SetBtnType(CanNotClick);
            yield return Wait.Seconds(1);
            yield return Wait.For(CountWinIntoGold(Win));
            yield return Wait.For(PlayWheel(result.VarnokGameCount));
        }
        else
        {
            yield return Wait.For(OfferWin(lines));
            yield return Wait.For(CountWinIntoGold(Win));
        }
        EndGame();
    }

    private IEnumerable<Wait> ShowFullScreen(Trov_CardType[] cells)
    {
        // Automatic play stops here: a full screen comes once in a thousand evenings, and the player should see it.
        IsHosting = false;
        SetBtnType(RandomAnim);
        PlaySound(Trov_QuanPing);
        m_Award.Text = RoleTrov.NameOf((byte)NinePays.ScreenOf(cells)) ?? "";
        m_Fireworks.Shown = true;
        Speakers.Instance.Join(Speaker.Wonderful, m_Fireworks);
        m_ReelsView.LightAllCells();
        yield return WaitUnlessSkipped(RollSeconds);
    }

    /// <summary>Shows the winning lines one by one, then all of them together.</summary>
    private IEnumerable<Wait> ShowLines(NineLine[] lines, LC_Trov_Cmd_Line result)
    {
        SetBtnType(LineAndCharaterAnim);
        // The hall sends only the whole win. It is divided among the lines by what each of them pays.
        var allPays = lines.Sum(PayOf);
        foreach (var line in lines)
        {
            if (m_IsSkipped)
                break;
            var lastCell = line.Marked()[^1];
            m_ReelsView.ShowAlone(line);
            ShowLinePay(m_ReelsView.Below(lastCell), ShareOf(line));
            PlaySound(Trov_BonusGamex_Shack);
            yield return WaitUnlessSkipped(LineSeconds);
        }

        m_ReelsView.Clear();
        HideLinePay();
        foreach (var line in lines)
        {
            var run = line.Left.IsWin ? line.Left : line.Right;
            m_ReelsView.ShowWin(line);
            // The sounds are numbered in the order of the symbols.
            PlaySound(Trov_Trov + (int)run.Symbol);
        }
        if (result.Result != NoWin)
            yield return WaitUnlessSkipped(AllSeconds);

        long PayOf(NineLine line) => m_Pays?.Of(line) ?? 0;

        long ShareOf(NineLine line) => allPays == 0 ? 0 : result.WinScore * PayOf(line) / allPays;
    }

    /// <summary>
    /// Lets the winning lines blink until the player collects the win. During automatic play, that happens after a
    /// second.
    /// </summary>
    private IEnumerable<Wait> OfferWin(NineLine[] lines)
    {
        var autoCollectTime = m_Time + 1;
        SetBtnType(ShowResult);
        var isOn = false;
        while (!IsTaken())
        {
            foreach (var line in lines)
                m_ReelsView.ShowLine(line.Number, isOn);
            isOn = !isOn;
            var nextBlink = m_Time + BlinkSeconds;
            yield return Wait.Until(() => IsTaken() || m_Time >= nextBlink);
        }

        bool IsTaken() => m_IsWinTaken || (IsHosting && m_Time >= autoCollectTime);
    }

    private IEnumerable<Wait> HandBack(long amount)
    {
        yield return Wait.For(ShowAndCollect(amount));
        EndGame();
    }

    /// <summary>
    /// Shows the gold won in the double-up or on the bonus wheel, then adds it to the displayed gold.
    /// </summary>
    private IEnumerable<Wait> ShowAndCollect(long amount)
    {
        if (amount <= 0)
            yield break;
        SetBtnType(GetScroeAnim);
        ShowTopBet(amount);
        yield return Wait.Seconds(2);
        yield return Wait.For(CountWinIntoGold(amount));
    }

    /// <summary>Counts the displayed gold up by a win. The hall has already paid it.</summary>
    private IEnumerable<Wait> CountWinIntoGold(long amount)
    {
        SetBtnType(GetScroeAnim);
        m_ReelsView.Clear();
        m_Fireworks.Shown = false;
        if (amount > 0)
        {
            var before = Math.Max(0, Me.GetGlobel() - amount);
            m_Coins.Shown = true;
            GlobalAudioMgr.Instance.PlayOrdianryMusic(Trov_GetScroe, bLoop: true);
            yield return Wait.For(CountUp.Steps(0, amount, ShowSum));
            GlobalAudioMgr.Instance.StopLoopAudio();

            void ShowSum(long sum)
            {
                m_Top_Bet_Score.Text = $"x{amount - sum}";
                ShowGold(before + sum);
            }
        }
        m_Top_Bet.Shown = false;
        m_Coins.Shown = false;
        Win = 0;
        ShowWin(0);
    }

    private IEnumerable<Wait> PlayWheel(int rounds)
    {
        PlaySound(Trov_BonusGamex_Shack);
        m_AnnouncedRounds.Text = $"x{rounds}";
        m_Announcement.Shown = true;
        Speakers.Instance.Join(Speaker.Wonderful, m_Announcement);
        m_Glow.Shown = false;
        SlideIn(m_AnnouncedWheel, fromX: 1019);
        SlideIn(m_AnnouncedRounds.Node, fromX: -884);
        yield return Wait.Seconds(0.4f);
        m_Glow.Shown = true;
        yield return Wait.Seconds(2.1f);

        ClosePopUps();
        Windows.CloseGiftShopUI();
        m_Announcement.Shown = false;
        Table.PlayNumber = rounds - 1;
        m_BonusGamex.ShowTrov_BonusGamex(AllBet);
        yield return Wait.Until(() => !m_BonusGamex.IsShow());
        yield return Wait.For(ShowAndCollect(m_BonusGamex.AllGet));
    }

    private static void SlideIn(Node node, float fromX)
    {
        var end = node.Place;
        TweenControl.TweenPositionEffect(node, 0.5f, new(fromX, end.Y, 0), end, isfrom: true, delaytime: 0);
    }

    private void ShowTopBet(long amount)
    {
        m_Top_Bet_Score.Text = $"x{amount}";
        ShowWin(amount);
        m_Top_Bet.Shown = true;
        m_Great.Shown = amount >= GreatWin * (long)AllBet;
        TweenControl.TweenScaleEffect(m_Top_Bet, 0.3f, 0, 1, isfrom: true, delaytime: 0);
    }

    /// <summary>Waits for a time, or until the player skips the current step.</summary>
    private Wait WaitUnlessSkipped(float seconds)
    {
        var end = m_Time + seconds;
        return Wait.Until(() => m_IsSkipped || m_Time >= end);
    }
}
