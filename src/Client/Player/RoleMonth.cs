namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleMonth : RoleManager
{
    public ushort GetMonthSigUpPlayerSum(byte monthID) => 0;
    public DateTime GetMonthGameEndTime(byte monthID) => default;
    public void OnLeaveTable() { }
    public bool JoinMonth(byte month) => false;
}
