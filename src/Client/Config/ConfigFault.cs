namespace Dorvane.Client.Config;

/// <summary>Thrown for a configuration table that can't be used. The message says where it is wrong.</summary>
public sealed class ConfigFault(string message) : Exception(message);
