namespace Dorvane.Engine.Widgets;

/// <summary>A button that stays on or off. On, its sprite shows the "-on" picture of its name. Inside a <see cref="Choice"/> only one is on.</summary>
public sealed class CheckBox : PushButton
{
    private const string On = "-on";

    /// <summary>The player changed it.</summary>
    public event Action<bool>? Changed;

    public bool IsTicked
    {
        get => Look.EndsWith(On, StringComparison.Ordinal);
        set
        {
            if (value != IsTicked)
                Look = value ? Look + On : Look[..^On.Length];
        }
    }

    public override void Click()
    {
        if (IsEnabled)
        {
            if (Node.Parent?.Get<Choice>() is { } choice)
                choice.Choose(Node);
            else
            {
                IsTicked = !IsTicked;
                Changed?.Invoke(IsTicked);
            }
        }
        base.Click();
    }

    protected override void Copied()
    {
        base.Copied();
        Changed = null;
    }
}
