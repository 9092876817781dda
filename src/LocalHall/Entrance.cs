using System.Globalization;
using System.Security.Cryptography;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>The hall's door inside: lets in whoever has a pass, or the key of a link that broke. A player is in once: a second log-on ends the first.</summary>
public sealed class Entrance : Feature
{
    private readonly Dictionary<uint, Visit> m_Visits = [];

    public Entrance(Hall hall) : base(hall)
    {
        OnLink<CL_Cmd_AccountOnlyID>(CMD_CL_AccountOnlyID, (session, cmd) =>
        {
            if (hall.Accounts.TakePass(cmd.dwUserID, cmd.dwOnlyID, cmd.MacAddress) is { } player && MayEnter(session, player))
                LetIn(session, player);
            else
                session.Send(CMD_LC_AccountOnlyIDFailed, new LC_Cmd_AccountOnlyIDFailed());
        });
        OnLink<CL_Cmd_ResetLogonGameServer>(CMD_CL_ResetLogonGameServer, (session, cmd) =>
        {
            // The hall may have closed meanwhile and opened in another program.
            if (hall.Accounts.Find(cmd.UserID) is { } player && hall.Accounts.IsKey(player, cmd.RandID, m_Visits.GetValueOrDefault(cmd.UserID)?.LastKey ?? 0)
                && MayEnter(session, player))
                LetIn(session, player, cmd.RandID);
            else
                session.Send(CMD_LC_ResetLogonGameServer, new LC_Cmd_ResetLogonGameServer());
        });
        hall.Left += session =>
        {
            // His key stays good: the link may only have broken.
            if (m_Visits.GetValueOrDefault(session.UserID) is { } visit && visit.Session == session)
                m_Visits[session.UserID] = visit with { Session = null };
        };
    }

    /// <param name="LastKey">By it he came back; 0 for who logged on. It stays good until he shows the next one: that may be lost with a link that breaks again.</param>
    private sealed record Visit(Player Player, Session? Session, string Token, uint LastKey);

    /// <summary>A player has come in anew: his link hasn't just broken.</summary>
    public event Action<Player>? LoggedOn;

    /// <summary>All who are in the hall now.</summary>
    public IEnumerable<Player> Here => m_Visits.Values.Where(static visit => visit.Session is not null).Select(static visit => visit.Player);

    /// <summary>All who have been here since the hall opened.</summary>
    internal IEnumerable<Player> Known => m_Visits.Values.Select(static visit => visit.Player);

    /// <summary>Where a player is now; null when he is not here.</summary>
    public Session? SessionOf(uint userID) => m_Visits.GetValueOrDefault(userID)?.Session;

    internal void ForgetLastKey(Player player)
    {
        if (m_Visits.TryGetValue(player.ID, out var visit))
            m_Visits[player.ID] = visit with { LastKey = 0 };
    }

    /// <summary>Who asks something of the web site; null when he can't prove it.</summary>
    internal Player? PlayerOf(Question call) =>
        uint.TryParse(call["userID"], NumberStyles.None, CultureInfo.InvariantCulture, out var userID) &&
        m_Visits.GetValueOrDefault(userID) is { } visit && visit.Token == call["webToken"] ? visit.Player : null;

    /// <summary>Whoever is shut out has no way around the log-on server. And a link has one player: of several, all but the last would be here for ever.</summary>
    private bool MayEnter(Session session, Player player) => player.Account.FrozenUntil <= Hall.Now && (session.UserID == 0 || session.UserID == player.ID);

    /// <param name="lastKey">Of the link that broke; 0 for who logs on.</param>
    private void LetIn(Session session, Player player, uint lastKey = 0)
    {
        var isBack = lastKey != 0;
        if (!isBack)
            Hall.LeaveTables(player);
        if (SessionOf(player.ID) is { } before && before != session)
        {
            before.Send(CMD_LC_ServerChangeSocket, new LC_Cmd_ServerChangeSocket());
            before.UserID = 0;
        }
        var token = isBack && m_Visits.GetValueOrDefault(player.ID) is { } last ? last.Token : RandomNumberGenerator.GetHexString(32, lowercase: true);
        m_Visits[player.ID] = new(player, session, token, lastKey);
        var key = player.Account.Key = Hall.NewKey();
        session.UserID = player.ID;
        if (!isBack || !Hall.Rooms.Return(player.ID, key))
        {
            Hall.Enter(player);
            if (!isBack)
                LoggedOn?.Invoke(player);
            // The token comes first, since the client may ask the web site as soon as it is in.
            session.Send(LC_Cmd_WebToken, new LC_Pkt_WebToken { dwUserID = player.ID, szWebToken = token });
            session.Send(CMD_LC_AccountOnlyIDSuccess, new LC_Cmd_AccountOnlyIDSuccess { RandID = key, OperateIP = Hall.Loopback, RoleInfo = player.Role });
        }
        // All of it may have changed while his link was silent.
        session.Send(CMD_LC_DayChange, Days.Clock(Hall.LocalTime));
        session.Send(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = player.Account.Cannons });
        session.Send(CMD_LC_RoleMessageChange, new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)player.Marks });
        Hall.Get<Funds>().Tell(player);
        Payouts.Tell(player);
    }
}
