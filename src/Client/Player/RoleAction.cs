using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>An activity that the player takes part in. Its count earns a reward at each of several values.</summary>
public sealed class RoleAction(tagActionConfig config, tagRoleActionInfo info)
    : Goal(info.ActionID, config.EventID, config.BindParam, uint.MaxValue, info.ActionValue)
{
    public tagActionConfig Config => config;

    /// <summary>One bit for each reward that the player has taken.</summary>
    public uint ActionStates { get; set; } = info.ActionStates;
}
