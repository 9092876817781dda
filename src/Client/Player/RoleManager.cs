using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>
/// Base class for the part of the player's state that belongs to one feature. It handles the feature's commands and
/// tells the windows what has changed.
/// </summary>
public abstract class RoleManager
{
    protected static PlayerRole Player => PlayerRole.Instance;

    protected static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>The commands that this manager handles.</summary>
    public CmdTable Commands { get; } = new();

    /// <summary>Returns false if the manager doesn't handle this command.</summary>
    public bool HandleCmd(NetCmdBase cmd) => Commands.Handle(new() { cmd = cmd });

    /// <summary>Clears the state when the player logs off, since another player may follow.</summary>
    public virtual void OnClear() { }

    /// <summary>
    /// Clears the state when the server's data has to be requested again. Overrides also tell the windows.
    /// </summary>
    public virtual void ResetInfo() => OnClear();

    protected void On<T>(NetCmdType id, Action<T> handle)
        where T : NetCmdBase
    {
        Commands.On<T>(id, cmd =>
        {
            handle(cmd);
            News.Instance.Tell(Answered<T>.Once);
        });
    }

    /// <summary>
    /// Sends a command. Always returns true, so that a method that requests something can end with this call.
    /// </summary>
    protected static bool Send<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        NetServices.Instance.Send(id, cmd);
        return true;
    }

    protected static void Raise(tagMsgEventBase msg) => MsgEventHandle.HandleMsg(msg);

    protected static void Tell(UserOperateMessage code) => MsgEventHandle.Tell(code);

    /// <summary>Tells the player why his request is refused. Always returns false.</summary>
    protected static bool Fail(UserOperateMessage code)
    {
        Tell(code);
        return false;
    }
}
