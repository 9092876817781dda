namespace Dorvane.Client.Windows;

/// <summary>
/// A message as the caller passes it to the message box. The meaning of the room and the extra number depends on the
/// kind of message.
/// </summary>
public readonly record struct MessageAsk(string Text, byte Room, uint Extra)
{
    /// <summary>
    /// The text before and after the first '|'. Some callers pass two texts in this way; if there is no '|', the second
    /// one is empty.
    /// </summary>
    public (string First, string Second) Parts
    {
        get
        {
            var bar = Text.IndexOf('|');
            return bar < 0 ? (Text, "") : (Text[..bar], Text[(bar + 1)..]);
        }
    }
}
