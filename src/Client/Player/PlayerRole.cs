using Dorvane.Client.Net;

namespace Dorvane.Client.Player;

/// <summary>The player's state as the servers have sent it: one manager for each feature.</summary>
public sealed partial class PlayerRole : Singleton<PlayerRole>
{
    private readonly List<RoleManager> m_LogoutOrder;
    private readonly RoleManager[] m_ResetOrder;

    public PlayerRole()
    {
        m_LogoutOrder =
        [
            RoleInfo, ItemManager, RelationManager, MailManager, TaskManager, AchievementManager, ActionManager,
            EntityManager, GiffManager, CharmManager, QueryManager, TableManager, TitleManager, ChestManager,
            ShopManager, MonthManager, RankManager, RoleOnlineReward, RoleGameData, RolePackage, RoleLauncher,
            RoleAnnouncement, RoleOperate, RoleStatesMessage, RoleLottery, RoleChallenge, RoleChar,
            RoleRelationRequest, RoleQuorvik,
        ];
        m_ResetOrder =
        [
            AchievementManager, ActionManager, EntityManager, RoleGameData, ItemManager, MailManager, RankManager,
            RelationManager, TaskManager, RoleAnnouncement, MonthManager, RoleChar,
        ];

        // These managers keep their data when the player logs off.
        RoleManager[] lasting =
        [
            CheckManager, RoleMessage, RoleRecharge, RoleExChange, RoleFunds, RolePromoter, RoleVip, RoleMonthCard,
            RoleMiNiGame,
        ];
        foreach (var manager in m_LogoutOrder.Concat(lasting))
            m_NetMsgHandle.Managers.Include(manager.Commands);
        NetServices.Instance.FinalHandler = m_NetMsgHandle;
    }

    /// <summary>Passes the commands that the active state doesn't handle to the managers.</summary>
    public ClientMsgHandle m_NetMsgHandle { get; } = new();

    /// <summary>
    /// Game ID of the player who invited this one; 0 for none. At the log-on it is sent to the hall and reset to 0.
    /// </summary>
    public uint Inviter_GameID { get; set; }

    /// <summary>The multiplier that the player has chosen for the current rapid fire; 1 without rapid fire.</summary>
    public byte byCrazyMultiple { get; set; } = 1;

    public RoleMe RoleMe => RoleInfo.RoleMe;

    public RoleInfo RoleInfo { get; } = new();

    public RoleItem ItemManager { get; } = new();

    public RoleRelation RelationManager { get; } = new();

    public RoleMail MailManager { get; } = new();

    public RoleTaskManager TaskManager { get; } = new();

    public RoleCheck CheckManager { get; } = new();

    public RoleAchievementManager AchievementManager { get; } = new();

    public RoleActionManager ActionManager { get; } = new();

    public RoleMonth MonthManager { get; } = new();

    public RoleEntity EntityManager { get; } = new();

    public RoleGiff GiffManager { get; } = new();

    public RoleCharm CharmManager { get; } = new();

    public RoleRank RankManager { get; } = new();

    public RoleQuery QueryManager { get; } = new();

    public RoleTable TableManager { get; } = new();

    public RoleTitle TitleManager { get; } = new();

    public RoleChest ChestManager { get; } = new();

    public RoleShop ShopManager { get; } = new();

    public RoleOnlineReward RoleOnlineReward { get; } = new();

    public RoleGameData RoleGameData { get; } = new();

    public RolePackage RolePackage { get; } = new();

    public RoleLauncher RoleLauncher { get; } = new();

    public RoleMessage RoleMessage { get; } = new();

    public RoleRecharge RoleRecharge { get; } = new();

    public RoleAnnouncement RoleAnnouncement { get; } = new();

    public RoleOperate RoleOperate { get; } = new();

    public RoleStatesMessage RoleStatesMessage { get; } = new();

    public RoleExChange RoleExChange { get; } = new();

    public RoleFunds RoleFunds { get; } = new();

    public RolePromoter RolePromoter { get; } = new();

    public RoleLottery RoleLottery { get; } = new();

    public RoleVip RoleVip { get; } = new();

    public RoleMonthCard RoleMonthCard { get; } = new();

    public RoleMiNiGame RoleMiNiGame { get; } = new();

    public RoleQuorvik RoleQuorvik { get; } = new();

    public RoleChar RoleChar { get; } = new();

    public RoleRelationRequest RoleRelationRequest { get; } = new();

    public RoleChallenge RoleChallenge { get; } = new();

    public void OnInit() => CachedLists.RemoveOld();

    /// <summary>
    /// Registers a feature's manager: it receives its commands from now on, and is cleared when the player logs off.
    /// </summary>
    public void Add(RoleManager manager)
    {
        m_NetMsgHandle.Managers.Include(manager.Commands);
        m_LogoutOrder.Add(manager);
    }

    /// <summary>Clears the player's data when he logs off.</summary>
    public void OnUserLogout() => m_LogoutOrder.ForEach(static manager => manager.OnClear());

    /// <summary>
    /// Resets the managers whose data has to be requested again. Called after a reconnect to the lobby, and when the
    /// server has sent the whole record again.
    /// </summary>
    public void OnRoleResetOtherInfo() => Array.ForEach(m_ResetOrder, static manager => manager.ResetInfo());

    public void OnUserLeaveTable()
    {
        RoleMe.SetSeat(RoleMe.NoSeat);
        TableManager.OnClear();
        ChestManager.OnClear();
        MonthManager.OnLeaveTable();
        RoleMe.SetMonthInfo(null);
    }

    /// <param name="now">The hall's time.</param>
    public void UpdateDayByServer(DateTime now)
    {
        RoleInfo.UpdateDayByServer();
        GiffManager.OnDayChange();
        RankManager.OnDayChange(now);
    }

    /// <summary>Reports an event to the tasks, achievements and activities, which may count it.</summary>
    public void HandleEvent(EventTargetType eventID, uint bindParam, uint param)
    {
        TaskManager.OnHandleEvent(eventID, bindParam, param);
        AchievementManager.OnHandleEvent(eventID, bindParam, param);
        ActionManager.OnHandleEvent(eventID, bindParam, param);
    }

    /// <summary>
    /// Reports the gold, level and diamonds that the player already has, so that a new goal counts them at once.
    /// </summary>
    public void UpdateRoleEventHandle()
    {
        HandleEvent(EventTargetType.ET_MaxGlobelSum, 0, RoleMe.GetGlobel());
        HandleEvent(EventTargetType.ET_ToLevel, 0, RoleMe.GetLevel());
        HandleEvent(EventTargetType.ET_MaxCurren, 0, RoleMe.GetCurrency());
    }
}
