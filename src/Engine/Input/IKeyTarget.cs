using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Input;

/// <summary>A component that can have the keyboard focus. It then receives all keys and typed text.</summary>
public interface IKeyTarget
{
    Node Node { get; }

    /// <summary>Handles a key or text. Returns false if the component doesn't use it.</summary>
    bool Take(in InputEvent input);

    void FocusChanged(bool hasFocus);
}
