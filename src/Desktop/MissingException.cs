namespace Dorvane.Desktop;

/// <summary>The program cannot run here; the message says what the machine lacks.</summary>
public sealed class MissingException(string message) : Exception(message);
