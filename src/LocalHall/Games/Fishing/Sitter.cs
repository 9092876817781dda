using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Somebody at a table: a player, or a bot that keeps him company. His gold is that of his record.</summary>
public sealed class Sitter(byte seat, tagRoleInfo role, uint cannons)
{
    /// <summary>Marks a cannon that its player may use.</summary>
    private const byte IsUsable = 0x80;

    public byte Seat => seat;

    public tagRoleInfo Role => role;

    public Balances Balances { get; init; } = new(role);

    /// <summary>Gold and score of the contest that he plays; null where he shoots with his own gold.</summary>
    public tagRoleMonthInfo? Contest { get; init; }

    /// <summary>What he can shoot with.</summary>
    public uint Gold => Contest?.dwMonthGlobel ?? role.dwGlobeNum;

    /// <summary>Null for a player.</summary>
    public Bot? Bot { get; init; }

    /// <summary>A bit for each kind that he may use, from the second bit on.</summary>
    public uint Cannons { get; set; } = cannons;

    public byte Cannon { get; set; }

    public SitterSkills Skills { get; } = new();

    public byte Rate { get; set; }

    /// <summary>What his shots have charged for the laser.</summary>
    public int Energy { get; set; }

    /// <summary>When his cannon has fired all that he has asked of it, by the table's clock.</summary>
    public double ReadyAt { get; set; }

    /// <summary>His own gold that he has caught here, less what he has shot away.</summary>
    public long Won { get; private set; }

    /// <summary>Seconds that a bot still sits over the cards of his lottery.</summary>
    public int AtCards { get; set; }

    /// <summary>Seconds since his link broke; his seat is kept for a while.</summary>
    public float Away { get; set; }

    /// <summary>The cannon as commands tell it.</summary>
    public byte LauncherType => (byte)(IsUsable | Cannon);

    public bool Owns(byte cannon) => (Cannons >> (cannon + 1) & 1) != 0;

    public bool HasRate(byte rate) => int256Function.GetBitStates(role.RateValue, rate);

    /// <returns>False, and nothing is taken, where he has less.</returns>
    public bool Pay(uint cost)
    {
        if (Contest is not { } contest)
        {
            var isPaid = Balances.Take(cost);
            Won -= isPaid ? cost : 0;
            return isPaid;
        }
        if (contest.dwMonthGlobel < cost)
            return false;
        contest.dwMonthGlobel -= cost;
        return true;
    }

    /// <summary>What he catches in a contest is no gold, but counts.</summary>
    public void Earn(uint gold)
    {
        if (Contest is { } contest)
            contest.dwMonthScore += Math.Min(gold, uint.MaxValue - contest.dwMonthScore);
        else
            Won += Balances.Add(gold);
    }

    public NetCmdPlayerJoin Join() => new()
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

    public tagRemoteRoleInfo Describe() => new()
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
