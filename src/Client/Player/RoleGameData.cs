namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleGameData : RoleManager
{
    public void GetRoleGameData() { }
    public void OnHandleRoleJoinTable() { }
    public void OnHandleRoleLeaveTable() { }
    public void OnHandleCatchFish(byte fishType) { }
    public void OnHandleRoleGetGlobel(uint gain) { }
}
