/*
 * Plays the shells row by row, with the contents decided by the hall. BeginRow lets the player tap
 * the current row, OnBtnClick sends the chosen column, GetGameInfo adds the reply to the totals,
 * and Uncover shows the row and then either moves up to BeginRow or shows the result. m_IsCanClick
 * is set by BeginRow and cleared by the first accepted tap, so a row is played once. Ploom_Main
 * waits until the window is gone and then reads AllGet.
 */
using System.Numerics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// The game of shells: the player opens one shell in each of four rows, from the bottom up. A crab ends the game.
/// </summary>
[Layout("PloomRes/Prefab/", "Ploom_LuckShell")]
public sealed class Ploom_LuckShell : BaseWnd
{
    private const int Columns = 7;
    private const int Rows = 4;
    private const byte Crab = 0;
    private const byte Pearl = 1;

    private readonly Request m_Request = new();

    [At("AllShell")] private readonly Node m_AllShell = null!;
    [At("RowBg")] private readonly Node m_RowBg = null!;
    [At("Tip")] private readonly Node m_Tip = null!;
    [At("Game/Label")] private readonly Label m_Reward = null!;
    [At("Result")] private readonly Node m_Result = null!;
    [At("Result/WinScore")] private readonly Label m_WinScore = null!;
    [At("Result/Compute")] private readonly Label m_Compute = null!;

    private uint m_OneLineBet;
    private int m_CurRow;

    /// <summary>Sum of the numbers on the opened shells.</summary>
    private int m_SumMul;
    private bool m_IsCanClick;

    /// <summary>Gold won in the current or the last game of shells.</summary>
    public long AllGet { get; private set; }

    protected override bool IsPopUp => true;

    public void ShowPloom_LuckShell(uint bet)
    {
        m_OneLineBet = bet;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    public override void ShutDown()
    {
        m_Request.End();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        // Row 3 is the bottom one, and the game counts down to row 0. Taps stay locked until the
        // tip is confirmed.
        m_CurRow = Rows - 1;
        m_SumMul = 0;
        // Reset here and not on closing, because Ploom_Main reads it after the window has closed.
        AllGet = 0;
        m_IsCanClick = false;
        m_BaseWndObject!.OnClick("Tip/ConfirmBtn", () =>
        {
            m_Tip.Shown = false;
            BeginRow();
        });
        m_BaseWndObject!.OnClick("Result/Back", () => CloseUI(null, CloseUIStyle.ScaleFade));
        for (var i = 0; i < Columns * Rows; i++)
        {
            // Shell 23 is row 3, column 2. Each handler keeps its own row and column, as both are
            // declared inside the loop.
            var row = i / Columns;
            var column = i % Columns;
            m_AllShell[i].OnClick(() => OnBtnClick(row, column));
            m_AllShell[i].SetGrey(row != m_CurRow);
        }
        Hear<MC_Pkt_PloomSmallGame>(GetGameInfo);
        Hear<LinkBack>(_ => m_Request.Repeat());
    }

    private static void ShowContent(Node shell, byte content, bool isChosen)
    {
        shell.SetSprite("Shell", isChosen ? "Ocean/shell_open" : "Ocean/shell_low");
        // 0 and 1 are drawn as pictures; a higher number such as 5 is written as x5.
        shell.At("Content").Shown = content is Crab or Pearl;
        shell.SetSprite("Content", content == Crab ? "Ocean/crab" : "Ocean/pearl");
        shell.SetText("Label", content is Crab or Pearl ? "" : $"x{content}");
        shell.Alpha = isChosen ? 1 : 0.55f;
    }

    private Node ShellAt(int column) => m_AllShell[m_CurRow * Columns + column];

    private void BeginRow()
    {
        for (var column = 0; column < Columns; column++)
            ShellAt(column).SetGrey(false);
        m_RowBg.Shown = true;
        // Turns a shell's height within m_AllShell into one that suits m_RowBg, which lies outside
        // that node.
        var y = m_AllShell.Place.Y + ShellAt(0).Place.Y;
        var rowPlace = new Vector3(m_RowBg.Place.X, y, 0);
        // Without a start position, the background moves on from the last row.
        m_BaseWndObject!.Stage!.Motions.Place(m_RowBg, from: null, rowPlace, 0.2f);
        m_IsCanClick = true;
    }

    private void OnBtnClick(int row, int column)
    {
        if (!m_IsCanClick || row != m_CurRow)
            return;
        m_IsCanClick = false;
        // Only the column is sent, so m_CurRow has to keep step with the row that the hall is at.
        m_Request.Begin(m_BaseWndObject!, () => RolePloom.Instance.SmallGameStart(column), GiveUp);
    }

    private void GiveUp()
    {
        Tip("MiniGame_NoAnswer", 2);
        ShutDown();
    }

    private void GetGameInfo(MC_Pkt_PloomSmallGame info)
    {
        if (!m_Request.IsOpen)
            return;
        m_Request.End();
        // Both totals grow by what the hall reports, not by the numbers drawn. They are added
        // before the reveal begins, so they do not depend on its finishing.
        m_SumMul += info.iBonusMultiple;
        AllGet += info.iBonus;
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject!, Uncover(info));
    }

    private IEnumerable<Wait> Uncover(MC_Pkt_PloomSmallGame info)
    {
        var found = info.byCell[info.byCellSel];
        var sound = found == Crab ? OrdianryMusic.Ploom_Crab : OrdianryMusic.Ploom_PearlOrNormal;
        ShowContent(ShellAt(info.byCellSel), found, isChosen: true);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);
        yield return Wait.Seconds(0.5f);
        for (var column = 0; column < Columns; column++)
            if (column != info.byCellSel)
                ShowContent(ShellAt(column), info.byCell[column], isChosen: false);
        m_Reward.Text = $"x{Utility.NumberToStr(m_SumMul)}";
        var hasNextRow = found != Crab && m_CurRow > 0;
        if (hasNextRow)
        {
            yield return Wait.Seconds(0.25f);
            // Lowered only after the whole row is shown, because ShellAt finds the shells through
            // m_CurRow.
            m_CurRow--;
            BeginRow();
            yield break;
        }
        // A crab in any row and the end of the top row both lead here; a crab takes nothing off
        // AllGet.
        yield return Wait.Seconds(1.3f);
        m_Result.Shown = true;
        m_WinScore.Text = Utility.NumberToStr(AllGet);
        m_Compute.Text = $"{m_OneLineBet}x{m_SumMul}={AllGet}";
    }
}
