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

    /// <summary>Results of naming a promoter.</summary>
    private const byte Bound = 0;
    private const byte Unknown = 1;
    private const byte Oneself = 2;
    private const byte Already = 3;

    public Invitations(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Pkt_LoadAgentRelation>(CMD_CL_LoadAgentRelation, SendHasPromoter);
        OnPlayer<CL_Pkt_BindAgent>(CMD_CL_BindAgent, (player, cmd) =>
        {
            var result = BindPromoter(player, (uint)cmd.GameID);
            player.Send(CMD_LC_BindAgent, new LC_Pkt_BindAgent { Result = result });
        });
        OnPlayer<CL_Pkt_BindInviteRelation>(CMD_CL_BindInviteRelation, (player, cmd) =>
        {
            var isBound = TryBindInviter(player, cmd.dwGameID_Inviter);
            player.Send(
                CMD_LC_BindInviteRelation,
                new LC_Pkt_BindInviteRelation { byResult = isBound ? (byte)0 : (byte)1 }
            );
        });
        OnPlayer<CL_Pkt_LoadInviteReward>(CMD_CL_LoadInviteReward, SendRewards);
        OnPlayer<CL_Pkt_TakeInviteReward>(CMD_CL_TakeInviteReward, TakeRewards);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                CreditInviter(player);
        });
    }

    private static void SendHasPromoter(Player player, CL_Pkt_LoadAgentRelation _)
    {
        var hasPromoter = player.State<Ties>().Promoter != 0;
        player.Send(CMD_LC_LoadAgentRelation, new LC_Pkt_LoadAgentRelation
        {
            dwUserID = player.ID,
            // Despite its name, this is no ID: 1 if the player has a promoter, 0 if not.
            dwAgentUserID = hasPromoter ? 1u : 0,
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

    private byte BindPromoter(Player player, uint gameID)
    {
        var ties = player.State<Ties>();
        if (gameID == player.Role.GameID)
            return Oneself;
        if (ties.Promoter != 0)
            return Already;
        if (Hall.Get<People>().Find(gameID) is null)
            return Unknown;

        ties.Promoter = gameID;
        return Bound;
    }

    private bool TryBindInviter(Player player, uint inviterID)
    {
        var ties = player.State<Ties>();
        // IDs are given in rising order, so an inviter, who was here first, has a lower one.
        if (ties.Inviter != 0 || inviterID >= player.ID)
            return false;
        if (Hall.Accounts.Find(inviterID) is not { } inviter)
            return false;
        var invited = inviter.State<Ties>().Invited;
        if (invited.Count >= Hall.Config.m_fishInviteConfig.MaxInvitee)
            return false;

        ties.Inviter = inviterID;
        invited.Add(player.ID);
        return true;
    }

    private static void SendRewards(Player player, CL_Pkt_LoadInviteReward _)
    {
        var ties = player.State<Ties>();
        player.Send(CMD_LC_LoadInviteReward, new LC_Pkt_LoadInviteReward
        {
            dwUserID = player.ID,
            byTaskSum = ties.Waiting,
            wNum = (ushort)ties.News.Count,
            Array = [.. ties.News],
        });
    }

    private void TakeRewards(Player player, CL_Pkt_TakeInviteReward _)
    {
        var waiting = player.State<Ties>().Waiting;
        // The ID of each step's reward.
        var rewards = Hall.Config.m_fishInviteConfig.InviteTaskReward;
        for (var step = 0; step < Steps && step < rewards.Count; step++)
            while (waiting[step] > 0)
            {
                player.GiveReward(rewards[step]);
                waiting[step]--;
            }
        // Number of rewards that are left to take, by step: all 0.
        var noneLeft = new byte[Steps];
        player.Send(
            CMD_LC_TakeInviteReward,
            new LC_Pkt_TakeInviteReward { dwUserID = player.ID, Array = noneLeft }
        );
    }

    /// <summary>Credits the player's inviter with each step that the player has newly reached.</summary>
    private void CreditInviter(Player player)
    {
        var ties = player.State<Ties>();
        if (ties.Inviter == 0)
            return;
        if (Hall.Accounts.Find(ties.Inviter) is not { } inviter)
            return;
        for (var step = 0; step < Steps; step++)
        {
            var stepBit = 1 << step;
            var isCredited = (ties.Reached & stepBit) != 0;
            if (isCredited || !HasReached(player.Role, step))
                continue;
            ties.Reached |= stepBit;
            var inviterTies = inviter.State<Ties>();
            if (inviterTies.Waiting[step] < byte.MaxValue)
                inviterTies.Waiting[step]++;
            var news = new tagInviteeInfo
            {
                szNickName = player.Role.NickName,
                byTaskType = (byte)step,
                nTimeCreate = Hall.Now,
            };
            inviterTies.News.Insert(0, news);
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
