using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// A player at a fish table, or a bot that keeps him company. Changes of his gold go into his record.
/// </summary>
public sealed class Sitter(byte seat, tagRoleInfo role, uint cannons)
{
    /// <summary>The bit that marks a cannon as usable by its player.</summary>
    private const byte IsUsable = 0x80;

    public byte Seat => seat;

    public tagRoleInfo Role => role;

    public Balances Balances { get; init; } = new(role);

    /// <summary>Gold and score in the contest that is played; null for somebody who shoots with his own gold.</summary>
    public tagRoleMonthInfo? Contest { get; init; }

    /// <summary>The gold that can be shot with: that of the contest, if there is one.</summary>
    public uint Gold => Contest?.dwMonthGlobel ?? role.dwGlobeNum;

    /// <summary>Null for a player.</summary>
    public Bot? Bot { get; init; }

    /// <summary>The cannons that may be used: a bit for each kind, from the second bit on.</summary>
    public uint Cannons { get; set; } = cannons;

    public byte Cannon { get; set; }

    public SitterSkills Skills { get; } = new();

    public byte Rate { get; set; }

    /// <summary>Energy for the laser, which each shot adds to.</summary>
    public int Energy { get; set; }

    /// <summary>When the cannon will have finished all shots fired so far, in seconds of the table's clock.</summary>
    public double ReadyAt { get; set; }

    /// <summary>Own gold won at this table, less the cost of the shots. Contests don't count.</summary>
    public long GoldWon { get; private set; }

    /// <summary>Seconds for which a bot still looks at its lottery cards; 0 if it isn't drawing.</summary>
    public int CardSeconds { get; set; }

    /// <summary>
    /// Seconds since the player's connection broke; 0 while he is connected. His seat is kept for a while.
    /// </summary>
    public float AwaySeconds { get; set; }

    /// <summary>The cannon as commands contain it, marked as usable.</summary>
    public byte LauncherType => (byte)(IsUsable | Cannon);

    /// <summary>The bit that stands for a kind of cannon in <see cref="Cannons"/>.</summary>
    internal static uint BitOf(int cannon) => 2u << cannon;

    public bool Owns(byte cannon) => (Cannons & BitOf(cannon)) != 0;

    public bool HasRate(byte rate) => int256Function.GetBitStates(role.RateValue, rate);

    /// <returns>False, and nothing is taken, if there is too little gold.</returns>
    public bool Pay(uint cost)
    {
        if (Contest is not { } contest)
        {
            var isPaid = Balances.Take(cost);
            if (isPaid)
                GoldWon -= cost;
            return isPaid;
        }
        if (contest.dwMonthGlobel < cost)
            return false;
        contest.dwMonthGlobel -= cost;
        return true;
    }

    /// <summary>Adds the gold of a catch. In a contest it is added to the score instead.</summary>
    public void Earn(uint gold)
    {
        if (Contest is { } contest)
            contest.dwMonthScore += Math.Min(gold, uint.MaxValue - contest.dwMonthScore);
        else
            GoldWon += Balances.Add(gold);
    }

    /// <summary>Creates the command that seats the player or bot on the clients of the others.</summary>
    public NetCmdPlayerJoin Join() =>
        new()
        {
            Seat = seat,
            LauncherType = LauncherType,
            rateIndex = Rate,
            PlayerInfo = new()
            {
                ID = role.dwUserID,
                Lvl = (byte)Math.Min(role.wLevel, byte.MaxValue),
                ImgCrc = role.dwFaceID,
                Sex = role.bGender,
                GoldNum = (int)Math.Min(role.dwGlobeNum, int.MaxValue),
                Name = role.NickName,
                byVipLevel = role.VipLevel,
                dwCurrencyNum = role.dwCurrencyNum,
            },
        };

    public tagRemoteRoleInfo Describe() =>
        new()
        {
            SeatID = seat,
            dwUserID = role.dwUserID,
            NickName = role.NickName,
            wLevel = role.wLevel,
            dwFaceID = role.dwFaceID,
            bGender = role.bGender,
            dwGlobeNum = role.dwGlobeNum,
            CharmArray = role.CharmArray,
            dwAchievementPoint = role.dwAchievementPoint,
            TitleID = role.TitleID,
            IPAddress = role.IsShowIPAddress ? role.IPAddress : "",
            VipLevel = role.VipLevel,
            IsInMonthCard = role.MonthCardID != 0,
            GameID = role.GameID,
        };
}
