namespace Dorvane.Client.Config;

public sealed class FishInviteConfig
{
    public uint MaxInvitee;

    /// <summary>Reward IDs of the tasks for inviting friends, in the order of the tasks.</summary>
    public List<ushort> InviteTaskReward = [];
}
