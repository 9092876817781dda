using Dorvane.Client.App;

namespace Dorvane.Client.Lobby;

public sealed class HallLogic : ILogic
{
    public bool Init(ILogicUI logicUI, object? obj)
    {
        HallRunTimeInfo.Instance.Login = this;
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown() => HallRunTimeInfo.Instance.Login = null;

    public void ResetHall()
    {
    }

    public void JoinRoom(byte roomid)
    {
    }
}
