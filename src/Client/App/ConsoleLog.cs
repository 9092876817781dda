/*
 * Mirrors ConsoleLines in a window that can be dragged, cleared and collapsed. While it is open,
 * Update rewrites the status line, but fills the list only if the version of ConsoleLines differs
 * from the one last shown.
 */
using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.App;

/// <summary>Shows the log on the screen, for testers. Backspace opens and closes it.</summary>
[Layout("InnerRes/UI/", "Console")]
public sealed class ConsoleLog : BaseWnd
{
    private static readonly Colour m_Red = new(255, 0, 0);

    [At("Title")] private readonly TouchArea m_Title = null!;
    [At("Status")] private readonly Label m_Status = null!;
    [At("Clear")] private readonly PushButton m_Clear = null!;
    [At("Collapse")] private readonly CheckBox m_Collapse = null!;
    [At("List/Grid")] private readonly Grid m_Lines = null!;
    private int m_ShownVersion;
    private Vector2 m_Offset;

    protected override PanleLayer Layer => PanleLayer.LoadingUI;

    public void Toggle()
    {
        if (IsShow())
            ShutDown();
        else
            OpenUI(OpenUIStyle.None);
    }

    public void Update()
    {
        if (!IsShow())
            return;
        var screen = Resolution.Instance;
        m_Status.Write(
            $"宽:{screen.m_nScreenWidth}, 高:{screen.m_nScreenHeight}, 帧:{SceneMain.Instance.FrameRate.FPS}, 鱼:{SceneRuntime.FishNum}"
        );
        if (m_ShownVersion != ConsoleLines.Instance.Version)
            ShowLines();
    }

    protected override void InitAndBindEvent()
    {
        m_Clear.Clicked += ConsoleLines.Instance.Clear;
        // Fills the list directly, because Update compares only versions and wouldn't notice the
        // tick.
        m_Collapse.Clicked += ShowLines;
        m_Title.Dragged += Move;
        // A zero offset moves nothing, but applies the position kept in m_Offset to the window.
        Move(default);
        ShowLines();
    }

    private void ShowLines()
    {
        // Noted before the lines are read: if the version changes in between, Update sees a
        // difference and fills the list again.
        m_ShownVersion = ConsoleLines.Instance.Version;
        var lines = ConsoleLines.Instance.Read(m_Collapse.IsTicked);
        m_Lines.Fill(lines, static (row, line) =>
        {
            row.SetText("Line", line.Text);
            row.At("Line").Need<Label>().Colour = line.IsFault ? m_Red : Colour.White;
        });
    }

    /// <summary>Moves the window. It keeps this position when it is opened again.</summary>
    private void Move(Vector2 offset)
    {
        // Offsets add up: drags by (10, 0) and (5, 2) leave the window at (15, 2).
        m_Offset += offset;
        m_BaseWndObject!.Place = new(m_Offset, 0);
    }
}
