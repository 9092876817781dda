using Dorvane.Client.App;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Lobby;

/// <summary>The player is in the lobby. A lost link is restored from here; the ways into the rooms are not built yet.</summary>
public sealed class HallLogic : ILogic, ICmdHandler
{
    public bool Init(ILogicUI logicUI, object? obj)
    {
        SceneObjMgr.Instance.SetShowType(ShowFlagType.SHOW_NONE);
        HallRunTimeInfo.Instance.Login = this;
        NetServices.Instance.CmdHandler = this;
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown() => HallRunTimeInfo.Instance.Login = null;

    public bool CanProcessCmd() => true;

    /// <summary>All that comes is for the player's state.</summary>
    public bool Handle(NetCmdPack pack) => false;

    public void StateChanged(NetState state)
    {
        if (state == NetState.NET_DISCONNECT)
            GlobalLogon.Instance.ReconnectServer();
    }

    /// <summary>The player is back after a lost link, and still here.</summary>
    public void ResetHall()
    {
        NetServices.Instance.CmdHandler = this;
        HallRunTimeInfo.Instance.Login_UI?.ShowPlayer();
    }

    public void JoinRoom(byte roomid)
    {
    }
}
