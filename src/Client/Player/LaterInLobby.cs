using Dorvane.Client.App;

namespace Dorvane.Client.Player;

/// <summary>What the lobby calls of features that are not built yet. Whoever builds one deletes its line here.</summary>
public static class LaterInLobby
{
    extension(SceneMain root)
    {
        public void LoadRrechargeList(string reply) { }
        public void LoadRechargeStatistics(string reply) { }
        public void LoadActivityList(string reply) { }
        public void LoadNoticeList(string reply) { }
        public void LoadShopNumList(string reply) { }
    }

    extension(PlayerRole player)
    {
        public RoleQuorvik RoleQuorvik => default;
    }

    extension(RoleMonth contests)
    {
        public bool JoinMonth(byte month) => false;
    }

    extension(RoleChallenge challenges)
    {
        public void GetAll() { }

        /// <summary>The prize pool of a room's running challenge, null where none runs.</summary>
        public ulong? GetRoomActive(byte room) => null;
    }

    extension(RolePromoter promoter)
    {
        public void GetLoadAgentRelation() { }
    }

    extension(RoleGameData data)
    {
        public void GetRoleGameData() { }
        public void OnHandleRoleJoinTable() { }
    }

    extension(RoleLottery lottery)
    {
        public void LoadRoomLottery(byte room) { }
    }

    extension(RoleMail mails)
    {
        public void ReadAllMail() { }
    }

    /// <summary>The boss hunt.</summary>
    public readonly struct RoleQuorvik
    {
        public bool IsInHunterTime() => false;
        public void OnLoadHuntingData(bool opensActivity, bool refreshes) { }
    }
}
