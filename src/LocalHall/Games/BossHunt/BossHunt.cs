using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.BossHunt;

/// <summary>
/// The boss hunt, which starts again every half hour. Players earn harpoons with all gold that they spend, and throw
/// them once the boss has appeared.
/// </summary>
internal sealed class BossHunt : Feature
{
    /// <summary>Seconds from the start of one hunt to the next, and from the start until the boss appears.</summary>
    public const int HuntSeconds = 1800;
    public const int SecondsToBoss = 300;

    /// <summary>How much gold a player has to spend for each harpoon.</summary>
    public const int GoldPerHarpoon = 100_000;

    private const int FreeHarpoons = 3;

    /// <summary>What a harpoon can win, and how often in 10,000 throws. The average is about 1,000 gold.</summary>
    private static readonly (uint Gold, uint Chances)[] m_Prizes =
    [(100, 5_979), (500, 2_500), (2_000, 1_000), (4_500, 500), (60_000, 15), (500_000, 6)];

    public BossHunt(Hall hall)
        : base(hall)
    {
        hall.Spent += (player, gold) => RecordOf(player).Spent += gold;
        OnPlayer<CL_Pkt_LoadHuntingData>(CMD_CL_LoadHuntingData, (player, _) =>
            player.Send(CMD_LC_LoadHuntingData, Describe(player))
        );
        OnPlayer<CL_Pkt_UseHuntingBullet>(CMD_CL_UseHuntingBullet, OnThrow);
    }

    private long Begin => Hall.Now / HuntSeconds * HuntSeconds;

    private bool IsOpen => Hall.Now >= Begin + SecondsToBoss || Hall.Rooms.Switches.IsLucky;

    /// <summary>The gold that a player has won from the boss today.</summary>
    public static long WonToday(Player player) => player.Today<HuntPrizes>().Gold;

    /// <summary>
    /// A player's record of the current hunt. There is one for each hunt, even if the machine's clock is changed. Older
    /// versions stored only the last one, which may still be running.
    /// </summary>
    private HuntRecord RecordOf(Player player)
    {
        var last = player.State<HuntRecord>();
        if (last.Hunt == Begin)
            return last;
        // Daily keeps a record for each day; here each hunt counts as a day.
        var hunt = (int)(Begin / HuntSeconds);
        return player.State<Daily<HuntRecord>>().On(hunt);
    }

    private static int EarnedHarpoons(HuntRecord record) =>
        (int)Math.Min(int.MaxValue, FreeHarpoons + (record.Spent / GoldPerHarpoon));

    private LC_Pkt_LoadHuntingData Describe(Player player)
    {
        var record = RecordOf(player);
        var bossTime = Begin + SecondsToBoss;
        // While a test makes players lucky, the boss appears before its time. The client is then told that it has been
        // there for a second.
        if (IsOpen)
            bossTime = Math.Min(bossTime, Hall.Now - 1);
        return new()
        {
            dwUserID = player.ID,
            tmConsumeBeginTime = Begin,
            tmConsumeEndTime = Begin + HuntSeconds - 1,
            tmHuntingBeginTime = bossTime,
            tmHuntingEndTime = Begin + HuntSeconds - 1,
            nMaxBulletNum = EarnedHarpoons(record),
            nBulletNum = EarnedHarpoons(record) - record.Thrown,
            nConsumeReward = record.Spent,
        };
    }

    private void OnThrow(Player player, CL_Pkt_UseHuntingBullet cmd)
    {
        var record = RecordOf(player);
        var hasHarpoon = record.Thrown < EarnedHarpoons(record);
        if (!IsOpen || !hasHarpoon)
        {
            const uint refused = 1;
            player.Send(
                CMD_LC_UseHuntingBullet,
                new LC_Pkt_UseHuntingBullet { dwUserID = player.ID, dwResult = refused }
            );
            return;
        }
        record.Thrown++;
        var gold = DrawPrize();
        player.Today<HuntPrizes>().Gold += gold;
        player.Give(Goods.Gold, gold);
        player.Send(
            CMD_LC_UseHuntingBullet,
            new LC_Pkt_UseHuntingBullet { dwUserID = player.ID, nHuntingReward = gold }
        );
    }

    private uint DrawPrize()
    {
        if (Hall.Rooms.Switches.IsLucky)
            return m_Prizes[^1].Gold;
        var index = Odds.Draw(m_Prizes.Select(static prize => prize.Chances), Hall.Chance);
        return m_Prizes[index].Gold;
    }
}
