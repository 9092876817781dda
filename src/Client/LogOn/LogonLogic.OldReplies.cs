using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Handles replies in the format of older servers. The client no longer sends the requests that belong to them.
/// </summary>
public partial class LogonLogic
{
    private void ListenToOldServers()
    {
        m_Replies.On<NetCmdLogonResult>(CMD_LOGON_RESULT, cmd =>
        {
            var isAccepted = cmd.Result != 0;
            if (isAccepted)
            {
                Account.TAG = 0;
                RememberedAccounts.Instance.Remember(new(cmd.UID, cmd.CRC1, cmd.CRC2, cmd.CRC3));
            }
            GoToOldHall(isAccepted, cmd.ServerIP, cmd.ServerPort, logsOut: true);
        });
        m_Replies.On<NetCmdLogonResultSimple>(CMD_LOGON_RESULT_SIMPLE, cmd =>
            GoToOldHall(isAccepted: cmd.Result != 0, cmd.ServerIP, cmd.ServerPort, logsOut: false)
        );
        m_Replies.On<NetCmdLogonHallResult>(CMD_LOGON_HALL_RESULT, cmd =>
        {
            var isAccepted = cmd.Result != 0;
            if (!isAccepted)
            {
                Windows.Tip("join_hall_error", 3);
                Fail(disconnects: true, logsOut: true);
                return;
            }
            Me.SetUserID(cmd.PlayerID);
            GoToLobby();
        });
    }

    private void GoToOldHall(bool isAccepted, uint ip, ushort port, bool logsOut)
    {
        if (!isAccepted)
        {
            Windows.Tip("join_failed", 3);
            Fail(disconnects: true, logsOut);
            return;
        }
        ServerSetting.Instance.HallServerIP = Utility.IPToString(ip);
        ServerSetting.Instance.HallServerPort = port;
        JoinHall();
    }
}
