using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The titles that the player has earned. One of them is shown with his name.</summary>
public sealed class RoleTitle : RoleManager
{
    private readonly ServerList<byte, byte> m_Titles = new(
        static id => id,
        static () => Send(CMD_CL_LoadRoleTitle, new CL_Cmd_LoadRoleTitle())
    );

    public RoleTitle()
    {
        On<LC_Cmd_LoadRoleTitle>(CMD_LC_LoadRoleTitle, cmd =>
        {
            var isLastPage = m_Titles.Take(cmd.States, cmd.Array);
            if (isLastPage)
                Raise(new tagTitleChangeEvent());
        });
        On<LC_Cmd_AddRoleTitle>(CMD_LC_AddRoleTitle, cmd =>
        {
            m_Titles.Add(cmd.AddTitleID);
            Raise(new tagTitleChangeEvent());
        });
        On<LC_Cmd_DelRoleTitle>(CMD_LC_DelRoleTitle, cmd =>
        {
            m_Titles.Remove(cmd.DelTitleID);
            Raise(new tagTitleChangeEvent());
        });
    }

    /// <summary>
    /// Returns the IDs of the titles. Null until the server has sent all of them; the first call asks for them.
    /// </summary>
    public IEnumerable<byte>? GetAllTitle() => m_Titles.Get()?.Keys;

    /// <summary>Asks the hall to make a title the player's current one. It changes when the hall agrees.</summary>
    public bool ChangeCurreyTitle(byte titleID) =>
        m_Titles.Entries.ContainsKey(titleID)
            ? Send(CMD_CL_ChangeRoleCurrTitle, new CL_Cmd_ChangeRoleCurrTitle { TitleID = titleID })
            : Fail(UOM_Title_Failed_1);

    public override void OnClear() => m_Titles.Clear();

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagTitleChangeEvent());
    }
}
