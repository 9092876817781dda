/*
 * Registers default handlers on the hall for the requests that clients send on entering, so that
 * each gets a reply even where no feature is built yet. Answer runs once per hall and only
 * registers; the replies are built later, when a request arrives. Most requests get a fixed reply
 * without data through the local helper of the same name. The handlers for user entities and user
 * queries instead look up accounts, sessions and bots in the hall at that moment, so they reflect
 * its current state.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.FishDataInfo;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>
/// What clients ask for as soon as they are in. A player has none of it yet, and the answer says so: a client waits for its lists. Whoever builds a feature
/// registers its own answer later, which counts instead.
/// </summary>
internal static class FirstQuestions
{
    /// <summary>
    /// Both flags together mark one message as the first and the last of its list, so a client that
    /// collects a list in several messages has it complete after this one.
    /// </summary>
    private const byte All = MsgBegin | MsgEnd;

    public static void Answer(Hall hall)
    {
        // Only States is set in these replies. Their other fields keep the defaults of the type,
        // which is how a list is reported as empty.
        Answer<CL_Cmd_GetUserItem, LC_Cmd_GetUserItem>(CMD_CL_GetUserItem, CMD_LC_GetUserItem, () => new() { States = All });
        Answer<CL_Cmd_GetUserRelation, LC_Cmd_GetUserRelation>(CMD_CL_GetUserRelation, CMD_LC_GetUserRelation, () => new() { States = All });
        // Registered directly because one request needs two replies, one for each kind of mail,
        // while the helper sends just one.
        hall.On<CL_Cmd_GetUserMail>(CMD_CL_GetUserMail, (session, _) =>
        {
            session.Send(CMD_LC_GetUserNormalMail, new LC_Cmd_NormalMail { States = All });
            session.Send(CMD_LC_GetUserSystemMail, new LC_Cmd_SystemMail { States = All });
        });
        Answer<CL_Cmd_GetRoleTaskInfo, LC_Cmd_GetRoleTaskInfo>(CMD_CL_GetRoleTaskInfo, CMD_LC_GetRoleTaskInfo, () => new() { States = All });
        Answer<CL_Cmd_GetRoleAchievementInfo, LC_Cmd_GetRoleAchievementInfo>(
            CMD_CL_GetRoleAchievementInfo, CMD_LC_GetRoleAchievementInfo, () => new() { States = All });
        Answer<CL_Cmd_LoadRoleTitle, LC_Cmd_LoadRoleTitle>(CMD_CL_LoadRoleTitle, CMD_LC_LoadRoleTitle, () => new() { States = All });
        Answer<CL_Cmd_LoadRoleSignUpInfo, LC_Cmd_LoadRoleSignUpInfo>(CMD_CL_LoadRoleSignUpInfo, CMD_LC_LoadRoleSignUpInfo, () => new() { States = All });
        // The reply to this request is the one for the week's ranking, so the two names differ.
        Answer<CL_Cmd_GetRankInfo, LC_Cmd_GetWeekRankInfo>(CMD_CL_GetRankInfo, CMD_LC_GetWeekRankInfo, () => new() { States = All });
        Answer<CL_Cmd_GetRoleActionInfo, LC_Cmd_GetRoleActionInfo>(CMD_CL_GetRoleActionInfo, CMD_LC_GetRoleActionInfo, () => new() { States = All });
        Answer<CL_Cmd_GetRoleGiff, LC_Cmd_GetRoleGiff>(CMD_CL_GetRoleGiff, CMD_LC_GetRoleGiff, () => new() { States = All });
        Answer<CL_Cmd_GetRoleNowDaySendGiff, LC_Cmd_GetRoleNowDaySendGiff>(
            CMD_CL_GetRoleNowDaySendGiff, CMD_LC_GetRoleNowDaySendGiff, () => new() { States = All });
        Answer<CL_Cmd_GetAllAnnouncement, LC_Cmd_GetAllAnnouncement>(CMD_CL_GetAllAnnouncement, CMD_LC_GetAllAnnouncement, () => new() { States = All });
        Answer<CL_Cmd_LoadAllCharInfo, LC_Cmd_LoadAllCharInfo>(CMD_CL_LoadAllCharInfo, CMD_LC_LoadAllCharInfo, () => new() { States = All });
        Answer<CL_Cmd_LoadRelationRequest, LC_Cmd_LoadRelationRequest>(CMD_CL_LoadRelationRequest, CMD_LC_LoadRelationRequest, () => new() { States = All });

        // These two replies are sent as constructed, with no States set.
        Answer<CL_Cmd_GetGameData, LC_Cmd_GendGameData>(CMD_CL_GetGameData, CMD_LC_GendGameData, () => new());
        Answer<CL_Pkt_LoadAgentRelation, LC_Pkt_LoadAgentRelation>(CMD_CL_LoadAgentRelation, CMD_LC_LoadAgentRelation, () => new());
        // Needs the session to find the account, which the helper doesn't pass to its reply
        // function. Phone is 0 if the session has no account or the account has no number.
        hall.On<CL_Cmd_LoadUserEntity>(CMD_CL_LoadUserEntity, (session, _) => session.Send(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity
        {
            UserEntityInfo = new() { Phone = hall.Entrance.AccountOf(session)?.Phone ?? 0 },
        }));
        hall.On<CL_Cmd_QueryUserByUserID>(CMD_CL_QueryUserByUserID, (session, cmd) => Describe(session, cmd.dwDestUserID));
        hall.On<CL_Cmd_QueryUserByGameID>(CMD_CL_QueryUserByGameID, (session, cmd) => Describe(session, cmd.GameID));

        // Ignores the content of the request. The reply function runs again for each request, so
        // sessions don't share a reply object.
        void Answer<TAsk, TReply>(NetCmdType asked, NetCmdType replied, Func<TReply> reply) where TAsk : NetCmdBase where TReply : NetCmdBase =>
            hall.On<TAsk>(asked, (session, _) => session.Send(replied, reply()));

        // Players go by the same number everywhere here.
        void Describe(Session session, uint userID)
        {
            // An account's role comes first; a bot is looked up only if there is no account with
            // this number or it has no role yet. If neither is found, nothing is sent.
            if ((hall.Accounts.Find(userID)?.Role ?? hall.Rooms.FindBot(userID)) is not { } player)
                return;
            // A player who is offline is still described, from the role in his account. Only
            // bIsOnline depends on a current session, and a bot, which has none, counts as online
            // as long as the rooms know it.
            session.Send(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce
            {
                RoleInfo = new()
                {
                    dwUserID = player.dwUserID,
                    NickName = player.NickName,
                    wLevel = player.wLevel,
                    dwFaceID = player.dwFaceID,
                    bGender = player.bGender,
                    bIsOnline = hall.Entrance.SessionOf(userID) is not null || hall.Rooms.FindBot(userID) is not null,
                    CharmArray = player.CharmArray,
                    VipLevel = player.VipLevel,
                    GameID = player.GameID,
                },
            });
        }
    }
}
