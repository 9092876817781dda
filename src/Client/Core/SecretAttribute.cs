namespace Dorvane.Client.Core;

/// <summary>Never shown in a log: digests, codes, tokens, and who somebody is or banks with.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SecretAttribute : Attribute;
