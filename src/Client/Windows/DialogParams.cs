namespace Dorvane.Client.Windows;

public enum ConfirmDialogType
{
    OKBtnSingle,
    ConfirmAndCancel,
}

/// <summary>
/// Contents and handlers of the confirm dialog. If a title or button text is empty, the default text is shown.
/// </summary>
public sealed record DialogParams
{
    public ConfirmDialogType Mode { get; init; }

    public string? Title { get; init; }

    public string? Message { get; init; }

    public string? BtnOkSingleLabel { get; init; }

    public string? CancelBtnLabel { get; init; }

    public string? BtnOkLabel { get; init; }

    /// <summary>True if the cancel button leaves something, such as a game. It is red then.</summary>
    public bool CancelLeaves { get; init; }

    public Action<object?>? OnClickConfirm { get; init; }

    public Action<object?>? OnClickCancel { get; init; }

    public Action<object?>? OnClickOkSingle { get; init; }

    /// <summary>Called after the dialog has closed, whichever button the player pressed.</summary>
    public Action? Read { get; init; }
}
