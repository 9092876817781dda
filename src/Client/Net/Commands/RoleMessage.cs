namespace Dorvane.Client.Net.Commands;

// Red dots on buttons, which point the player to something new.

public sealed class LC_Cmd_RoleMessageChange : NetCmdBase
{
    [TypeInfo(0)] public uint RoleMessageData;
}
