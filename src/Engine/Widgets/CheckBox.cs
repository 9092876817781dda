namespace Dorvane.Engine.Widgets;

/// <summary>
/// A button that is on or off. While it is on, its sprite shows the picture with "-on" added to the name. Inside a
/// <see cref="Choice"/>, only one can be on.
/// </summary>
public sealed class CheckBox : PushButton
{
    private const string OnEnding = "-on";

    /// <summary>
    /// Raised with the new state when the player clicks, not when code sets <see cref="IsTicked"/>. Inside a
    /// <see cref="Choice"/>, only the choice's event is raised.
    /// </summary>
    public event Action<bool>? Changed;

    public bool IsTicked
    {
        get => Look.EndsWith(OnEnding, StringComparison.Ordinal);
        set
        {
            if (value != IsTicked)
                Look = value ? Look + OnEnding : Look[..^OnEnding.Length];
        }
    }

    public override void Click()
    {
        if (IsEnabled)
            Toggle();
        base.Click();
    }

    protected override void Copied()
    {
        base.Copied();
        Changed = null;
    }

    private void Toggle()
    {
        if (Node.Parent?.Get<Choice>() is { } choice)
        {
            choice.Choose(Node);
            return;
        }
        IsTicked = !IsTicked;
        Changed?.Invoke(IsTicked);
    }
}
