namespace Dorvane.Engine.Widgets;

/// <summary>What can be typed into a field.</summary>
public enum FieldKind
{
    Any,
    Digits,

    /// <summary>The ASCII letters, digits and signs, which every keyboard has, without spaces.</summary>
    Latin,

    /// <summary>The same characters as <see cref="Latin"/>, shown as dots.</summary>
    Password,
}
