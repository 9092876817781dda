using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>One of the ticks among a node's children is on: tabs, and choices in settings.</summary>
public sealed class Choice : Component
{
    /// <summary>The player chose another one.</summary>
    public event Action<int>? Changed;

    /// <summary>Counts the ticks alone; -1 while none is on.</summary>
    public int Selected
    {
        get => Ticks().ToList().FindIndex(tick => tick.IsTicked);
        set
        {
            var number = 0;
            foreach (var tick in Ticks())
                tick.IsTicked = number++ == value;
        }
    }

    internal void Choose(Node node)
    {
        var number = Ticks().ToList().FindIndex(tick => tick.Node == node);
        if (number == Selected)
            return;
        Selected = number;
        Changed?.Invoke(number);
    }

    protected override void Copied() => Changed = null;

    private IEnumerable<CheckBox> Ticks() => Node.Children.Select(child => child.Get<CheckBox>()).OfType<CheckBox>();
}
