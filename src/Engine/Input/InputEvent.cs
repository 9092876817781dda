using System.Numerics;

namespace Dorvane.Engine.Input;

public enum InputKind
{
    /// <summary>A finger or mouse button goes down.</summary>
    Press,
    Release,

    /// <summary>The player has gone elsewhere: whatever he held, he holds no longer.</summary>
    LetGo,
    Move,

    /// <summary>At holds how far it turned.</summary>
    Wheel,
    Key,

    /// <summary>Finished text from the keyboard or an input method.</summary>
    Text,

    /// <summary>Unfinished text of an input method, replacing the one before; empty when there is none any more.</summary>
    Compose,
}

/// <summary>One thing that the player did. Places are in window units. A key that stays down repeats itself.</summary>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 At = default, int Finger = 0, Key Key = Key.None, bool Control = false, bool Shift = false, string Text = "", bool IsRepeat = false);
