namespace Dorvane.Client.Config;

/// <summary>
/// The gold that a group of LianJieShu equal gems pays for each gold bet on a line, for each of the level's five gems.
/// </summary>
public sealed record tagQuibLineReward(
    byte LianJieShu,
    float baoshi1,
    float baoshi2,
    float baoshi3,
    float baoshi4,
    float baoshi5
);
