namespace Dorvane.Client.Config;

/// <summary>The limit for a player's friends and blocked players together.</summary>
public sealed record tagRoleRelation(byte MaxRelationSum = 0);
