namespace Dorvane.Client.Windows;

/// <summary>
/// How the message box shows one kind of message, and what its buttons do. Every button first closes the box; one
/// without an action does nothing more.
/// </summary>
/// <param name="Layout">Index of the layout: 0 and 4 have one answer, 1 offers gold and another room, 2 asks whether to
/// leave, 3 is a yes/no question.</param>
/// <param name="Confirm">Action of the first answer button.</param>
/// <param name="Other">Action of the second answer button. If null, the button does the same as the close
/// button.</param>
/// <param name="Close">Action of the close button.</param>
/// <param name="IsSilent">True if the first answer button makes no sound.</param>
public readonly record struct MessageRule(
    int Layout,
    Action? Confirm = null,
    Action? Other = null,
    Action? Close = null,
    bool IsSilent = false
)
{
    /// <summary>Replaces the text that the caller passed. Null to keep that one.</summary>
    public string? Text { get; init; }

    /// <summary>
    /// True if the box stays until it is answered: only <see cref="HallMessage.ShowBlocking"/> can replace it. The back
    /// key works like the close button.
    /// </summary>
    public bool IsBlocking { get; init; }

    /// <summary>A message with one answer, whose action also runs when the player closes the box.</summary>
    public static MessageRule Always(Action action) => new(0, action, Close: action, IsSilent: true);
}
