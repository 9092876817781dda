using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Invitations and promoters. A player who invites others gets a reward for each step that they reach. A player can
/// name his promoter once, for good.
/// </summary>
internal sealed class Invitations : Feature
{
    private const int Steps = 4;
    private const byte Bound = 0;
    private const byte Unknown = 1;
    private const byte Oneself = 2;
    private const byte Already = 3;

    public Invitations(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Pkt_LoadAgentRelation>(CMD_CL_LoadAgentRelation, static (player, _) =>
            player.Send(
                CMD_LC_LoadAgentRelation,
                new LC_Pkt_LoadAgentRelation
                {
                    dwUserID = player.ID,
                    dwAgentUserID = player.State<Ties>().Promoter == 0 ? 0u : 1,
                }
            )
        );
        OnPlayer<CL_Pkt_BindAgent>(CMD_CL_BindAgent, (player, cmd) =>
        {
            var ties = player.State<Ties>();
            var answer =
                cmd.GameID == player.Role.GameID ? Oneself
                : ties.Promoter != 0 ? Already
                : hall.Get<People>().Find((uint)cmd.GameID) is null ? Unknown
                : Bound;
            if (answer == Bound)
                ties.Promoter = (uint)cmd.GameID;
            player.Send(CMD_LC_BindAgent, new LC_Pkt_BindAgent { Result = answer });
        });
        OnPlayer<CL_Pkt_BindInviteRelation>(CMD_CL_BindInviteRelation, (player, cmd) =>
        {
            var ties = player.State<Ties>();
            // IDs are given in rising order, so an inviter, who was here first, has a lower one.
            var isBound =
                ties.Inviter == 0
                && cmd.dwGameID_Inviter < player.ID
                && hall.Accounts.Find(cmd.dwGameID_Inviter) is { } friend
                && friend.State<Ties>().Invited.Count < hall.Config.m_fishInviteConfig.MaxInvitee;
            if (isBound)
            {
                ties.Inviter = cmd.dwGameID_Inviter;
                hall.Accounts.Find(ties.Inviter)!.State<Ties>().Invited.Add(player.ID);
            }
            player.Send(
                CMD_LC_BindInviteRelation,
                new LC_Pkt_BindInviteRelation { byResult = isBound ? (byte)0 : (byte)1 }
            );
        });
        OnPlayer<CL_Pkt_LoadInviteReward>(CMD_CL_LoadInviteReward, static (player, _) =>
        {
            var ties = player.State<Ties>();
            player.Send(
                CMD_LC_LoadInviteReward,
                new LC_Pkt_LoadInviteReward
                {
                    dwUserID = player.ID,
                    byTaskSum = ties.Waiting,
                    wNum = (ushort)ties.News.Count,
                    Array = [.. ties.News],
                }
            );
        });
        OnPlayer<CL_Pkt_TakeInviteReward>(CMD_CL_TakeInviteReward, (player, _) =>
        {
            var waiting = player.State<Ties>().Waiting;
            foreach (var (step, reward) in hall.Config.m_fishInviteConfig.InviteTaskReward.Take(Steps).Index())
                for (; waiting[step] > 0; waiting[step]--)
                    player.GiveReward(reward);
            player.Send(
                CMD_LC_TakeInviteReward,
                new LC_Pkt_TakeInviteReward { dwUserID = player.ID, Array = new byte[Steps] }
            );
        });
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                Follow(player);
        });
    }

    /// <summary>
    /// Whether an invited player has reached a step: 0 joined the hall, 1 level 10, 2 level 30, 3 bought something for
    /// money.
    /// </summary>
    private static bool HasReached(tagRoleInfo role, int step) =>
        step switch
        {
            0 => true,
            1 => role.wLevel >= 10,
            2 => role.wLevel >= 30,
            _ => role.TotalRechargeSum > 0,
        };

    private void Follow(Player player)
    {
        var ties = player.State<Ties>();
        if (ties.Inviter == 0 || Hall.Accounts.Find(ties.Inviter) is not { } friend)
            return;
        for (var step = 0; step < Steps; step++)
        {
            if ((ties.Reached >> step & 1) != 0 || !HasReached(player.Role, step))
                continue;
            ties.Reached |= 1 << step;
            var his = friend.State<Ties>();
            his.Waiting[step] = (byte)Math.Min(byte.MaxValue, his.Waiting[step] + 1);
            his.News.Insert(
                0,
                new()
                {
                    szNickName = player.Role.NickName,
                    byTaskType = (byte)step,
                    nTimeCreate = Hall.Now,
                }
            );
        }
    }

    private sealed class Ties
    {
        public uint Promoter { get; set; }

        public uint Inviter { get; set; }

        /// <summary>A bit for each step that this player has reached and his inviter was credited with.</summary>
        public int Reached { get; set; }

        public List<uint> Invited { get; } = [];

        /// <summary>Number of rewards that this player can still take for those he invited, by step.</summary>
        public byte[] Waiting { get; set; } = new byte[Steps];

        /// <summary>The steps that invited players have reached, newest first.</summary>
        public List<tagInviteeInfo> News { get; } = [];
    }
}
