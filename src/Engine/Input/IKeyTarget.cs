using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Input;

/// <summary>What can hold the focus: keys and text go to it.</summary>
public interface IKeyTarget
{
    Node Node { get; }

    /// <summary>False when it has no use for the key.</summary>
    bool Take(in InputEvent input);

    void FocusChanged(bool hasFocus);
}
