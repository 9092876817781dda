using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Which features have something new for the player. Each of them shows a red dot.</summary>
public sealed class RoleStatesMessage : RoleManager
{
    private RoleMessageType m_States;

    public RoleStatesMessage() => On<LC_Cmd_RoleMessageChange>(NetCmdType.CMD_LC_RoleMessageChange, OnStates);

    public bool GetMailStates() => m_States.HasFlag(RoleMessageType.RMT_Mail);

    public bool GetTaskStates() => m_States.HasFlag(RoleMessageType.RMT_Task);

    public bool GetCheckStates() => m_States.HasFlag(RoleMessageType.RMT_Check);

    public bool GetCharSrates() => m_States.HasFlag(RoleMessageType.RMT_Char);

    public bool GetRelationStates() => m_States.HasFlag(RoleMessageType.RMT_Relation);

    /// <summary>
    /// Clears the mail's red dot when the player looks at his mail. The server reports later whether some is still
    /// unread.
    /// </summary>
    public void SetMailStatesByCleint() => m_States &= ~RoleMessageType.RMT_Mail;

    public override void OnClear() => m_States = 0;

    private void OnStates(LC_Cmd_RoleMessageChange cmd)
    {
        m_States = (RoleMessageType)cmd.RoleMessageData;
        Raise(new tagRoleStatesChangeEvent(cmd.RoleMessageData));
    }
}
