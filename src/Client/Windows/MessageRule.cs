namespace Dorvane.Client.Windows;

/// <summary>What one kind of message looks like and does. Every button first closes the box; no action means that it does nothing more.</summary>
/// <param name="Layout">0 and 4 have one answer, 1 offers gold and another room, 2 asks whether to leave, 3 asks yes or no.</param>
/// <param name="Confirm">The first button's action.</param>
/// <param name="Other">The second button's action, in layout 1.</param>
/// <param name="Close">What closing and refusing do.</param>
/// <param name="IsSilent">Its one answer makes no sound.</param>
public readonly record struct MessageRule(int Layout, Action? Confirm = null, Action? Other = null, Action? Close = null, bool IsSilent = false)
{
    /// <summary>In place of the text that the message came with.</summary>
    public string? Text { get; init; }

    /// <summary>Nothing hides or replaces the box, and the back key closes it.</summary>
    public bool IsLast { get; init; }

    /// <summary>One answer, which also counts when the player closes the box.</summary>
    public static MessageRule Always(Action action) => new(0, action, Close: action, IsSilent: true);
}
