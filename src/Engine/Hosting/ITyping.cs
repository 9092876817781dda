using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Hosting;

/// <summary>
/// The system's text input. While it is open, typed text and the unfinished text of an input method arrive as input
/// events.
/// </summary>
public interface ITyping
{
    void Open();

    void Close();

    /// <summary>Tells the system where the player types, so that an input method shows its suggestions there.</summary>
    /// <param name="field">The text field, in window units.</param>
    /// <param name="caret">Distance of the caret from the field's left edge.</param>
    void Place(Box field, float caret);
}
