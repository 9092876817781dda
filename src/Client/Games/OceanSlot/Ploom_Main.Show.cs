using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.OceanSlot.Ploom_Station;
using static Dorvane.Client.Resources.OrdianryMusic;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// Shows a spin step by step. The player can stop the reels early, and end the display of the winning lines by starting
/// the next spin.
/// </summary>
public sealed partial class Ploom_Main
{
    private const float SpinTime = 0.78f;
    private const float RollSeconds = 2.8f;

    /// <summary>A win of at least this many times the bet on a line is called big or great.</summary>
    private const int BigWin = 30;
    private const int GreatWin = 50;

    [At("Result")] private readonly Node m_Result = null!;
    [At("Result/Title")] private readonly Label m_ResultTitle = null!;
    [At("Result/Label")] private readonly Label m_ResultSum = null!;
    [At("Result/EffectBg")] private readonly Node m_Coins = null!;
    [At("Result/Tap")] private readonly Node m_Tap = null!;
    [At("Reels/Rays")] private readonly Node m_RotateEffect = null!;
    [At("Wave")] private readonly Node m_Wave = null!;

    /// <summary>Seconds since the last spin began.</summary>
    private float m_SpinSeconds;
    private bool m_HasPlayerStoppedReels;
    private bool m_IsTapped;

    /// <summary>
    /// Returns the text key of the title for a win on the lines, its sound, and whether it is shown with rays and
    /// coins.
    /// </summary>
    private (string Title, OrdianryMusic Sound, bool IsBig) BannerOf(long win, bool hasFive) =>
        (win / Math.Max(1, LineBet)) switch
        {
            < BigWin => ("Ploom_Win0", Ploom_NormalWin, false),
            < GreatWin => ("Ploom_Win1", Ploom_BigWin, true),
            _ => (hasFive ? "Ploom_Win3" : "Ploom_Win2", Ploom_BigWin, true),
        };

    private IEnumerable<Wait> ShowSpin(MC_Pkt_PloomSpin spin)
    {
        var cells = Array.ConvertAll(OceanLine.TurnOver(spin.byGrid), static symbol => (OceanSymbol)symbol);
        var lines = OceanLine.Read(cells);
        var win = spin.iBonusNormal;
        var jackpot = spin.iBonusLarge;
        // dwGlobelSum already contains what the spin has won.
        ShowGold((long)spin.dwGlobelSum - win - jackpot);
        m_SpinSeconds = 0;
        m_HasPlayerStoppedReels = false;
        m_ReelsView.Spin(cells, SpinTime);
        SetBtnType(RandomAnim);
        yield return Wait.For(WaitForReels());

        if (spin.iFreeSpin > 0)
            yield return Wait.For(ShowFreeSpins(cells, spin.iFreeSpin));
        CountPoolTo(spin.iPool);
        var hasExtras = jackpot > 0 || spin.iSmallGame > 0;
        if (win <= 0 && !hasExtras)
        {
            EndGame();
            yield break;
        }

        foreach (var line in lines)
            m_ReelsView.ShowLine(line.Number, line.IsWin);
        yield return Wait.Seconds(0.1f);
        Win = win;
        ShowWin(Win);
        if (win > 0)
            yield return Wait.For(ShowLinesWin(win, lines));
        SetBtnType(hasExtras ? LineAnim : ShowResult);
        yield return Wait.For(ShowLines(win, lines, cells));
        if (jackpot > 0)
            yield return Wait.For(PlayJackpot(jackpot, lines));
        yield return Wait.For(PlayAllShells(lines, cells, spin.iSmallGame));

        if (IsHosting)
        {
            EndGame();
            yield break;
        }
        SetBtnType(ShowResult);
        yield return Wait.For(BlinkForever(lines));
    }

    /// <summary>
    /// Waits until the reels have stopped, with a sound for each, or until the player has stopped them.
    /// </summary>
    private IEnumerable<Wait> WaitForReels()
    {
        // The columns stop one after the other. The sound of each begins shortly before it stops.
        const float firstSoundTime = SpinTime - 0.03f;
        const float secondsBetweenSounds = 0.44f;
        for (var column = 0; column < OceanLine.Columns && !m_HasPlayerStoppedReels; column++)
        {
            var soundTime = firstSoundTime + secondsBetweenSounds * column;
            yield return Wait.Until(() => m_HasPlayerStoppedReels || m_SpinSeconds >= soundTime);
            if (!m_HasPlayerStoppedReels)
                PlaySound(Ploom_SpinEnd);
        }
        yield return Wait.Until(() => m_HasPlayerStoppedReels || m_SpinSeconds >= RollSeconds);
        SetBtnType(LineAnim);
        if (!m_HasPlayerStoppedReels)
            yield return Wait.Seconds(0.8f);
    }

    private IEnumerable<Wait> ShowFreeSpins(OceanSymbol[] cells, int count)
    {
        ShowBanner("Ploom_Win5", $"+{count}", Ploom_FreeSpinOrSmallGame, isBig: true);
        // Scatters belong to no line. They borrow the colour of line 2.
        m_ReelsView.LightCells(CellsOf(cells, OceanSymbol.SCATTER), line: 2);
        yield return Wait.Seconds(1.8f);
        HideResult();
        m_ReelsView.Clear();
        m_FreeSpinCount += count;
        SetBtnType(LineAnim);
    }

    /// <summary>Shows what all lines together have won, and adds it to the displayed gold.</summary>
    private IEnumerable<Wait> ShowLinesWin(int win, OceanLine[] lines)
    {
        var hasFive = lines.Any(static line => line.IsFive);
        var (title, sound, isBig) = BannerOf(win, hasFive);
        // A smaller win is only added to the gold.
        if (win >= LineBet)
            ShowBanner(title, "0", sound, isBig);
        yield return Wait.For(CountWinIntoGold(win));
        yield return Wait.Seconds(1.2f);
        HideResult();
    }

    /// <summary>
    /// Shows the winning lines one by one, then all of them together, but without those that have won the jackpot.
    /// </summary>
    private IEnumerable<Wait> ShowLines(int win, OceanLine[] lines, OceanSymbol[] cells)
    {
        OceanLine[] winners = [.. lines.Where(static line => line.IsWin && !line.IsJackpot)];
        // The hall sends only the whole win. It is divided among the lines by what each of them pays. That includes the
        // lines of the jackpot, since they also pay like any other; PlayJackpot shows them later.
        var allPays = lines.Sum(PayOf);
        foreach (var line in winners)
        {
            var run = line.Run.ToArray();
            var lastCell = run[^1];
            LightAlone(line);
            ShowLinePay(m_ReelsView.Below(lastCell), ShareOf(line));
            if (run.Any(cell => cells[cell] == OceanSymbol.WILD))
                PlaySound(Ploom_Wild);
            yield return Wait.Seconds(1.7f);
        }
        HideLinePay();
        if (winners.Length == 0)
            yield break;

        m_ReelsView.Clear();
        foreach (var line in winners)
            m_ReelsView.ShowLine(line.Number, isOn: true);
        yield return Wait.Seconds(1);

        long ShareOf(OceanLine line) => allPays == 0 ? 0 : win * PayOf(line) / allPays;
    }

    private long PayOf(OceanLine line) => m_Pays?.Of(line) ?? 0;

    /// <summary>Lets the winning lines blink until the player starts the next spin or doubles his win.</summary>
    private IEnumerable<Wait> BlinkForever(OceanLine[] lines)
    {
        while (true)
        {
            m_ReelsView.Clear();
            foreach (var line in lines)
                if (line.IsWin)
                    m_ReelsView.ShowLine(line.Number, isOn: true);
            yield return Wait.Seconds(0.5f);
            m_ReelsView.Clear();
            yield return Wait.Seconds(0.5f);
        }
    }

    /// <summary>
    /// Shows the jackpot with a wave of coins until the player taps, then lights the lines that have won it.
    /// </summary>
    private IEnumerable<Wait> PlayJackpot(int jackpot, OceanLine[] lines)
    {
        OceanLine[] winners = [.. lines.Where(static line => line.IsJackpot)];
        m_ReelsView.Clear();
        foreach (var line in winners)
            m_ReelsView.ShowLine(line.Number, isOn: true);
        yield return Wait.Seconds(0.1f);
        m_IsTapped = false;
        m_Wave.Shown = true;
        ShowBanner("Ploom_Win4", "0", Ploom_JiLeiReward, isBig: true);
        yield return Wait.For(CountWinIntoGold(jackpot));
        Win += jackpot;
        ShowWin(Win);
        m_Tap.Shown = true;
        yield return Wait.Until(() => m_IsTapped);
        HideResult();
        foreach (var line in winners)
        {
            LightAlone(line);
            yield return Wait.Seconds(1.2f);
        }
    }

    private IEnumerable<Wait> PlayAllShells(OceanLine[] lines, OceanSymbol[] cells, int games)
    {
        var isFirst = true;
        foreach (var line in lines.Where(static line => line.IsShells).Take(games))
        {
            yield return Wait.For(PlayShells(line, cells, isFirst));
            isFirst = false;
        }
        HasBonusGame = false;
    }

    /// <summary>
    /// Plays a game of shells. What the player wins in these games replaces the winnings of the lines as the stake for
    /// the double-up.
    /// </summary>
    private IEnumerable<Wait> PlayShells(OceanLine line, OceanSymbol[] cells, bool isFirst)
    {
        SetBtnType(CanNotClick);
        m_ReelsView.Clear();
        m_ReelsView.ShowLine(line.Number, isOn: true);
        var bonuses = line.Path.ToArray().Where(cell => cells[cell] == OceanSymbol.BONUS);
        m_ReelsView.LightCells(bonuses, line.Number);
        ShowBanner("Ploom_Win6", "", Ploom_FreeSpinOrSmallGame, isBig: true);
        yield return Wait.Seconds(1.6f);
        HideResult();
        ClosePopUps();
        Windows.CloseGiftShopUI();
        m_Shells.ShowPloom_LuckShell(LineBet);
        yield return Wait.Until(() => !m_Shells.IsShow());
        if (isFirst)
            Win = 0;
        Win += m_Shells.AllGet;
        ShowWin(Win);
        yield return Wait.For(CountUp.Steps(Gold, Gold + m_Shells.AllGet, ShowGold));
    }

    /// <summary>
    /// Counts the displayed gold up or down to the player's balance after the double-up, then ends the spin.
    /// </summary>
    private IEnumerable<Wait> HandBack()
    {
        yield return Wait.For(CountUp.Steps(Gold, Me.GetGlobel(), ShowGold));
        EndGame();
    }

    private void LightAlone(OceanLine line)
    {
        m_ReelsView.Clear();
        m_ReelsView.ShowLine(line.Number, isOn: true);
        m_ReelsView.LightCells(line.Run.ToArray(), line.Number);
    }

    private void ShowBanner(string title, string sum, OrdianryMusic sound, bool isBig)
    {
        m_ResultTitle.Text = StringTable.Instance.GetString(title);
        m_ResultSum.Text = sum;
        m_RotateEffect.Shown = isBig;
        m_Coins.Shown = isBig;
        m_Result.Shown = true;
        Speakers.Instance.Join(Speaker.Wonderful, m_Result);
        TweenControl.TweenScaleEffect(m_Result, 0.3f, 1.5f, 1, isfrom: true, delaytime: 0);
        PlaySound(sound);
    }

    private void HideResult()
    {
        m_Result.Shown = false;
        m_RotateEffect.Shown = false;
        m_Tap.Shown = false;
        m_Wave.Shown = false;
        HideLinePay();
    }

    private IEnumerable<Wait> CountWinIntoGold(int win)
    {
        var before = Gold;
        return CountUp.Steps(0, win, ShowSum);

        void ShowSum(long sum)
        {
            m_ResultSum.Text = Utility.NumberToStr(sum);
            ShowGold(before + sum);
        }
    }

    private static List<byte> CellsOf(OceanSymbol[] cells, OceanSymbol symbol)
    {
        var found = new List<byte>();
        for (byte cell = 0; cell < cells.Length; cell++)
            if (cells[cell] == symbol)
                found.Add(cell);
        return found;
    }
}
