/*
 * Plays one guest at a fish table in the same process and keeps a second set of books beside the
 * hall's. The table hands its commands to Hear, which stores them and updates the seats, shots and
 * fish kept here. Shots are charged and catches credited through Pay, so a test can compare Seats
 * and Exp with what the table's sitters really have. The books depend on the order of commands: a
 * fish must be launched before it is caught, and a seat taken before it pays.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.Client.Tests;

/// <summary>
/// A simulated player at a fish table. It calculates everybody's gold from the commands that it receives.
/// </summary>
internal sealed class TableGuest
{
    public const uint UserID = 100_001;

    /// <summary>
    /// Read once, on first use, and shared by all guests, since Lazy lets only one thread create
    /// the value.
    /// </summary>
    private static readonly Lazy<TableRules> m_Rules = new(() =>
        new(GameTables.ReadConfig(TestClient.Assets), TestClient.Assets, static _ => { })
    );

    private readonly SceneFishMgr m_Fish;
    /// <summary>
    /// Cannon and rate of each shot when it was fired, by bullet ID. Entries are never removed; a
    /// shot that reuses an ID overwrites the old one.
    /// </summary>
    private readonly Dictionary<ushort, (byte Cannon, byte Rate)> m_Shots = [];

    public TableGuest(
        int seed,
        uint gold = 20_000,
        uint cannons = 0b111110,
        byte room = 0,
        TableSwitches? switches = null
    )
    {
        // Must exist before the table can send fish. It has its own random numbers, so it takes
        // none from the table's seeded sequence.
        m_Fish = new(new(Rules.Paths, Rules.Fish, new Random(1), Log.Add));
        // The receiver's ID is ignored, because only this guest listens.
        Action<uint, NetCmdType, NetCmdBase> send = (_, id, cmd) => Hear(id, cmd);
        Table = new(Rules, Rules.Room(room)!, new Random(seed), switches ?? new(), Log.Add, send);
        var role = new tagRoleInfo
        {
            dwUserID = UserID,
            NickName = "Guest",
            wLevel = 1,
            dwGlobeNum = gold,
        };
        // Unlocks rates 0 to 15, so that tests can change the rate freely.
        for (uint rate = 0; rate < 16; rate++)
            int256Function.SetBitStates(role.RateValue, rate, true);
        Me = new(Table.SeatForPlayer()!.Value, role, cannons);
        Table.Sit(Me);
        Table.Show(Me, isNew: true);
        // Enters his own starting gold, cannon and rate. Pay fails on a seat that is still null.
        Sit(Me.Join());
    }

    public static TableRules Rules => m_Rules.Value;

    public FishTable Table { get; }

    public Sitter Me { get; }

    public List<NetCmdBase> Heard { get; } = [];

    public List<string> Log { get; } = [];

    /// <summary>
    /// The calculated gold of each seat, and the cannon and rate used there; null if the seat is empty.
    /// </summary>
    public (long Gold, byte Cannon, byte Rate)?[] Seats { get; } = new (long, byte, byte)?[4];

    public uint Exp { get; private set; }

    /// <summary>
    /// Runs 50 steps a second, so 15 seconds are 750 steps. The callback runs before each step and
    /// may act itself and return false. The angle stays within ±30,000 and so fits a short.
    /// </summary>
    public void Play(float seconds, Func<int, bool>? shoots = null)
    {
        for (var step = 0; step < seconds * 50; step++)
        {
            if (shoots?.Invoke(step) == true)
                Table.Gunfire.Fire(Me, (short)(30_000 * Math.Sin(step)), 0);
            Table.Step(0.02f);
        }
    }

    /// <summary>
    /// The cannon is in the lower seven bits: 0x83 gives cannon 3.
    /// </summary>
    private void Sit(NetCmdPlayerJoin who) =>
        Seats[who.Seat] = (who.PlayerInfo.GoldNum, (byte)(who.LauncherType & 0x7F), who.rateIndex);

    private void Hear(NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        Heard.Add(cmd);
        switch (cmd)
        {
            case NetCmdPlayerJoin join:
                Sit(join);
                break;
            case NetCmdPlayerLeave leave:
                Seats[leave.Seat] = null;
                break;
            case NetCmdChangeRate change:
                Seats[change.Seat] = Seats[change.Seat]!.Value with { Rate = change.RateIndex };
                break;
            case LC_Cmd_ChangRoleExp exp:
                Exp = exp.dwExp;
                break;
            case NetCmdFish fish:
                m_Fish.LaunchFish(fish, 0);
                break;
            case NetCmdSyncFish fish:
                m_Fish.LaunchFishByAsycScene(fish, 0);
                break;
            // These bullets are only recorded, not charged, so that later catches find their rate.
            case NetCmdSyncBullet bullets:
                foreach (var bullet in bullets.Bullets!)
                    m_Shots[bullet.BulletID] = (bullet.BulletType, bullet.RateIdx);
                break;
            case NetCmdBullet bullet:
                // The high byte of a bullet ID is the seat: 0x0205 is shot 5 of seat 2. The
                // command's rate isn't used; the price follows the seat's last known rate, so a
                // rate change must be heard before the shot.
                var seat = bullet.BulletID >> 8;
                var rate = Seats[seat]!.Value.Rate;
                m_Shots[bullet.BulletID] = (bullet.LauncherType, rate);
                var cannon = Rules.Launchers.LauncherDataList[bullet.LauncherType];
                Pay(seat, -Rules.Bullets.BulletRate[rate] * cannon.Consume);
                break;
            case NetCmdCatched hit:
                Catch(hit.BulletID, hit.Fishs!);
                break;
            case NetCmdBulletReduction hit:
                Catch(hit.BulletID, hit.FishID!);
                break;
            case NetCmdSkillLighting skill:
                Strike(skill.Seat, SkillType.SKILL_LIGHTING, skill.FishID);
                break;
            case NetCmdSkillFreeze skill:
                // Fish with a DeadTime of 0 are in the list but not caught, so they bring nothing.
                Strike(skill.Seat, SkillType.SKILL_FREEZE, skill.FishID?.Where(static fish => fish.DeadTime != 0));
                break;
            case NetCmdSkillTornado skill:
                Strike(skill.Seat, SkillType.SKILL_TORNADO, skill.fishID);
                break;
            case NetCmdSkillDisaster skill:
                Strike(skill.Seat, SkillType.SKILL_DISASTER, skill.FishID);
                break;
            case NetCmdSkillLaserResponse laser:
                Take(laser.Seat, laser.FishID, Rules.Bullets.BulletRate[Seats[laser.Seat]!.Value.Rate]);
                break;
        }
    }

    private void Catch(ushort bulletID, NetFishCatched[] hits)
    {
        // Only hits with CatchEvent 1 pay, and at the rate of the shot, not of the seat, which may
        // have changed while the bullet flew.
        foreach (var hit in hits.Where(hit => hit.CatchEvent == 1))
        {
            var fish = m_Fish.FindFishByID(hit.FishID)!;
            Take(bulletID >> 8, fish, Rules.Bullets.BulletRate[m_Shots[bulletID].Rate]);
        }
    }

    /// <summary>
    /// A strike pays by the skill's own multiple, whatever the seat's rate. A null list counts as
    /// no catch.
    /// </summary>
    private void Strike(int seat, SkillType skill, IEnumerable<NetFishDeadTime>? caught) =>
        Take(seat, caught, Rules.Skills.SkillDataList[(int)skill].multiple);

    private void Take(int seat, IEnumerable<NetFishDeadTime>? caught, int multiple)
    {
        foreach (var fish in caught ?? [])
            Take(seat, m_Fish.FindFishByID(fish.FishID)!, multiple);
    }

    /// <summary>
    /// A fish of 20 gold at multiple 100 brings 2,000 gold but only 20 experience, and experience
    /// is counted just for the guest himself. The fish is then removed, so a second catch of it
    /// would fail instead of paying twice.
    /// </summary>
    private void Take(int seat, Fish fish, int multiple)
    {
        Pay(seat, fish.Gold * multiple);
        if (seat == Me.Seat)
            Exp += (uint)fish.Gold;
        m_Fish.DestroyFish(fish);
    }

    /// <summary>
    /// The seat holds a nullable tuple, a value, so the changed copy has to be written back. Gold
    /// is a long: a wrong sum can go below zero and show up instead of wrapping around.
    /// </summary>
    private void Pay(int seat, int gold)
    {
        var player = Seats[seat]!.Value;
        Seats[seat] = player with { Gold = player.Gold + gold };
    }
}
