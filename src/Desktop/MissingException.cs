namespace Dorvane.Desktop;

/// <summary>
/// Thrown if something that the program needs is missing, or if a script can't be understood. The message says what is
/// wrong.
/// </summary>
public sealed class MissingException(string message) : Exception(message);
