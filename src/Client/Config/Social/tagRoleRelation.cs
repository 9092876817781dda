namespace Dorvane.Client.Config;

/// <summary>The most friends and blocked players together.</summary>
public sealed record tagRoleRelation(byte MaxRelationSum = 0);
