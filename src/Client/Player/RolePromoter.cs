using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>Who brought the player to the game, whom he has invited, and the rewards for that.</summary>
public sealed class RolePromoter : RoleManager
{
    private const float TipSeconds = 2;

    /// <summary>Value of dwAgentUserID, which isn't a user ID, if the player has a promoter.</summary>
    private const uint Bound = 1;

    /// <summary>Keys of the tips for the results of naming a promoter. Result 0 is the success.</summary>
    private static readonly string[] m_BindTips =
    [
        "InputGameIdIsNotUsed3", "InputGameIdIsNotUsed", "InputGameIdIsNotUsed1", "InputGameIdIsNotUsed2",
        "InputGameIdIsNotUsed4", "InputGameIdIsNotUsed5",
    ];

    public RolePromoter()
    {
        On<LC_Pkt_LoadAgentRelation>(CMD_LC_LoadAgentRelation, cmd => LoadAgentRelation = cmd);
        On<LC_Pkt_BindAgent>(CMD_LC_BindAgent, HandlePromoter);
        On<LC_Pkt_ConsumeRewardUse>(CMD_LC_ConsumeRewardUse, HandleConsumeReward);
        On<LC_Pkt_LoadInviteReward>(CMD_LC_LoadInviteReward, static cmd =>
            News.Instance.Tell(new InviteReward(cmd.byTaskSum, cmd.Array ?? []))
        );
        On<LC_Pkt_TakeInviteReward>(CMD_LC_TakeInviteReward, HandleTakenReward);
    }

    /// <summary>Whether the player has a promoter, as the hall last sent it; null before that.</summary>
    public LC_Pkt_LoadAgentRelation? LoadAgentRelation { get; private set; }

    /// <summary>Asks the hall whether the player has a promoter.</summary>
    public void GetLoadAgentRelation() =>
        Send(CMD_CL_LoadAgentRelation, new CL_Pkt_LoadAgentRelation { dwUserID = Me.GetUserID() });

    public bool GetIsBind() =>
        LoadAgentRelation is { dwAgentUserID: Bound } relation && relation.dwUserID == Me.GetUserID();

    public bool OnBindAgent(int gameID) =>
        Send(CMD_CL_BindAgent, new CL_Pkt_BindAgent { dwUserID = Me.GetUserID(), GameID = gameID });

    public bool OnBindInviteRelation(uint inviter) =>
        Send(
            CMD_CL_BindInviteRelation,
            new CL_Pkt_BindInviteRelation { dwUserID = Me.GetUserID(), dwGameID_Inviter = inviter }
        );

    /// <summary>
    /// Asks the hall which rewards the player can take for those he has invited. The reply is announced as an
    /// <see cref="InviteReward"/>.
    /// </summary>
    public bool SendLoadInviteReward() =>
        Send(CMD_CL_LoadInviteReward, new CL_Pkt_LoadInviteReward { dwUserID = Me.GetUserID() });

    public bool SendTakeInviteReward() =>
        Send(CMD_CL_TakeInviteReward, new CL_Pkt_TakeInviteReward { dwUserID = Me.GetUserID() });

    public bool SendConsumeRewardUse() =>
        Send(CMD_CL_ConsumeRewardUse, new CL_Pkt_ConsumeRewardUse { dwUserID = Me.GetUserID() });

    /// <summary>Called when the hall has recorded the promoter whom the player has named, or refused him.</summary>
    private void HandlePromoter(LC_Pkt_BindAgent cmd)
    {
        if (cmd.Result < m_BindTips.Length)
            GlobalHallUIMgr.Instance.Tip(m_BindTips[cmd.Result], TipSeconds);
        if (cmd.Result != 0)
            return;
        LoadAgentRelation?.dwAgentUserID = Bound;
        News.Instance.Tell(new PromoterBound());
    }

    private static void HandleConsumeReward(LC_Pkt_ConsumeRewardUse cmd)
    {
        var isTaken = cmd.byResult == 1;
        GlobalHallUIMgr.Instance.Tip(isTaken ? "ConsumeReward_Success" : "ConsumeReward_Field", TipSeconds);
        if (isTaken)
            Player.RoleGameData.OnConsumeRewardUsed();
    }

    private static void HandleTakenReward(LC_Pkt_TakeInviteReward _)
    {
        GlobalHallUIMgr.Instance.Tip("TakeInviteReward", TipSeconds);
        News.Instance.Tell(new InviteReward([], []));
    }
}
