namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleChallenge : RoleManager
{
    public void GetAll() { }

    /// <summary>A bullet left a cannon of the table, with its cost; or a challenge's reward gold came.</summary>
    public void RoleSendBullet(ulong gold, bool isReward) { }

    /// <summary>The prize pool of a room's running challenge, null where none runs.</summary>
    public ulong? GetRoomActive(byte room) => null;
}
