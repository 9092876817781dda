namespace Dorvane.Client.Player;

/// <summary>What is in a mail: its text, and so many times a reward.</summary>
public sealed record MailContext(string Text, ushort RewardID, uint RewardSum)
{
    /// <summary>It is still to be taken.</summary>
    public bool IsExistsReward { get; set; }
}
