namespace Dorvane.Engine.Input;

/// <summary>
/// The keys that have a function. Typed letters arrive as <see cref="InputKind.Text"/>; the letters here are for
/// shortcuts such as Ctrl+C.
/// </summary>
public enum Key
{
    None,
    Escape,
    Enter,
    Tab,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    A,
    C,
    V,
    X,
}
