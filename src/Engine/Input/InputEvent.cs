using System.Numerics;

namespace Dorvane.Engine.Input;

public enum InputKind
{
    /// <summary>A finger or the left mouse button goes down.</summary>
    Press,
    Release,

    /// <summary>All fingers are released without a click, because the player has switched to another program.</summary>
    LetGo,
    Move,

    /// <summary>The mouse wheel turns: <see cref="InputEvent.At"/> is how far.</summary>
    Wheel,
    Key,

    /// <summary>Finished text from the keyboard or an input method.</summary>
    Text,

    /// <summary>
    /// Unfinished text of an input method. It replaces the previous unfinished text; empty if there is none any more.
    /// </summary>
    Compose,
}

/// <summary>Something that the player did with the mouse, a finger or the keyboard.</summary>
/// <param name="At">Position in window units; for <see cref="InputKind.Wheel"/>, how far the wheel turned.</param>
/// <param name="IsRepeat">Whether the system repeats a key that is held down.</param>
public readonly record struct InputEvent(
    InputKind Kind,
    Vector2 At = default,
    int Finger = 0,
    Key Key = Key.None,
    bool Control = false,
    bool Shift = false,
    string Text = "",
    bool IsRepeat = false
);
