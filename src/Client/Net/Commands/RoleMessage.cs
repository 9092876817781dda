namespace Dorvane.Client.Net.Commands;

// Red dots.

public sealed class LC_Cmd_RoleMessageChange : NetCmdBase
{
    [TypeInfo(0)] public uint RoleMessageData;
}
