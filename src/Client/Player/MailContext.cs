namespace Dorvane.Client.Player;

/// <summary>The contents of a mail: its text, and a reward that is given RewardSum times.</summary>
public sealed record MailContext(string Text, ushort RewardID, uint RewardSum)
{
    /// <summary>Whether the player can still take the reward.</summary>
    public bool IsExistsReward { get; set; }
}
