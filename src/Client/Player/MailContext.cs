namespace Dorvane.Client.Player;

/// <summary>The contents of a mail: its text, and a reward that is given RewardSum times.</summary>
/// <param name="IsExistsReward">Whether the player can still take the reward.</param>
public sealed record MailContext(string Text, ushort RewardID, uint RewardSum, bool IsExistsReward)
{
    public bool IsExistsReward { get; set; } = IsExistsReward;
}
