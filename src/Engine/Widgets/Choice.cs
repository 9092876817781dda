using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Keeps only one of the check boxes among its node's children on: for tabs, and for choices in settings.
/// </summary>
public sealed class Choice : Component
{
    /// <summary>
    /// Raised when the player chooses another check box, with its index as in <see cref="Selected"/>.
    /// </summary>
    public event Action<int>? Changed;

    /// <summary>Index of the check box that is on, counting only check boxes; -1 if none is on.</summary>
    public int Selected
    {
        get => CheckBoxes().ToList().FindIndex(box => box.IsTicked);
        set
        {
            foreach (var (index, box) in CheckBoxes().Index())
                box.IsTicked = index == value;
        }
    }

    internal void Choose(Node node)
    {
        var index = CheckBoxes().ToList().FindIndex(box => box.Node == node);
        if (index == Selected)
            return;
        Selected = index;
        Changed?.Invoke(index);
    }

    protected override void Copied() => Changed = null;

    private IEnumerable<CheckBox> CheckBoxes() =>
        Node.Children.Select(child => child.Get<CheckBox>()).OfType<CheckBox>();
}
