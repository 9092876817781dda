using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Not built yet.</summary>
public sealed class RoleFunds : RoleManager
{
    public bool OnLoadFundData() => Send(NetCmdType.CMD_CL_LoadFundData, new CL_Pkt_LoadFundData { dwUserID = Me.GetUserID() });
}
