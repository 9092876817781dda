/*
 * Supplies the base class Goals with what is particular to achievements: the rules from the
 * configuration, the player's stored progress and taken rewards, and the commands that report
 * changes to the client. Three client commands lead in. The requests for one achievement and for a
 * reward go straight to inherited methods, while the one for the whole list is answered by
 * SendAll, which takes the unrewarded goals from the base class and sends them in pages.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Goals without a time limit, unlike the daily <see cref="Tasks"/>.</summary>
internal sealed class Achievements : Goals
{
    /// <summary>
    /// Null until Rules is first read. The table is converted once and then kept, so later changes
    /// to the configuration don't show up here.
    /// </summary>
    private Dictionary<byte, Rule>? m_Rules;

    public Achievements(Hall hall)
        : base(hall, RoleMessageType.RMT_Achievement)
    {
        OnPlayer<CL_Cmd_GetRoleAchievementInfo>(CMD_CL_GetRoleAchievementInfo, SendAll);
        // Calls the inherited SendProgress with two arguments, not the override below, which must
        // be given the value as well.
        OnPlayer<CL_Cmd_GetOnceAchievementInfo>(CMD_CL_GetOnceAchievementInfo, (player, cmd) =>
            SendProgress(player, cmd.AchievementID)
        );
        OnPlayer<CL_Cmd_GetAchievementReward>(CMD_CL_GetAchievementReward, (player, cmd) =>
            Reward(player, cmd.AchievementID)
        );
    }

    protected override IReadOnlyDictionary<byte, Rule> Rules =>
        m_Rules ??= Hall.Config.m_AchievementInfo.m_AchievementMap.Values.ToDictionary(
            static achievement => achievement.AchievementID,
            RuleOf
        );

    protected override int MostAtOnce => Hall.Config.m_AchievementInfo.m_MaxJoinAchievementSum;

    /// <summary>
    /// Hands out the stored object's own dictionary, so entries that the base class writes land in
    /// the player's state.
    /// </summary>
    protected override Dictionary<byte, uint> ProgressOf(Player player) => player.State<Progress>().Values;

    protected override int256 TakenRewardsOf(Player player) => player.Role.AchievementStates;

    protected override void SendNew(Player player, byte id) =>
        player.Send(CMD_LC_JoinAchievement, new LC_Cmd_JoinAchievement { AchievementID = id });

    protected override void SendProgress(Player player, byte id, uint value) =>
        player.Send(CMD_LC_GetOnceAchievementInfo, new LC_Cmd_GetOnceAchievementInfo
        {
            AchievementInfo = new() { AchievementID = id, AchievementValue = value },
        });

    protected override void SendFinished(Player player, byte id) =>
        player.Send(CMD_LC_AchievementAllEventFinish, new LC_Cmd_AchievementAllEventFinish { AchievementID = id });

    /// <summary>
    /// Reports a single flag, with the achievement's ID as its index, rather than the whole set
    /// from TakenRewardsOf.
    /// </summary>
    protected override void SendTaken(Player player, byte id) =>
        player.Send(
            CMD_LC_ChangeRoleAchievementStates,
            new LC_Cmd_ChangeRoleAchievementStates { Index = id, States = true }
        );

    protected override void SendRewardReply(Player player, byte id) =>
        player.Send(CMD_LC_GetAchievementReward, new LC_Cmd_GetAchievementReward { AchievementID = id });

    /// <summary>
    /// Only the first entry of LowerAchievementVec becomes Before; an empty list gives the default
    /// value.
    /// </summary>
    private static Rule RuleOf(tagAchievementConfig achievement) =>
        new(
            achievement.AchievementID,
            achievement.AchievementEventInfo,
            Before: achievement.LowerAchievementVec.FirstOrDefault(),
            achievement.JoinLevel,
            achievement.RewardID
        );

    private void SendAll(Player player, CL_Cmd_GetRoleAchievementInfo _)
    {
        var achievements = UnrewardedGoals(player).Select(static achievement =>
            new tagRoleAchievementInfo { AchievementID = achievement.ID, AchievementValue = achievement.Value }
        );
        // Sum counts the entries of this page, not of the whole list: a page with 3 achievements
        // has Sum 3.
        player.SendList(CMD_LC_GetRoleAchievementInfo, [.. achievements], static (states, page) =>
            new LC_Cmd_GetRoleAchievementInfo
            {
                States = states,
                Sum = (ushort)page.Length,
                Array = page,
            }
        );
    }

    private sealed class Progress
    {
        public Dictionary<byte, uint> Values { get; } = [];
    }
}
