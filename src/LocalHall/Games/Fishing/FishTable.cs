using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// One table of a fish room: who sits there, what they shoot with, and what each player is told about the others.
/// </summary>
public sealed partial class FishTable
{
    /// <summary>
    /// A player who sits down begins at most with the rate at which his gold is enough for this many shots. With half
    /// as many, some players are broke within ten minutes.
    /// </summary>
    private const int ShotsToBegin = 1000;

    /// <summary>Seconds that the fish have been swimming before the first player comes.</summary>
    private const int SecondsBeforeOpening = 25;

    private readonly TableRules m_Rules;
    private readonly TableSwitches m_Switches;
    private readonly Random m_Chance;
    private readonly Action<uint, NetCmdType, NetCmdBase> m_Send;
    private readonly Sitter?[] m_Seats = new Sitter?[ConstValue.PLAYER_MAX_NUM];
    private readonly TableBots m_Bots;
    private bool m_HasNewLevel;

    /// <param name="send">Sends a command to the player with the given user ID.</param>
    public FishTable(
        TableRules rules,
        TableInfo room,
        Random chance,
        TableSwitches switches,
        Action<string> log,
        Action<uint, NetCmdType, NetCmdBase> send,
        bool isEnglish = false,
        TableContest? contest = null
    )
    {
        m_Rules = rules;
        Room = room;
        m_Switches = switches;
        m_Chance = chance;
        m_Send = send;
        Contest = contest;
        Sea = new(rules, room, chance, log, Tell);
        Gunfire = new(rules, Sea.Fish, chance, switches, Tell);
        Gunfire.Caught += OnCaught;
        Gunfire.Netted += (sitter, _, _) => OnNetted(sitter);
        Cargo = new(Sea, room, chance, switches, Tell);
        m_Bots = new(this, rules, chance, switches, isEnglish);
        Gunfire.Caught += (shot, fish) => m_Bots.Cheer(shot.Shooter, fish);
        Skills = new(this, rules, chance, Tell);
        const int stepsPerSecond = 10;
        for (var i = 0; i < SecondsBeforeOpening * stepsPerSecond; i++)
            Sea.Step(1f / stepsPerSecond);
        m_Bots.Begin();
    }

    public TableInfo Room { get; }

    /// <summary>The contest that is played at this table; null for none.</summary>
    public TableContest? Contest { get; }

    public Sea Sea { get; }

    internal Cargo Cargo { get; }

    public Gunfire Gunfire { get; }

    public Skills Skills { get; }

    public IEnumerable<Sitter> Sitters => m_Seats.OfType<Sitter>();

    public IEnumerable<Sitter> Players => Sitters.Where(sitter => sitter.Bot is null);

    /// <summary>Seconds since the last player left; 0 while one is here.</summary>
    public float DesertedSeconds { get; private set; }

    /// <summary>
    /// The seat for a new player; null if players have them all. Seats at the bottom come first, since from there crabs
    /// are seen to walk on the ground, and free seats before those of bots.
    /// </summary>
    public byte? SeatForPlayer()
    {
        var all = Enumerable.Range(0, m_Seats.Length);
        int[] open = [.. all.Where(seat => m_Seats[seat] is null or { Bot: not null })];
        if (m_Switches.Seat is { } seatForTest)
            return open.Contains(seatForTest) ? seatForTest : null;
        if (open.Length == 0)
            return null;

        return (byte)open.MinBy(DrawOrder);

        // False comes before true, so the bottom comes first, then free seats. The random number decides between seats
        // that are equally good.
        (bool IsAtTop, bool HasBot, int Luck) DrawOrder(int seat)
        {
            var isAtTop = seat > 1;
            var hasBot = m_Seats[seat] is not null;
            return (isAtTop, hasBot, m_Chance.Next());
        }
    }

    /// <summary>Draws one of the free seats; null if there is none.</summary>
    public byte? FreeSeat()
    {
        int[] seats = [.. Enumerable.Range(0, m_Seats.Length).Where(seat => m_Seats[seat] is null)];
        if (seats.Length == 0)
            return null;
        return (byte)seats[m_Chance.Next(seats.Length)];
    }

    /// <summary>
    /// Whether a player has too little gold for a shot with the first cannon at the room's highest rate, and none of
    /// his shots is still in flight. Never true in a contest.
    /// </summary>
    public bool IsBroke(Sitter sitter) =>
        sitter.Contest is null
        && sitter.Gold < m_Rules.CostOf(cannon: 0, Room.MaxRate)
        && Gunfire.Shots.All(shot => shot.Shooter != sitter);

    public void Step(float seconds)
    {
        Sea.Step(seconds);
        m_Bots.Step(seconds);
        Gunfire.Step(seconds);
        Skills.Step(seconds);
        DesertedSeconds = Players.Any() ? 0 : DesertedSeconds + seconds;
    }

    /// <summary>Seats a player or bot, and tells the players at the table. A bot that has the seat leaves.</summary>
    /// <param name="highestRate">The highest rate that he may begin with; if his gold is short, he gets a lower
    /// one.</param>
    /// <param name="isReturning">Whether a player returns to a contest. His rate then isn't lowered, however little
    /// gold he has.</param>
    public void Sit(Sitter sitter, byte highestRate = byte.MaxValue, bool isReturning = false)
    {
        if (m_Seats[sitter.Seat] is { } bot)
            Leave(bot);
        sitter.Rate = FirstRateOf(sitter, highestRate, isReturning);
        Tell(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo { UserInfo = sitter.Describe() });
        Tell(CMD_PLAYER_JOIN, sitter.Join());
        if (sitter.Contest is { } contest)
            Tell(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess { MonthInfo = contest });
        m_Seats[sitter.Seat] = sitter;
    }

    private byte FirstRateOf(Sitter sitter, byte highestRate, bool isReturning)
    {
        for (var rate = Math.Min(highestRate, Room.MaxRate); rate > Room.MinRate; rate--)
        {
            var goldToBegin = (uint)m_Rules.CostOf(cannon: 0, rate) * ShotsToBegin;
            var hasEnoughGold = isReturning || sitter.Gold >= goldToBegin;
            if (hasEnoughGold && sitter.HasRate(rate))
                return rate;
        }
        return Room.MinRate;
    }

    public void Leave(Sitter sitter)
    {
        m_Seats[sitter.Seat] = null;
        Gunfire.ForgetShots(sitter);
        Tell(CMD_LC_UserLeave, new LC_Cmd_OtherUserLeave { dwUserID = sitter.Role.dwUserID });
        Tell(CMD_PLAYER_LEAVE, new NetCmdPlayerLeave { Seat = sitter.Seat });
    }

    /// <summary>Sends a player everything about the table: the others, the fish and the shots in flight.</summary>
    /// <param name="isNew">True if he has just come; false if his client is being updated.</param>
    public void Show(Sitter to, bool isNew)
    {
        TellContest(to);
        foreach (var other in Sitters.Where(other => other != to))
        {
            if (isNew)
                Send(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo { UserInfo = other.Describe() });
            else
                Send(CMD_LC_ResetOtherUserInfo, new LC_Cmd_ResetOtherUserInfo { UserInfo = other.Describe() });
            Send(CMD_PLAYER_JOIN, other.Join());
            TellContest(other);
        }
        foreach (var fish in Sea.Fish.DescribeFish())
            Send(CMD_SYNC_FISH, fish);
        SyncBulletData[] bullets = [.. Gunfire.Shots.Select(static shot => shot.Describe())];
        if (bullets.Length > 0)
            Send(CMD_SYNC_BULLET, new NetCmdSyncBullet { Bullets = bullets });

        void TellContest(Sitter sitter)
        {
            if (sitter.Contest is not { } contest)
                return;
            if (isNew)
                Send(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess { MonthInfo = contest });
            else
                Send(CMD_LC_ResetRoleMonthInfo, new LC_Cmd_ResetRoleMonthInfo { MonthInfo = contest });
        }

        void Send(NetCmdType id, NetCmdBase cmd) => m_Send(to.Role.dwUserID, id, cmd);
    }

    /// <summary>Shows the other players at the table how somebody's gold has changed.</summary>
    public void ShowGold(Sitter sitter, int change)
    {
        foreach (var other in Players.Where(player => player != sitter))
        {
            var cmd = new LC_Cmd_TableChangeRoleGlobe { dwDestUserID = sitter.Role.dwUserID, dwGlobelSum = change };
            m_Send(other.Role.dwUserID, CMD_LC_TableChangeRoleGlobe, cmd);
        }
    }

    /// <summary>Throws one of the gifts that players can throw at each other.</summary>
    public void ThrowGift(Sitter from, Sitter to, byte gift) =>
        Tell(
            CMD_LC_TableRoleCharmInfo,
            new LC_Cmd_TableRoleCharmInfo
            {
                SrcUserID = from.Role.dwUserID,
                DestUserID = to.Role.dwUserID,
                CharmIndex = gift,
                ItemSum = 1,
            }
        );

    public void ChangeCannon(Sitter sitter, byte cannon)
    {
        if (cannon >= m_Rules.Launchers.LauncherDataList.Length || !sitter.Owns(cannon))
            return;
        sitter.Cannon = cannon;
        Tell(CMD_CHANGE_LAUNCHER, new NetCmdChangeLauncher { Seat = sitter.Seat, LauncherType = sitter.LauncherType });
    }

    /// <summary>
    /// Changes the rate, if that is allowed. Everybody is sent the current rate in any case, so that a client that
    /// asked for too much is corrected.
    /// </summary>
    public void ChangeRate(Sitter sitter, int rate)
    {
        if (rate >= Room.MinRate && rate <= Room.MaxRate && sitter.HasRate((byte)rate))
            sitter.Rate = (byte)rate;
        Tell(
            CMD_CHANGE_RATE,
            new NetCmdChangeRate
            {
                Seat = sitter.Seat,
                RateIndex = sitter.Rate,
                IsCanUseRate = true,
            }
        );
    }

    /// <summary>Sends a command to all players at the table.</summary>
    public void Tell(NetCmdType id, NetCmdBase cmd)
    {
        foreach (var sitter in m_Seats)
            if (sitter is { Bot: null })
                m_Send(sitter.Role.dwUserID, id, cmd);
    }
}
