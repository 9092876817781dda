/*
 * Fills one reusable dialog from a DialogParams and passes the player's choice back through the
 * handlers in it. InitAndBindEvent connects the three buttons, and RefresUI stores each new
 * question in m_Params and updates the texts and buttons. A click looks up its handler in m_Params
 * and hands it to Answer, which also runs Read; OnClose takes the same way without a handler.
 */
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>A message with one or two buttons, shown above all other windows.</summary>
[Layout("ExtraRes/UI/Predab/", "ConfirmMessageWnd")]
public sealed class ConfirmMessgeWnd : BaseWnd
{
    [At("BtnOk")] private readonly PushButton m_BtnOk = null!;
    [At("CancelBtn")] private readonly PushButton m_BtnCancel = null!;
    [At("BtnOkSingle")] private readonly PushButton m_BtnOkSingle = null!;
    [At("MessageLabel")] private readonly Label m_MessageLabel = null!;
    [At("MessageTitle")] private readonly Label m_MessageTitle = null!;
    [At("BtnOk/Label")] private readonly Label m_BtnOkLabel = null!;
    [At("CancelBtn/Label")] private readonly Label m_BtnCancelLabel = null!;
    [At("BtnOkSingle/Label")] private readonly Label m_BtnOkSingleLabel = null!;
    private DialogParams m_Params = new();

    protected override PanleLayer Layer => PanleLayer.LoadingUI;

    public void RefresUI(DialogParams? dialogParams)
    {
        // If this returns early, m_Params isn't replaced either, so the buttons keep the handlers
        // of the previous question.
        if (dialogParams is null || m_BaseWndObject is null)
            return;
        m_Params = dialogParams;
        m_MessageLabel.Text = dialogParams.Message ?? "";
        m_MessageTitle.Text = TextOr(dialogParams.Title, "Inner_MessageWind_Tag1");
        m_BtnOkSingleLabel.Text = TextOr(dialogParams.BtnOkSingleLabel, "Confirm");
        m_BtnCancelLabel.Text = TextOr(dialogParams.CancelBtnLabel, "Cancel");
        m_BtnOkLabel.Text = TextOr(dialogParams.BtnOkLabel, "Confirm");
        m_BtnCancel.Look = dialogParams.CancelLeaves ? "button-red" : "button-blue";
        // For an unknown mode, the buttons stay as they are.
        if (!Enum.IsDefined(dialogParams.Mode))
            return;
        var isSingle = dialogParams.Mode == ConfirmDialogType.OKBtnSingle;
        m_BtnOkSingle.Node.Shown = isSingle;
        m_BtnOk.Node.Shown = !isSingle;
        m_BtnCancel.Node.Shown = !isSingle;
    }

    protected override void InitAndBindEvent()
    {
        // The lambdas read m_Params at the time of the click, so this one subscription serves
        // every later question.
        m_BtnOk.Clicked += () => Answer(m_Params.OnClickConfirm);
        m_BtnCancel.Clicked += () => Answer(m_Params.OnClickCancel);
        m_BtnOkSingle.Clicked += () => Answer(m_Params.OnClickOkSingle);
    }

    /// <summary>
    /// None of the three click handlers runs on this path, but Read still does.
    /// </summary>
    protected override void OnClose() => Answer(null);

    private static string TextOr(string? text, string key) =>
        string.IsNullOrEmpty(text) ? StringTable.Instance.GetString(key) : text;

    /// <summary>
    /// Closes the window before it calls the handler, so that the handler can open the next question.
    /// </summary>
    private void Answer(Action<object?>? answer)
    {
        // Taken before the handler runs: if that calls RefresUI with another question, m_Params
        // changes, and the Read of the new question would be called instead of this one's.
        var read = m_Params.Read;
        CloseUI(null, CloseUIStyle.None);
        answer?.Invoke(null);
        read?.Invoke();
    }
}
