/*
 * Carries an achievement's name, description, stars and icon, apart from its goal and reward.
 */
namespace Dorvane.Client.Config;

public sealed record tagAchievementStrInfo(
    byte AchievementID,
    string AchievementName,
    string AchievementDec,
    int AchievementStar,
    string AchievementIcon
);
