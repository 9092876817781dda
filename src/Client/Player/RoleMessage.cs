using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Takes what the hall itself has to say.</summary>
public sealed class RoleMessage : RoleManager
{
    public RoleMessage() => On<LC_Cmd_SendMessage>(NetCmdType.CMD_LC_SendMessage, static cmd =>
        Raise(new tagNoticeOnceEvent((MessageType)cmd.MessageType, cmd.MessageColor, cmd.Message ?? "", cmd.StepNum, cmd.StepSec)));
}
