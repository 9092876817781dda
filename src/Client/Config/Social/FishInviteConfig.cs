namespace Dorvane.Client.Config;

public sealed class FishInviteConfig
{
    public uint MaxInvitee;

    /// <summary>The reward of each invite task, by its number.</summary>
    public List<ushort> InviteTaskReward = [];
}
