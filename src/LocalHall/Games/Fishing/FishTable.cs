using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// One table of a fish room: who sits there, what they shoot with, and what each player is told about the others.
/// </summary>
public sealed class FishTable
{
    /// <summary>
    /// A player who sits down begins at most with the rate at which his gold is enough for this many shots. With half
    /// as many, some players are broke within ten minutes.
    /// </summary>
    private const int FirstShots = 1000;

    /// <summary>Seconds that the fish have been swimming before the first player comes.</summary>
    private const int Before = 25;

    private readonly TableRules m_Rules;
    private readonly TableSwitches m_Switches;
    private readonly Random m_Chance;
    private readonly Action<uint, NetCmdType, NetCmdBase> m_Send;
    private readonly Sitter?[] m_Seats = new Sitter?[ConstValue.PLAYER_MAX_NUM];
    private readonly TableBots m_Bots;
    private bool m_HasRisen;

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
        Gunfire.Caught += (shot, fish) =>
        {
            // A catch in a contest only counts for the score: it brings no experience, lottery points or red packets.
            if (shot.Shooter.Contest is not null)
                return;
            Learn(shot.Shooter, fish.Gold);
            var role = shot.Shooter.Role;
            rules.Lottery.Count(
                fish.FishType,
                shot.Multiple ?? rules.Bullets.BulletRate[shot.Bullet.RateIndex],
                ref role.LotteryScore,
                ref role.LotteryFishSum
            );
            OpenPacket(shot.Shooter, rules.MedalsOf(fish.FishType, shot.Bullet.RateIndex));
        };
        Gunfire.Netted += (by, _, _) =>
        {
            // After a new level, sends the experience that is left, but only once the whole catch has been counted:
            // clients add up a whole catch at once.
            if (m_HasRisen)
                m_Send(by.Role.dwUserID, CMD_LC_ChangeRoleExp, new LC_Cmd_ChangRoleExp { dwExp = by.Role.dwExp });
            m_HasRisen = false;
        };
        Cargo = new(Sea, room, chance, switches, Tell);
        m_Bots = new(this, rules, chance, switches, isEnglish);
        Gunfire.Caught += (shot, fish) => m_Bots.Cheer(shot.Shooter, fish);
        Skills = new(this, rules, chance, Tell);
        for (var i = 0; i < Before * 10; i++)
            Sea.Step(0.1f);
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
    public float Deserted { get; private set; }

    /// <summary>
    /// The seat for a new player; null if players have them all. Seats at the bottom come first, since from there crabs
    /// are seen to walk on the ground, and free seats before those of bots.
    /// </summary>
    public byte? SeatForPlayer()
    {
        var open = Enumerable.Range(0, m_Seats.Length).Where(seat => m_Seats[seat] is not { Bot: null });
        if (m_Switches.Seat is { } wished)
            return open.Contains(wished) ? wished : null;
        return open.Select(static seat => (byte?)seat)
            .MinBy(seat => (seat > 1, m_Seats[seat!.Value] is not null, m_Chance.Next()));
    }

    public byte? FreeSeat()
    {
        var seats = Enumerable.Range(0, m_Seats.Length).Where(seat => m_Seats[seat] is null).ToArray();
        return seats.Length == 0 ? null : (byte)seats[m_Chance.Next(seats.Length)];
    }

    /// <summary>
    /// Whether a player has too little gold for a shot with the first cannon at the room's highest rate, and none of
    /// his shots is still in flight. Never true in a contest.
    /// </summary>
    public bool IsBroke(Sitter sitter) =>
        sitter.Contest is null
        && sitter.Gold < m_Rules.CostOf(0, Room.MaxRate)
        && Gunfire.Shots.All(shot => shot.Shooter != sitter);

    public void Step(float seconds)
    {
        Sea.Step(seconds);
        m_Bots.Step(seconds);
        Gunfire.Step(seconds);
        Skills.Step(seconds);
        Deserted = Players.Any() ? 0 : Deserted + seconds;
    }

    /// <summary>Seats a player or bot, and tells the players at the table. A bot that has the seat leaves.</summary>
    /// <param name="wished">The highest rate that he may begin with; if his gold is short, he gets a lower one.</param>
    /// <param name="isBack">Whether a player returns to a contest. His rate then isn't lowered, however little gold he
    /// has.</param>
    public void Sit(Sitter sitter, byte wished = byte.MaxValue, bool isBack = false)
    {
        if (m_Seats[sitter.Seat] is { } bot)
            Leave(bot);
        sitter.Rate = Enumerable
            .Range(Room.MinRate, Room.MaxRate - Room.MinRate + 1)
            .Select(rate => (byte)rate)
            .LastOrDefault(
                rate =>
                    rate <= wished
                    && sitter.HasRate(rate)
                    && (isBack || sitter.Gold >= (uint)m_Rules.CostOf(0, rate) * FirstShots),
                Room.MinRate
            );
        Tell(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo { UserInfo = sitter.Describe() });
        Tell(CMD_PLAYER_JOIN, sitter.Join());
        if (sitter.Contest is { } contest)
            Tell(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess { MonthInfo = contest });
        m_Seats[sitter.Seat] = sitter;
    }

    public void Leave(Sitter sitter)
    {
        m_Seats[sitter.Seat] = null;
        Gunfire.Forget(sitter);
        Tell(CMD_LC_UserLeave, new LC_Cmd_OtherUserLeave { dwUserID = sitter.Role.dwUserID });
        Tell(CMD_PLAYER_LEAVE, new NetCmdPlayerLeave { Seat = sitter.Seat });
    }

    /// <summary>Sends a player everything about the table: the others, the fish and the shots in flight.</summary>
    /// <param name="isNew">True if he has just come; false if his client is being updated.</param>
    public void Show(Sitter to, bool isNew)
    {
        var userID = to.Role.dwUserID;
        TellContest(to);
        foreach (var other in Sitters.Where(other => other != to))
        {
            if (isNew)
                m_Send(userID, CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo { UserInfo = other.Describe() });
            else
                m_Send(
                    userID,
                    CMD_LC_ResetOtherUserInfo,
                    new LC_Cmd_ResetOtherUserInfo { UserInfo = other.Describe() }
                );
            m_Send(userID, CMD_PLAYER_JOIN, other.Join());
            TellContest(other);
        }
        foreach (var fish in Sea.Fish.DescribeFish())
            m_Send(userID, CMD_SYNC_FISH, fish);
        if (Gunfire.Shots.Count > 0)
            m_Send(
                userID,
                CMD_SYNC_BULLET,
                new NetCmdSyncBullet { Bullets = [.. Gunfire.Shots.Select(shot => shot.Describe())] }
            );

        void TellContest(Sitter of)
        {
            if (of.Contest is not { } contest)
                return;
            if (isNew)
                m_Send(userID, CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess { MonthInfo = contest });
            else
                m_Send(userID, CMD_LC_ResetRoleMonthInfo, new LC_Cmd_ResetRoleMonthInfo { MonthInfo = contest });
        }
    }

    /// <summary>Shows the other players at the table how somebody's gold has changed.</summary>
    public void ShowGold(Sitter of, int change)
    {
        foreach (var other in Players.Where(player => player != of))
            m_Send(
                other.Role.dwUserID,
                CMD_LC_TableChangeRoleGlobe,
                new LC_Cmd_TableChangeRoleGlobe { dwDestUserID = of.Role.dwUserID, dwGlobelSum = change }
            );
    }

    /// <summary>Throws one of the gifts that players can throw at each other.</summary>
    public void Throw(Sitter from, Sitter to, byte gift) =>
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

    public void ChangeCannon(Sitter by, byte cannon)
    {
        if (cannon >= m_Rules.Launchers.LauncherDataList.Length || !by.Owns(cannon))
            return;
        by.Cannon = cannon;
        Tell(CMD_CHANGE_LAUNCHER, new NetCmdChangeLauncher { Seat = by.Seat, LauncherType = by.LauncherType });
    }

    /// <summary>
    /// Changes the rate, if that is allowed. Everybody is sent the current rate in any case, so that a client that
    /// asked for too much is corrected.
    /// </summary>
    public void ChangeRate(Sitter by, int rate)
    {
        if (rate >= Room.MinRate && rate <= Room.MaxRate && by.HasRate((byte)rate))
            by.Rate = (byte)rate;
        Tell(
            CMD_CHANGE_RATE,
            new NetCmdChangeRate
            {
                Seat = by.Seat,
                RateIndex = by.Rate,
                IsCanUseRate = true,
            }
        );
    }

    /// <summary>
    /// Adds experience for a caught fish, as much as the fish is worth. Clients add it up by themselves, but wait for
    /// the hall to announce a new level.
    /// </summary>
    private void Learn(Sitter by, int worth)
    {
        var role = by.Role;
        var levels = m_Rules.Levels.Exp;
        role.dwExp += (uint)worth;
        if (
            role.wLevel + 1 >= levels.Length
            || levels[role.wLevel + 1] - levels[role.wLevel] is var needed && role.dwExp < needed
        )
            return;
        role.dwExp -= needed;
        role.wLevel++;
        if (by.Bot is null)
        {
            m_HasRisen = true;
            m_Send(role.dwUserID, CMD_LC_ChangeRoleLevel, new LC_Cmd_ChangeRoleLevel { wLevel = role.wLevel });
        }
        Tell(
            CMD_LC_TableChangeRoleLevel,
            new LC_Cmd_TableChangeRoleLevel { dwDestUserID = role.dwUserID, wLevel = role.wLevel }
        );
    }

    private void OpenPacket(Sitter by, uint medals)
    {
        if (medals == 0 || by.Bot is not null)
            return;
        by.Balances.Add(medals, EItemType.IT_Medal);
        by.Balances.Tell(EItemType.IT_Medal, medals, (id, cmd) => m_Send(by.Role.dwUserID, id, cmd));
    }

    /// <summary>Sends a command to all players at the table.</summary>
    public void Tell(NetCmdType id, NetCmdBase cmd)
    {
        foreach (var sitter in m_Seats)
            if (sitter is { Bot: null })
                m_Send(sitter.Role.dwUserID, id, cmd);
    }
}
