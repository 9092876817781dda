using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Codes that bring a gift. A player can use one code of each kind. The codes are made up for this hall, and valid
/// nowhere else.
/// </summary>
internal sealed class GiftCodes : Feature
{
    /// <summary>Codes that the hall itself announces to all players.</summary>
    public const string Newcomers = "HELLOBRAVESAILOR";
    public const string Holiday = "SILVERMOONFLEETS";
    public const string Club = "OLDSEADOGSMEETUP";

    /// <summary>By code: its kind, which is an entry of the table FishExChanges, and when it expires.</summary>
    private static readonly Dictionary<string, (byte Kind, DateTime Until)> m_Codes =
        new(StringComparer.OrdinalIgnoreCase)
        {
            [Newcomers] = (1, DateTime.MaxValue),
            [Holiday] = (2, DateTime.MaxValue),
            [Club] = (3, DateTime.MaxValue),
            ["SPRINGTIDEISOVER"] = (2, new(2026, 4, 1)),
        };

    public GiftCodes(Hall hall)
        : base(hall) => OnPlayer<CL_Pkt_RoleUseExChangeCode>(CL_Cmd_RoleUseExChangeCode, OnCode);

    private void OnCode(Player player, CL_Pkt_RoleUseExChangeCode cmd)
    {
        // An unknown code has kind 0, for which there is no gift.
        var (kind, until) = m_Codes.GetValueOrDefault(cmd.ExChangeCode);
        var gift = Hall.Config.m_ExChangeMap.m_ExChangeMap.GetValueOrDefault(kind);
        var isGood = gift is not null && MayGet(player, gift) && Hall.LocalTime < until;
        if (isGood)
        {
            player.Role.ExChangeStates |= gift!.TypeID;
            player.Send(
                CMD_LC_ChangeRoleExChangeStates,
                new LC_Cmd_ChangeRoleExChangeStates { States = player.Role.ExChangeStates }
            );
            player.GiveReward(gift.RewardID);
        }
        player.Send(CMD_LC_RoleUseExChangeCode, new LC_Cmd_RoleUseExChangeCode { Result = isGood, ID = kind });
    }

    /// <summary>Whether the gift is given out now, and the player hasn't used a code of its kind yet.</summary>
    private bool MayGet(Player player, tagExChange gift)
    {
        // TypeID is a single bit. In ExChangeStates it is set once the player has used a code of this kind.
        var isUsed = (player.Role.ExChangeStates & gift.TypeID) != 0;
        var isRunning = Hall.LocalTime >= gift.tmBeginTime && Hall.LocalTime < gift.tmEndTime;
        return isRunning && !isUsed;
    }
}
