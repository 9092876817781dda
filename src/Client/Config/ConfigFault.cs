namespace Dorvane.Client.Config;

/// <summary>A table that can't be used, and where it is wrong.</summary>
public sealed class ConfigFault(string message) : Exception(message);
