namespace Dorvane.Client.Windows;

public enum ConfirmDialogType
{
    OKBtnSingle,
    ConfirmAndCancel,
}

/// <summary>What the confirm dialog shows and does. Empty texts mean the usual ones.</summary>
public sealed record DialogParams
{
    public ConfirmDialogType Mode { get; init; }

    public string? Title { get; init; }

    public string? Message { get; init; }

    public string? BtnOkSingleLabel { get; init; }

    public string? CancelBtnLabel { get; init; }

    public string? BtnOkLabel { get; init; }

    /// <summary>The second answer leaves something.</summary>
    public bool CancelLeaves { get; init; }

    public Action<object?>? OnClickConfirm { get; init; }

    public Action<object?>? OnClickCancel { get; init; }

    public Action<object?>? OnClickOkSingle { get; init; }

    /// <summary>What follows once it has been read, however it was closed.</summary>
    public Action? Read { get; init; }
}
