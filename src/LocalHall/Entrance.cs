using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Tables;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>The hall's door inside: lets in whoever has a pass, or the key of a link that broke. A player is in once: a second log-on ends the first.</summary>
public sealed class Entrance
{

    private readonly Hall m_Hall;
    private readonly Dictionary<uint, (Session? Session, uint Key)> m_Players = [];

    internal Entrance(Hall hall)
    {
        m_Hall = hall;
        hall.On<CL_Cmd_AccountOnlyID>(CMD_CL_AccountOnlyID, (session, cmd) =>
        {
            if (hall.Accounts.TakePass(cmd.dwUserID, cmd.dwOnlyID) is { } account)
                LetIn(session, account);
            else
                session.Send(CMD_LC_AccountOnlyIDFailed, new LC_Cmd_AccountOnlyIDFailed());
        });
        hall.On<CL_Cmd_ResetLogonGameServer>(CMD_CL_ResetLogonGameServer, (session, cmd) =>
        {
            if (m_Players.GetValueOrDefault(cmd.UserID).Key is not 0 and var key && key == cmd.RandID && hall.Accounts.Find(cmd.UserID) is { } account)
                LetIn(session, account, isBack: true);
            else
                session.Send(CMD_LC_ResetLogonGameServer, new LC_Cmd_ResetLogonGameServer());
        });
        hall.Left += session =>
        {
            if (session.UserID == 0 || SessionOf(session.UserID) != session)
                return;
            // His key stays good: the link may only have broken.
            m_Players[session.UserID] = (null, m_Players[session.UserID].Key);
            hall.Accounts.Save();
        };
        hall.On<CL_Cmd_ChangeRoleNickName>(CMD_CL_ChangeRoleNickName, (session, cmd) =>
        {
            if (AccountOf(session) is not { } account)
                return;
            account.Role.NickName = cmd.NickName;
            hall.Accounts.Save();
            session.Send(CMD_LC_ChangeRoleNickName, new LC_Cmd_ChangeRoleNickName { Result = true, NickName = cmd.NickName });
        });
    }

    /// <summary>Null for a link on which nobody has come in, or from which he was thrown out.</summary>
    public Account? AccountOf(Session session) => m_Hall.Accounts.Find(session.UserID);

    /// <summary>Where a player is now; null when he is not here.</summary>
    public Session? SessionOf(uint userID) => m_Players.GetValueOrDefault(userID).Session;

    private void LetIn(Session session, Account account, bool isBack = false)
    {
        var role = account.Role;
        if (!isBack)
            m_Hall.Rooms.Leave(role.dwUserID);
        if (SessionOf(role.dwUserID) is { } before && before != session)
        {
            before.Send(CMD_LC_ServerChangeSocket, new LC_Cmd_ServerChangeSocket());
            before.UserID = 0;
        }
        var key = m_Hall.NewKey();
        m_Players[role.dwUserID] = (session, key);
        session.UserID = role.dwUserID;
        if (isBack && m_Hall.Rooms.Return(role.dwUserID, key))
            return;

        Relief.Renew(role, m_Hall.Now);
        // The token comes first, since the client may ask the web site as soon as it is in.
        session.Send(LC_Cmd_WebToken, new LC_Pkt_WebToken { dwUserID = role.dwUserID, szWebToken = m_Hall.NewKey().ToString("x8") });
        session.Send(CMD_LC_AccountOnlyIDSuccess, new LC_Cmd_AccountOnlyIDSuccess { RandID = key, OperateIP = Hall.Loopback, RoleInfo = role });

        var now = m_Hall.LocalTime;
        session.Send(CMD_LC_DayChange, new LC_Cmd_DayChange
        {
            Year = (byte)(now.Year - 2000),
            Month = (byte)now.Month,
            Day = (byte)now.Day,
            Hour = (byte)now.Hour,
            Min = (byte)now.Minute,
            Sec = (byte)now.Second,
        });
        session.Send(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = account.Cannons });
        session.Send(CMD_LC_RoleMessageChange, new LC_Cmd_RoleMessageChange());
        session.Send(CMD_LC_LoadFundData, new LC_Pkt_LoadFundData { dwUserID = role.dwUserID });
    }
}
