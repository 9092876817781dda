namespace Dorvane.Engine.Widgets;

/// <summary>What can be typed into a field.</summary>
public enum FieldKind
{
    Any,
    Digits,

    /// <summary>What every keyboard has: letters, digits and signs, without spaces.</summary>
    Latin,

    /// <summary>The same, hidden.</summary>
    Password,
}
