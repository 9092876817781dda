using System.Globalization;
using System.Security.Cryptography;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>
/// Lets players into the hall: with a pass from the log-on server, or with the key that they got for reconnecting. A
/// player is in the hall once only: a second log-on ends the first.
/// </summary>
public sealed class Entrance : Feature
{
    private readonly Dictionary<uint, Visit> m_Visits = [];

    public Entrance(Hall hall)
        : base(hall)
    {
        OnLink<CL_Cmd_AccountOnlyID>(CMD_CL_AccountOnlyID, OnPass);
        OnLink<CL_Cmd_ResetLogonGameServer>(CMD_CL_ResetLogonGameServer, OnReconnect);
        hall.Left += OnDisconnected;
    }

    /// <param name="Session">The player's connection; null while he has none.</param>
    /// <param name="Token">Proves to the web site who the player is.</param>
    /// <param name="LastKey">
    /// The key with which the player last reconnected; 0 after a log-on. He got a new one then, but it may have been
    /// lost with the connection. So the old key stays valid until he uses the new one.
    /// </param>
    private sealed record Visit(Player Player, Session? Session, string Token, uint LastKey);

    /// <summary>Raised when a player has logged on, but not when he only reconnects.</summary>
    public event Action<Player>? LoggedOn;

    /// <summary>All players who are connected to the hall now.</summary>
    public IEnumerable<Player> Here =>
        m_Visits.Values.Where(static visit => visit.Session is not null).Select(static visit => visit.Player);

    /// <summary>All players who have been in the hall since it opened.</summary>
    internal IEnumerable<Player> Known => m_Visits.Values.Select(static visit => visit.Player);

    /// <summary>A player's connection; null if he isn't in the hall.</summary>
    public Session? SessionOf(uint userID) => m_Visits.GetValueOrDefault(userID)?.Session;

    internal void ForgetLastKey(Player player)
    {
        if (m_Visits.TryGetValue(player.ID, out var visit))
            m_Visits[player.ID] = visit with { LastKey = 0 };
    }

    /// <summary>The player who sent a request to the web site; null if his token is missing or wrong.</summary>
    internal Player? PlayerOf(Question call)
    {
        if (!uint.TryParse(call["userID"], NumberStyles.None, CultureInfo.InvariantCulture, out var userID))
            return null;
        var visit = m_Visits.GetValueOrDefault(userID);
        return visit?.Token == call["webToken"] ? visit.Player : null;
    }

    /// <summary>Lets a player in who has just logged on.</summary>
    private void OnPass(Session session, CL_Cmd_AccountOnlyID cmd)
    {
        var player = Hall.Accounts.TakePass(cmd.dwUserID, cmd.dwOnlyID, cmd.MacAddress);
        if (player is not null && MayEnter(session, player))
            LetIn(session, player);
        else
            session.Send(CMD_LC_AccountOnlyIDFailed, new LC_Cmd_AccountOnlyIDFailed());
    }

    /// <summary>Lets a player back in after a lost connection.</summary>
    private void OnReconnect(Session session, CL_Cmd_ResetLogonGameServer cmd)
    {
        // There is no visit yet if the program that ran the hall was closed in the meantime, and another one has
        // reopened the hall.
        var visit = m_Visits.GetValueOrDefault(cmd.UserID);
        var lastKey = visit?.LastKey ?? 0;
        var player = Hall.Accounts.Find(cmd.UserID);
        var isProved = false;
        if (player is not null)
            isProved = Hall.Accounts.CheckKey(player, cmd.RandID, lastKey);
        if (isProved && MayEnter(session, player!))
            LetIn(session, player!, cmd.RandID);
        else
            session.Send(CMD_LC_ResetLogonGameServer, new LC_Cmd_ResetLogonGameServer());
    }

    /// <summary>Keeps the player's visit, so that he can reconnect: perhaps only his connection broke.</summary>
    private void OnDisconnected(Session session)
    {
        var visit = m_Visits.GetValueOrDefault(session.UserID);
        if (visit is not null && visit.Session == session)
            m_Visits[session.UserID] = visit with { Session = null };
    }

    /// <summary>
    /// Whether a player may enter on this connection. A frozen account may not, since a reconnect bypasses the log-on
    /// server's check. Nor may a second player use the same connection: when it ends, only the last one would leave the
    /// hall.
    /// </summary>
    private bool MayEnter(Session session, Player player)
    {
        var isFrozen = player.Account.FrozenUntil > Hall.Now;
        var isAnothersConnection = session.UserID != 0 && session.UserID != player.ID;
        return !isFrozen && !isAnothersConnection;
    }

    /// <summary>
    /// Connects a player to the hall, and sends him his record unless he returns to his seat in a fish room.
    /// </summary>
    /// <param name="lastKey">The key with which the player reconnects; 0 if he logs on.</param>
    private void LetIn(Session session, Player player, uint lastKey = 0)
    {
        var isReconnecting = lastKey != 0;
        if (!isReconnecting)
            Hall.LeaveTables(player);
        LogOffOldClient(player, session);

        var token = TokenFor(player, isReconnecting);
        // The client gets a new key, which may be lost with the connection. So the one that it has just used stays
        // valid.
        m_Visits[player.ID] = new(player, session, token, lastKey);
        var key = Hall.NewKey();
        player.Account.Key = key;
        session.UserID = player.ID;

        var isStillSeated = false;
        if (isReconnecting)
            isStillSeated = Hall.Rooms.Return(player.ID, key);
        if (!isStillSeated)
        {
            Hall.Enter(player);
            if (!isReconnecting)
                LoggedOn?.Invoke(player);
            SendRecord(session, player, token, key);
        }
        SendNews(session, player);
    }

    /// <summary>A player who reconnects keeps his token; otherwise he gets a new one.</summary>
    private string TokenFor(Player player, bool isReconnecting)
    {
        if (isReconnecting && m_Visits.TryGetValue(player.ID, out var visit))
            return visit.Token;
        return RandomNumberGenerator.GetHexString(32, lowercase: true);
    }

    /// <summary>Logs off the client that the player has used until now, perhaps on another device.</summary>
    private void LogOffOldClient(Player player, Session newSession)
    {
        var oldSession = SessionOf(player.ID);
        if (oldSession is null || oldSession == newSession)
            return;
        oldSession.Send(CMD_LC_ServerChangeSocket, new LC_Cmd_ServerChangeSocket());
        oldSession.UserID = 0;
    }

    private static void SendRecord(Session session, Player player, string token, uint key)
    {
        // The token comes first, since the client may ask the web site as soon as it is in.
        session.Send(LC_Cmd_WebToken, new LC_Pkt_WebToken { dwUserID = player.ID, szWebToken = token });
        session.Send(CMD_LC_AccountOnlyIDSuccess, new LC_Cmd_AccountOnlyIDSuccess
        {
            RandID = key,
            OperateIP = Hall.Loopback,
            RoleInfo = player.Role,
        });
    }

    /// <summary>
    /// Sends what a client needs after a reconnect, too: all of it may have changed while the player was disconnected.
    /// </summary>
    private void SendNews(Session session, Player player)
    {
        session.Send(CMD_LC_DayChange, Days.ClockCommand(Hall.LocalTime));
        session.Send(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = player.Account.Cannons });
        session.Send(CMD_LC_RoleMessageChange, new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)player.Marks });
        Hall.Get<Funds>().SendState(player);
        Payouts.SendAccounts(player);
    }
}
