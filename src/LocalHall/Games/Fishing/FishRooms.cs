using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// The fish rooms and their tables. A table exists while a player sits at it and a little longer, so that one who comes
/// right back finds the same neighbours.
/// </summary>
public sealed partial class FishRooms : Feature
{
    /// <summary>
    /// Seconds for which the hall keeps the seat of a player whose connection broke, and a table without players.
    /// </summary>
    internal const float KeptSeconds = 60;

    private readonly List<FishTable> m_Tables = [];
    private readonly Dictionary<uint, (FishTable Table, Sitter Sitter)> m_Seated = [];
    private TableRules? m_Rules;

    public FishRooms(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_JoinTable>(CMD_CL_JoinTable, OnJoin);
        OnPlayer<CL_Cmd_LeaveTable>(CMD_CL_LeaveTable, (player, _) => Leave(player.ID));
        OnPlayer<CL_Cmd_ResetRoleInfo>(CMD_CL_ResetRoleInfo, (player, _) => UpdateClient(player));

        On<NetCmdBullet>(CMD_BULLET, (table, sitter, cmd) => table.Gunfire.Fire(sitter, cmd.Degree, cmd.LockFishID));
        On<NetCmdChangeLauncherType>(CMD_CHANGE_LAUNCHER_TYPE, OnChangeCannon);
        On<NetCmdClientChangeRate>(CMD_CHANGE_CLIENT_RATE, OnStepRate);
        On<NetCmdChangeRateType>(CMD_CHANGE_RATE_TYPE, (table, sitter, cmd) =>
            ChangeRate(table, sitter, cmd.RateIndex)
        );
        hall.LeftTables += player => Leave(player.ID);
        hall.Stepped += OnStepped;
    }

    /// <summary>A player or bot has caught a fish, but not in a contest.</summary>
    public event Action<TableInfo, Shot, Fish>? Landed;

    /// <summary>A player has caught a fish, but not in a contest.</summary>
    public event Action<Player, Fish>? Caught;

    /// <summary>
    /// The whole catch of a shot, laser or skill has been counted, also in a contest. Arguments: who used it, which
    /// skill (null for a shot or laser), and the total gold.
    /// </summary>
    public event Action<Sitter, SkillType?, uint>? Netted;

    /// <summary>
    /// Gives a player what his caught fish drops. Returns the reward's ID, so that everybody at the table sees it fly
    /// to him; 0 if there is none.
    /// </summary>
    internal Func<Player, Fish, ushort>? Drop { get; set; }

    /// <summary>A player has paid for a shot, but not in a contest. The number is the price.</summary>
    public event Action<Player, TableInfo, uint>? Fired;

    /// <summary>
    /// A player or bot has fired, but not in a contest. The number is what the shot adds to a challenge, where rapid
    /// fire counts more than it costs.
    /// </summary>
    public event Action<TableInfo, uint>? Launched;

    /// <summary>A player has joined a table, or his client has been sent everything about it again.</summary>
    public event Action<Player>? Seated;

    /// <summary>
    /// A player has left his table. The number is the gold that he has won there, negative if he lost. Not raised for
    /// tables of a contest.
    /// </summary>
    public event Action<Player, long>? Rose;

    public TableSwitches Switches { get; } = new();

    internal IReadOnlyList<FishTable> Tables => m_Tables;

    /// <summary>The rules of all tables, read when the first player needs them.</summary>
    internal TableRules Rules => m_Rules ??= new(Hall.Config, Hall.Assets, Hall.Log);

    /// <summary>A player's table and seat; null if he sits at none.</summary>
    internal (FishTable Table, Sitter Sitter)? SeatOf(Player player) =>
        m_Seated.TryGetValue(player.ID, out var seat) ? seat : null;

    /// <summary>
    /// Finds a bot at any table, since players can look at the profiles of bots, too; null if there is none with this
    /// ID.
    /// </summary>
    internal tagRoleInfo? FindBot(uint userID)
    {
        var sitters = m_Tables.SelectMany(table => table.Sitters);
        var bot = sitters.FirstOrDefault(sitter => sitter.Bot is not null && sitter.Role.dwUserID == userID);
        return bot?.Role;
    }

    internal bool IsSeated(uint userID) => m_Seated.ContainsKey(userID);

    /// <summary>
    /// Updates the cannons of a seated player. If he may no longer use his current one, because it was only lent, he
    /// gets the one that he chose last of those that he may still use.
    /// </summary>
    internal void Equip(Player player)
    {
        if (!m_Seated.TryGetValue(player.ID, out var seat))
            return;
        var (table, sitter) = seat;
        sitter.Cannons = player.Account.Cannons;
        if (!sitter.Owns(sitter.Cannon))
            table.ChangeCannon(sitter, player.State<Habits>().UsableCannonOf(sitter));
    }

    internal bool IsBroke(Player player) =>
        m_Seated.TryGetValue(player.ID, out var seat) && seat.Table.IsBroke(seat.Sitter);

    /// <summary>Takes a player from his table. Does nothing if he sits at none.</summary>
    internal void Leave(uint userID)
    {
        if (!m_Seated.Remove(userID, out var seat))
            return;
        var (table, sitter) = seat;
        table.Leave(sitter);
        // The table of a contest is closed at once when its last player leaves.
        if (table.Contest is not null && !table.Players.Any())
            m_Tables.Remove(table);

        // Sends the player's true gold and experience: on a slow connection he has left before he hears of his last
        // catches.
        if (!Switches.HidesTotals)
        {
            var role = sitter.Role;
            var gold = new LC_Cmd_ResetRoleGlobel
            {
                TotalGlobelSum = role.dwGlobeNum,
                LotteryScore = role.LotteryScore,
            };
            Send(userID, CMD_LC_ResetRoleGlobel, gold);
            Send(userID, CMD_LC_ChangeRoleExp, new LC_Cmd_ChangRoleExp { dwExp = role.dwExp });
        }
        // The event's name means that the player has risen from his seat.
        if (sitter.Contest is null)
            Rose?.Invoke(Hall.Accounts.Find(userID)!, sitter.GoldWon);
    }

    /// <summary>
    /// Puts a player whose connection broke back on the seat that was kept for him. False if there is none.
    /// </summary>
    /// <param name="key">The key with which the client can reconnect the next time.</param>
    internal bool Return(uint userID, uint key)
    {
        if (!m_Seated.TryGetValue(userID, out var seat))
            return false;
        Send(
            userID,
            CMD_LC_AccountLogonToScreen,
            new LC_Cmd_AccountLogonToScreen
            {
                RandID = key,
                bTableTypeID = seat.Table.Room.TableTypeID,
                SeatID = seat.Sitter.Seat,
                LauncherType = seat.Sitter.LauncherType,
                BackgroundImage = BackgroundOf(seat.Table.Room),
                RateIndex = seat.Sitter.Rate,
                Energy = seat.Sitter.Energy,
            }
        );
        UpdateClient(Hall.Accounts.Find(userID)!);
        return true;
    }

    /// <summary>
    /// The number of a room's background picture, which is the last character of its map's name, such as BackImg2.
    /// </summary>
    private static byte BackgroundOf(TableInfo room) => (byte)(room.cMapName[^1] - '0');

    /// <summary>Shows the others at a player's table how his gold has changed.</summary>
    internal void ShowGold(Player player, int change)
    {
        if (m_Seated.TryGetValue(player.ID, out var seat))
            seat.Table.ShowGold(seat.Sitter, change);
    }

    private void OnJoin(Player player, CL_Cmd_JoinTable cmd)
    {
        var hasJoined = Join(player, cmd.bTableType);
        if (!hasJoined)
            player.Send(CMD_LC_JoinTable, new LC_Cmd_JoinTableResult { bTableTypeID = cmd.bTableType });
    }

    private void OnChangeCannon(FishTable table, Sitter sitter, NetCmdChangeLauncherType cmd)
    {
        table.ChangeCannon(sitter, cmd.LauncherType);
        HabitsOf(sitter).ChooseCannon(sitter.Cannon);
    }

    /// <summary>Raises or lowers the rate by one.</summary>
    private void OnStepRate(FishTable table, Sitter sitter, NetCmdClientChangeRate cmd)
    {
        var change = cmd.UpRoDownRate ? 1 : -1;
        ChangeRate(table, sitter, sitter.Rate + change);
    }

    private void OnStepped()
    {
        for (var i = 0; i < Switches.Speed && m_Tables.Count > 0; i++)
            Step(seconds: Hall.StepTime / 1000f);
    }

    private void On<T>(NetCmdType id, Action<FishTable, Sitter, T> handle)
        where T : NetCmdBase
    {
        OnPlayer<T>(id, HandleAtTable);

        void HandleAtTable(Player player, T cmd)
        {
            if (m_Seated.TryGetValue(player.ID, out var seat))
                handle(seat.Table, seat.Sitter, cmd);
        }
    }

    private void ChangeRate(FishTable table, Sitter sitter, int rate)
    {
        table.ChangeRate(sitter, rate);
        var habits = HabitsOf(sitter);
        habits.Rates[table.Room.TableTypeID] = sitter.Rate;
        if (sitter.Contest is { } purse)
            habits.ContestRates[purse.bMonthID] = sitter.Rate;
    }

    private Habits HabitsOf(Sitter player) => Hall.Accounts.Find(player.Role.dwUserID)!.State<Habits>();

    /// <summary>The player who plays with his own gold on a seat; null for bots and in contests.</summary>
    private Player? PlayerWithOwnGold(Sitter sitter) =>
        sitter is { Bot: null, Contest: null } ? Hall.Accounts.Find(sitter.Role.dwUserID) : null;

    /// <summary>
    /// Sends a player his record and everything about his table. The record must come first: until then the client
    /// ignores all commands about the table.
    /// </summary>
    private void UpdateClient(Player player)
    {
        player.Send(
            CMD_LC_ResetRoleInfo,
            new LC_Cmd_ResetRoleInfo { OperateIP = Hall.Loopback, RoleInfo = player.Role }
        );
        if (!m_Seated.TryGetValue(player.ID, out var seat))
            return;
        seat.Table.Show(seat.Sitter, isNew: false);
        Seated?.Invoke(player);
    }

    private void Send(uint userID, NetCmdType id, NetCmdBase cmd) => Hall.Entrance.SessionOf(userID)?.Send(id, cmd);

    private void Step(float seconds)
    {
        foreach (var table in m_Tables)
            table.Step(seconds);
        m_Tables.RemoveAll(static table => table.DesertedSeconds > KeptSeconds);
        foreach (var (userID, (_, sitter)) in m_Seated)
        {
            var isConnected = Hall.Entrance.SessionOf(userID) is not null;
            sitter.AwaySeconds = isConnected ? 0 : sitter.AwaySeconds + seconds;
            // Removes the player from m_Seated: a dictionary allows that while it is being read.
            if (sitter.AwaySeconds > KeptSeconds)
                Leave(userID);
        }
    }
}
