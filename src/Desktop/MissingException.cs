namespace Dorvane.Desktop;

/// <summary>Thrown if the program can't run on this computer. The message says what is missing.</summary>
public sealed class MissingException(string message) : Exception(message);
