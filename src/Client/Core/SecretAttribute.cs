namespace Dorvane.Client.Core;

/// <summary>Marks a value that must never appear in a log: digests, codes, tokens, and identity or bank data.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SecretAttribute : Attribute;
