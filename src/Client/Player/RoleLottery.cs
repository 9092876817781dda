namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleLottery : RoleManager
{
    public void LoadRoomLottery(byte room) { }
    public void OnRoleCatchByLottery(byte fishType, CatchedData cd) { }

    /// <summary>Shots fill the room's lottery.</summary>
    public void MySelfSendBullet(byte byCrazyMultiple) { }
}
