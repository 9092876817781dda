namespace Dorvane.Client.Config;

/// <summary>What a group of LianJieShu gems pays for each gold bet, for the level's five gems.</summary>
public sealed record tagQuibLineReward(byte LianJieShu, float baoshi1, float baoshi2, float baoshi3, float baoshi4, float baoshi5);
