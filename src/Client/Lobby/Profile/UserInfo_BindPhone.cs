using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>The phone page of the player's own window.</summary>
public sealed class UserInfo_BindPhone(Node page) : PhoneBinding(page)
{
    protected override void Bind(ulong phone, uint code) =>
        PlayerRole.Instance.RoleOperate.SendBindTelphone((long)phone, code, PlayerRole.Instance.RoleMe.GetUserID());
}
