namespace Dorvane.Client.Windows;

/// <summary>A message as its sender hands it in. What the room and the extra number mean depends on its kind.</summary>
public readonly record struct MessageAsk(string Text, byte Room, uint Extra)
{
    /// <summary>Some texts carry a second one behind a bar.</summary>
    public (string First, string Second) Parts => Text.IndexOf('|') is var at and >= 0 ? (Text[..at], Text[(at + 1)..]) : (Text, "");
}
