/*
 * Sends a seated player the messages of shots, catches and skills, lets time pass, and compares
 * his gold with what the fish were worth. The constructor launches a school and keeps the fish
 * that are already on their way in m_School. Fire creates a bullet, and Tell reports under the
 * same ID that it hit the first two of them. The gold may arrive only seconds after the report,
 * and the tests disturb that time with waves, repeated reports, a new sum from the server or a
 * departure.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>A catch, from the server's report until the player has its gold.</summary>
public sealed class CatchTests : IDisposable
{
    private const byte Shot = 7;
    /// <summary>
    /// A launcher type whose bullet flies on after a catch.
    /// </summary>
    private const byte Piercing = 4;

    private readonly SeatedPlayer m_Guest = new();
    private readonly Fish[] m_School;

    public CatchTests()
    {
        // The fish were launched five seconds ago, so some of the school are in the middle of the screen.
        m_Guest.Receive(
            CMD_FISH,
            new NetCmdFish { PathID = PathManager.Instance.File.Groups[0].PathList[0], StartID = 1 },
            5000
        );
        m_Guest.Step(0.1f);
        // Leaves out the fish whose time on the path has not begun.
        m_School = [.. m_Guest.Scene.FishMgr.FishList.Where(fish => fish.Time > 0)];
        Assert.True(m_School.Length > 2);
    }

    public void Dispose() => m_Guest.Dispose();

    /// <summary>
    /// The client lets the player shoot only while it shows enough gold. If that differs from the server's amount, he
    /// can't shoot, or shoots for nothing.
    /// </summary>
    [Theory]
    [InlineData("on time", 0)]
    [InlineData("just on time", 2990)]
    [InlineData("too late for a show", 3000)]
    [InlineData("told twice", 0)]
    [InlineData("slowed down by a laser", 0)]
    [InlineData("hurt by another shot", 0)]
    [InlineData("carried off by a wave", 0)]
    [InlineData("cleared away", 0)]
    [InlineData("gone before the word came", 0)]
    [InlineData("gone, and told twice", 0)]
    [InlineData("a wave had them before the word came", 0)]
    [InlineData("the server tells the sum while coins fly", 0)]
    [InlineData("the player leaves at once", 0)]
    [InlineData("the player leaves while coins fly", 0)]
    public void However_a_catch_goes_the_player_gets_its_gold_once(string how, uint ageMs)
    {
        Fire();
        // Read after the shot, so that its price stays out of the comparison.
        var before = m_Guest.Me.GetGlobel();
        var worth = m_School[0].Gold + m_School[1].Gold;
        // In these cases the report names fish that no longer exist, and the gold must come all
        // the same.
        if (how.StartsWith("gone", StringComparison.Ordinal))
            m_Guest.Scene.FishMgr.ClearAllFish();
        else if (how == "a wave had them before the word came")
            m_Guest.Receive(CMD_CLEAR_SCENE, new NetCmdClearScene());

        Catch(CMD_CATCHED, ageMs);
        switch (how)
        {
            case "told twice" or "gone, and told twice":
                // One repeat comes at once and one after 1.5 seconds, and neither may pay again.
                Catch(CMD_CATCHED);
                m_Guest.Step(1.5f);
                Catch(CMD_CATCHED);
                break;
            case "slowed down by a laser":
                m_Guest.Receive(
                    CMD_REDUCTION,
                    new NetCmdReduction { FishID = [m_School[0].FishID, m_School[1].FishID] }
                );
                break;
            case "hurt by another shot":
                Fire(8);
                // The second shot may change the gold too, so the base is read anew. This works
                // only because the coins of the first catch are not in yet.
                before = m_Guest.Me.GetGlobel();
                Tell(CMD_CATCHED, 8, FishCatchEventType.CATCH_EVENT_ATTACK);
                break;
            case "carried off by a wave":
                m_Guest.Receive(CMD_CLEAR_SCENE, new NetCmdClearScene());
                break;
            case "cleared away":
                m_Guest.Receive(CMD_CLEAR_SCENE, new NetCmdClearScene { ClearType = 2 });
                break;
            case "the server tells the sum while coins fly":
                m_Guest.Step(1);
                // This sum contains the catch already, so the coins still in flight must not be
                // added to it.
                m_Guest.Receive(CMD_LC_ResetRoleGlobel, new LC_Cmd_ResetRoleGlobel
                {
                    TotalGlobelSum = before + (uint)(worth * BulletSetting.Instance.BulletRate[0]),
                });
                break;
            case "the player leaves while coins fly":
                m_Guest.Step(1);
                break;
        }
        // One of the two cases gets here without a step since the catch, the other one second
        // later.
        if (how.StartsWith("the player leaves", StringComparison.Ordinal))
            m_Guest.Scene.BackToHall(null);
        m_Guest.Step(2.5f);

        // Both fish count at the first rate: worth 2 and 10 at a rate of 5, they would bring 60.
        Assert.Equal(before + worth * BulletSetting.Instance.BulletRate[0], m_Guest.Me.GetGlobel());
    }

    [Theory]
    [InlineData(CMD_SKILL_TORNADO_RESPONSE, SkillType.SKILL_TORNADO)]
    [InlineData(CMD_SKILL_FREEZE_RESPONSE, SkillType.SKILL_FREEZE)]
    [InlineData(CMD_SKILL_LIGHTING_RESPONSE, SkillType.SKILL_LIGHTING)]
    [InlineData(CMD_SKILL_DISASTER_RESPONSE, SkillType.SKILL_DISASTER)]
    [InlineData(CMD_SKILL_LASER_RESPONSE, null)]
    public void A_skill_pays_by_its_own_value_and_a_laser_by_the_cannons_rate(NetCmdType word, SkillType? skill)
    {
        const byte rate = 2;
        m_Guest.Receive(CMD_CHANGE_RATE, new NetCmdChangeRate { RateIndex = rate, IsCanUseRate = true });
        // The rate chosen above matters only for the laser. A skill takes its factor from its own
        // table, whatever the cannon is set to.
        var value = skill is { } own
            ? SkillSetting.Instance.SkillDataList[(int)own].multiple
            : BulletSetting.Instance.BulletRate[rate];
        var before = m_Guest.Me.GetGlobel();
        SharedTable.HangUp();

        NetFishDeadTime[] fish = [new() { FishID = m_School[0].FishID, DeadTime = 9 }];
        // Only the freeze names a second fish, with a dead time of 0. That one is merely frozen,
        // and has to be there still after three seconds.
        NetFishDeadTime[] frozen = [.. fish, new() { FishID = m_School[1].FishID }];
        // The answer arrives twice, but the gold below is expected once.
        for (var i = 0; i < 2; i++)
        {
            NetCmdBase response = word switch
            {
                CMD_SKILL_TORNADO_RESPONSE => new NetCmdSkillTornado { fishID = fish },
                CMD_SKILL_FREEZE_RESPONSE => new NetCmdSkillFreeze { FishID = frozen },
                CMD_SKILL_LIGHTING_RESPONSE => new NetCmdSkillLighting { FishID = fish },
                CMD_SKILL_DISASTER_RESPONSE => new NetCmdSkillDisaster { FishID = fish },
                _ => new NetCmdSkillLaserResponse { FishID = fish },
            };
            m_Guest.Receive(word, response);
        }
        m_Guest.Step(3);
        Assert.NotNull(m_Guest.Scene.FishMgr.FindFishByID(m_School[1].FishID));
        m_Guest.Step(5);

        Assert.Equal(before + m_School[0].Gold * value, m_Guest.Me.GetGlobel());
        Assert.Null(m_Guest.Scene.FishMgr.FindFishByID(m_School[0].FishID));
    }

    [Fact]
    public void Coins_for_a_player_who_has_left_are_not_for_the_next_one_on_his_seat()
    {
        m_Guest.Meet(1);
        // The high byte of a bullet's ID is the seat, so 1 << 8 | 7 = 263 is shot 7 of seat 1.
        Fire(1 << 8 | Shot);
        Tell(CMD_CATCHED, 1 << 8 | Shot, FishCatchEventType.CATCH_EVENT_CATCHED);
        // Half a second leaves the coins in flight when their owner goes.
        m_Guest.Step(0.5f);
        m_Guest.Receive(CMD_PLAYER_LEAVE, new NetCmdPlayerLeave { Seat = 1 });
        m_Guest.Meet(1, gold: 500);
        m_Guest.Step(3);

        Assert.Equal(500u, PlayerRole.Instance.GetPlayerGlobelBySeat(1));
    }

    [Theory]
    [InlineData(0, CMD_CATCHED, 0, false)]
    [InlineData(Piercing, CMD_CATCHED, 0, true)]
    [InlineData(Piercing, CMD_BULLET_REDUCTION, 0, false)]
    [InlineData(0, CMD_CATCHED, 3000, true)]
    public void A_shot_ends_where_it_hits_unless_it_pierces_or_the_word_comes_late(
        byte cannon,
        NetCmdType word,
        uint ageMs,
        bool fliesOn
    )
    {
        Fire(Shot, cannon, m_School[0].FishID);
        // Fetched before the report, because afterwards the slot is compared with this very
        // object.
        var bullet = m_Guest.Scene.BulletMgr.GetBullet(0, Shot).BulletObj!;
        Catch(word, ageMs);

        Assert.Equal(fliesOn, m_Guest.Scene.BulletMgr.GetBullet(0, Shot).BulletObj == bullet);
        // Only a bullet that pierces a fish in time lets go of it. One that stops keeps the lock
        // it had, and so does one that flies on because the report came 3000 ms late.
        Assert.Equal(fliesOn && ageMs == 0, bullet.LockedFishID == 0);
    }

    [Fact]
    public void A_fish_that_is_only_hit_lives_on_and_pays_nothing()
    {
        Fire();
        var before = m_Guest.Me.GetGlobel();
        Tell(CMD_CATCHED, Shot, FishCatchEventType.CATCH_EVENT_EFFECT);
        // The hit shows as an operation on the fish, which is over within the next second.
        Assert.True(m_School[0].HasOpt);
        m_Guest.Step(1);

        Assert.False(m_School[0].HasOpt);
        Assert.Equal(m_School[0], m_Guest.Scene.FishMgr.FindFishByID(m_School[0].FishID));
        Assert.Equal(before, m_Guest.Me.GetGlobel());
    }

    /// <summary>
    /// The defaults make a shot of seat 0 from launcher 0 that follows no fish.
    /// </summary>
    private void Fire(ushort id = Shot, byte cannon = 0, ushort lockedFish = 0) =>
        m_Guest.Receive(CMD_BULLET, new NetCmdBullet
        {
            BulletID = id,
            LauncherType = cannon,
            ReboundCount = 3,
            LockFishID = lockedFish,
            byCrazyMultiple = 1,
        });

    private void Catch(NetCmdType word, uint ageMs = 0) =>
        Tell(word, Shot, FishCatchEventType.CATCH_EVENT_CATCHED, ageMs);

    /// <summary>
    /// Any word but CMD_CATCHED gets the body of a bullet reduction, so the only other word that
    /// fits is CMD_BULLET_REDUCTION. With ageMs, the report arrives as if it had been sent that
    /// long ago.
    /// </summary>
    private void Tell(NetCmdType word, ushort shot, FishCatchEventType what, uint ageMs = 0)
    {
        NetFishCatched[] hits =
        [
            .. m_School.Take(2).Select(fish => new NetFishCatched { CatchEvent = (byte)what, FishID = fish.FishID }),
        ];
        NetCmdBase cmd =
            word == CMD_CATCHED
                ? new NetCmdCatched { BulletID = shot, Fishs = hits }
                : new NetCmdBulletReduction { BulletID = shot, FishID = hits };
        m_Guest.Receive(word, cmd, ageMs);
    }
}
