using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.FishDataInfo;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// What clients ask for as soon as they are in, of features that aren't built yet. A player has none of it, and the answer says so: a client waits for its
/// lists. The feature that answers a question takes it over; its row here may go then.
/// </summary>
internal sealed class FirstQuestions : Feature
{
    private const byte All = MsgBegin | MsgEnd;

    public FirstQuestions(Hall hall) : base(hall)
    {
        Answer(CMD_CL_GetUserRelation, CMD_LC_GetUserRelation, static () => new LC_Cmd_GetUserRelation { States = All });
        Answer(CMD_CL_GetRoleActionInfo, CMD_LC_GetRoleActionInfo, static () => new LC_Cmd_GetRoleActionInfo { States = All });
        Answer(CMD_CL_GetRoleGiff, CMD_LC_GetRoleGiff, static () => new LC_Cmd_GetRoleGiff { States = All });
        Answer(CMD_CL_GetRoleNowDaySendGiff, CMD_LC_GetRoleNowDaySendGiff, static () => new LC_Cmd_GetRoleNowDaySendGiff { States = All });
        Answer(CMD_CL_LoadAllCharInfo, CMD_LC_LoadAllCharInfo, static () => new LC_Cmd_LoadAllCharInfo { States = All });
        Answer(CMD_CL_LoadRelationRequest, CMD_LC_LoadRelationRequest, static () => new LC_Cmd_LoadRelationRequest { States = All });
        hall.Meanwhile(CMD_CL_GetUserMail, static player =>
        {
            player.Send(CMD_LC_GetUserNormalMail, new LC_Cmd_NormalMail { States = All });
            player.Send(CMD_LC_GetUserSystemMail, new LC_Cmd_SystemMail { States = All });
        });

        void Answer(NetCmdType asked, NetCmdType replied, Func<NetCmdBase> reply) => hall.Meanwhile(asked, player => player.Send(replied, reply()));
    }
}
