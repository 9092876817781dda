using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>One feature's part of the player's state. It takes its commands and tells the windows what changed.</summary>
public abstract class RoleManager
{
    protected static PlayerRole Player => PlayerRole.Instance;

    protected static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>What the manager takes.</summary>
    public CmdTable Commands { get; } = new();

    /// <summary>False for commands that the manager does not know.</summary>
    public bool HandleCmd(NetCmdBase cmd) => Commands.Handle(new() { cmd = cmd });

    /// <summary>Forgets one player's state, for the next player.</summary>
    public virtual void OnClear()
    {
    }

    /// <summary>Forgets it and says so: the server sends it anew.</summary>
    public virtual void ResetInfo() => OnClear();

    protected void On<T>(NetCmdType id, Action<T> handle) where T : NetCmdBase => Commands.On<T>(id, cmd =>
    {
        handle(cmd);
        News.Instance.Tell(Answered<T>.Once);
    });

    /// <summary>True, for requests that end with it.</summary>
    protected static bool Send<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        NetServices.Instance.Send(id, cmd);
        return true;
    }

    protected static void Raise(tagMsgEventBase msg) => MsgEventHandle.HandleMsg(msg);

    protected static void Tell(UserOperateMessage code) => MsgEventHandle.Tell(code);

    /// <summary>Refuses a request and says why.</summary>
    protected static bool Fail(UserOperateMessage code)
    {
        Tell(code);
        return false;
    }
}
