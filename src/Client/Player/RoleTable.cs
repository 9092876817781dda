using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>The table of a fish room: the other players there, and which rooms the player may enter.</summary>
public sealed partial class RoleTable : RoleManager
{
    private const float TipSeconds = 1.5f;

    private readonly Dictionary<uint, TableRole> m_TableRole = [];

    /// <summary>
    /// True if the player has a seat on the far side: the table is then shown upside down, so that he is always at the
    /// bottom of his screen.
    /// </summary>
    public bool IsTurned { get; set; }

    public RoleTable()
    {
        On<LC_Cmd_OtherUserInfo>(CMD_LC_OtherUserInfo, cmd =>
        {
            SeatPlayer(cmd.UserInfo);
            Raise(new tagTableAddEvent(cmd.UserInfo.dwUserID));
        });
        On<LC_Cmd_ResetOtherUserInfo>(CMD_LC_ResetOtherUserInfo, cmd =>
        {
            SeatPlayer(cmd.UserInfo);
            Raise(new tagTableChangeEvent(cmd.UserInfo.dwUserID));
        });
        On<LC_Cmd_OtherUserLeave>(CMD_LC_UserLeave, cmd =>
        {
            var wasSeated = m_TableRole.Remove(cmd.dwUserID);
            if (wasSeated)
                Raise(new tagTableDelEvent(cmd.dwUserID));
        });
        On<LC_Cmd_MeSeatID>(CMD_LC_MeSeatID, static cmd => Me.SetSeat(cmd.SeatID));
        On<LC_Cmd_LeaveTableByServer>(CMD_LC_LeaveTableByServer, HandleRemoval);

        On<LC_Cmd_TableChangeRoleLevel>(CMD_LC_TableChangeRoleLevel, HandleLevel);
        Change<LC_Cmd_TableChangeRoleGender>(CMD_LC_TableChangeRoleGender, static (role, cmd) =>
            role.SetGender(cmd.bGender)
        );
        Change<LC_Cmd_TableChangeRoleNickName>(CMD_LC_TableChangeRoleNickName, static (role, cmd) =>
            role.SetNickName(cmd.NickName)
        );
        Change<LC_Cmd_TableChangeRoleFaceID>(CMD_LC_TableChangeRoleFaceID, static (role, cmd) =>
            role.SetFaceID(cmd.dwDestFaceID)
        );
        Change<LC_Cmd_TableChangeRoleGlobe>(CMD_LC_TableChangeRoleGlobe, static (role, cmd) =>
            role.ChangeGlobel(cmd.dwGlobelSum)
        );
        Change<LC_Cmd_TableChangeRoleTitle>(CMD_LC_TableChangeRoleTitle, static (role, cmd) =>
            role.SetTitleID(cmd.TitleID)
        );
        Change<LC_Cmd_TableChangeRoleAchievementPoint>(CMD_LC_TableChangeRoleAchievementPoint, static (role, cmd) =>
            role.SetAchievementPoint(cmd.dwAchievementPoint)
        );
        Change<LC_Cmd_TableChangeRoleCharmValue>(CMD_LC_TableChangeRoleCharmValue, static (role, cmd) =>
            role.SetCharmInfo(cmd.CharmArray)
        );
        Change<LC_Cmd_TableChangeRoleIpAddress>(CMD_LC_TableChangeRoleIpAddress, static (role, cmd) =>
            role.SetIPAddress(cmd.IpAddress)
        );
        Change<LC_Cmd_TableChangeRoleVipLevel>(CMD_LC_TableChangeRoleVipLevel, static (role, cmd) =>
            role.SetVipLevel(cmd.VipLevel)
        );
        Change<LC_Cmd_TableChangeRoleIsInMonthCard>(CMD_LC_TableChangeRoleIsInMonthCard, static (role, cmd) =>
            role.SetIsInMonthCard(cmd.IsInMonthCard)
        );
    }

    public override void OnClear() => m_TableRole.Clear();

    /// <summary>Converts a server seat to the seat on the player's screen, and back.</summary>
    public byte Turn(byte seat) =>
        IsTurned && seat < ConstValue.PLAYER_MAX_NUM ? (byte)(ConstValue.PLAYER_MAX_NUM - 1 - seat) : seat;

    public void ClearTableInfo() => m_TableRole.Clear();

    public TableRole? GetTableRole(uint userID) => m_TableRole.GetValueOrDefault(userID);

    /// <param name="seat">The server seat.</param>
    public TableRole? GetTableRole(byte seat)
    {
        foreach (var role in m_TableRole.Values)
            if (role.GetSeat() == seat)
                return role;
        return null;
    }

    /// <summary>Handles the server's command that removes the player from the table, or logs him off.</summary>
    private static void HandleRemoval(LC_Cmd_LeaveTableByServer cmd)
    {
        if (cmd.IsReturnLogon)
        {
            LogicManager.Instance.LogOff();
            return;
        }

        // LeaveRoom closes the fish room, which first credits the gold that is still flying and then reports by itself
        // that the player has left the table.
        if (!GlobalHallUIMgr.Instance.LeaveRoom())
            Player.OnUserLeaveTable();
        GlobalHallUIMgr.Instance.ShutDown();
        GlobalHallUIMgr.Instance.Tip("Gillo_Tips_Leave_Table", TipSeconds);
    }

    /// <summary>
    /// Registers a handler that updates another player at the table. Updates of players who aren't at the table are
    /// ignored.
    /// </summary>
    private void Change<T>(NetCmdType id, Action<TableRole, T> store)
        where T : TableRoleChange
    {
        On<T>(id, cmd =>
        {
            if (GetTableRole(cmd.dwDestUserID) is not { } role)
                return;
            store(role, cmd);
            Raise(new tagTableChangeEvent(cmd.dwDestUserID));
        });
    }

    private void HandleLevel(LC_Cmd_TableChangeRoleLevel cmd)
    {
        if (GetTableRole(cmd.dwDestUserID) is not { } role)
            return;
        var old = role.GetLevel();
        role.SetLevel(cmd.wLevel);
        Raise(new tagTableChangeEvent(cmd.dwDestUserID));
        Raise(new tagTableLevelChangeEvent(cmd.dwDestUserID, old, cmd.wLevel));
    }

    /// <summary>
    /// Gives a player his seat. A player who had the seat before is removed: he has left, even if the server
    /// reports that later.
    /// </summary>
    private void SeatPlayer(tagRemoteRoleInfo player)
    {
        if (GetTableRole(player.SeatID) is { } before)
            m_TableRole.Remove(before.GetUserID());
        m_TableRole[player.dwUserID] = new(player);
    }
}
