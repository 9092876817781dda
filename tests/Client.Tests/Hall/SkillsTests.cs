/*
 * Checks the price and the yield of skills in two ways. The tests of yield use a TableGuest and
 * call the table's skills directly, so no card is taken and a change in gold shows just what was
 * caught. The tests of price go through a TestHall and send requests as a client would, so that
 * the VIP level, the cards and the waiting time count. Their local Use functions send one request
 * and report its effect.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests what skills cost, and what they bring.</summary>
public class SkillsTests
{
    private const uint LightningCard = 901;
    private const byte UseSkills = 36;

    /// <summary>
    /// A card must bring neither a profit nor a great loss, although fish are worth 2 to 500 and there are sometimes
    /// few of them.
    /// </summary>
    [Fact]
    public void Cards_bring_back_what_they_cost_less_a_little()
    {
        var guest = new TableGuest(3, switches: new() { MostBots = 0 });
        var paid = 0d;
        var won = 0d;
        for (var use = 0; use < 400; use++)
        {
            // Since 4 and 3 have no common divisor, 12 uses in a row cover each skill with 1, 2
            // and 3 cards. Use 5, for example, is skill 1 with 3 cards.
            var skill = (SkillType)(use % 4);
            var cards = 1 + use % 3;
            // Gives new fish time to swim in after the last strike. The guest doesn't shoot
            // meanwhile.
            guest.Play(15);
            var before = guest.Me.Role.dwGlobeNum;
            guest.Table.Skills.Strike(guest.Me, skill, cards);
            won += guest.Me.Role.dwGlobeNum - before;
            var card = TableGuest.Rules.Skills.SkillDataList[(int)skill].ItemId;
            // Counts a diamond as 1,000 gold to compare cost and yield: two cards at 10 diamonds
            // would cost 20,000.
            paid += cards * 1000 * TableGuest.Rules.DiamondsFor(card)!.Value;
        }
        Assert.InRange(won / paid, 0.9, 1);
        Assert.Equal(guest.Me.Role.dwGlobeNum, guest.Seats[guest.Me.Seat]!.Value.Gold);
    }

    [Fact]
    public void All_that_a_strike_or_a_laser_takes_is_one_catch()
    {
        var guest = new TableGuest(5, switches: new() { MostBots = 0 });
        var caught = new List<(SkillType?, uint)>();
        guest.Table.Gunfire.Netted += (_, skill, gold) => caught.Add((skill, gold));
        guest.Play(15);
        var before = guest.Me.Role.dwGlobeNum;
        guest.Table.Skills.FireLaser(guest.Me);
        var between = guest.Me.Role.dwGlobeNum;
        guest.Table.Skills.Strike(guest.Me, SkillType.SKILL_TORNADO, 3);
        // Nobody shoots, so these two entries must be the whole list. A report for each fish would
        // make it longer. The laser is reported without a skill.
        Assert.Equal([(null, between - before), (SkillType.SKILL_TORNADO, guest.Me.Role.dwGlobeNum - between)], caught);
    }

    [Fact]
    public void After_a_strike_that_brings_a_level_both_sides_know_what_is_left_over()
    {
        var guest = new TableGuest(5, switches: new() { MostBots = 0 });
        guest.Play(15);
        guest.Table.Skills.Strike(guest.Me, SkillType.SKILL_DISASTER, 5);
        // Makes sure that a level was really gained; otherwise the comparison below would not test
        // the remainder.
        Assert.NotEqual(1, guest.Me.Role.wLevel);
        Assert.Equal(guest.Me.Role.dwExp, guest.Exp);
    }

    /// <summary>The player asks again because the reply to his first request is still on its way.</summary>
    [Fact]
    public void Who_asks_twice_for_auto_fire_on_a_slow_line_pays_once()
    {
        const uint card = 905;
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() =>
        {
            nemo.Player.Role.VipLevel = 9;
            nemo.Player.Give(card, 3);
        });
        nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        // Counted after joining instead of assumed to be 3, so that cards from elsewhere don't
        // matter.
        var cards = nemo.Player.Count(card);
        Assert.Equal(cards - 1, Use((byte)SkillType.SKILL_AUTOFIRE));
        hall.Step(3);
        // Auto fire is still on after three seconds, so the repeated request must not take a
        // second card. Only after the unlock request does the next one cost a card again.
        Assert.Equal(cards - 1, Use((byte)SkillType.SKILL_AUTOFIRE));
        Use((byte)SkillUnlockType.SKILL_AUTOFIRE_UNLOCK);
        Assert.Equal(cards - 2, Use((byte)SkillType.SKILL_AUTOFIRE));

        uint Use(byte skill)
        {
            nemo.Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = skill });
            return nemo.Player.Count(card);
        }
    }

    [Fact]
    public void Lightning_takes_a_vip_a_cannon_and_a_card_and_then_a_rest()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        hall.Do(() => nemo.Player.Role.VipLevel = 1);
        hall.Step(1.1f);
        nemo.Send(CMD_CHANGE_LAUNCHER_TYPE, new NetCmdChangeLauncherType { LauncherType = 1 });
        // From here on one condition is missing at a time: first the card, then the VIP level, and
        // after the first strike the rest.
        Assert.False(Use());
        hall.Do(() => nemo.Player.Give(LightningCard, 9));
        hall.Do(() => nemo.Player.Role.VipLevel = 0);
        Assert.False(Use());
        hall.Do(() => nemo.Player.Role.VipLevel = 1);
        Assert.True(Use());
        // Use has cleared what was heard before, so this is the count after the strike: 9 cards
        // less one.
        Assert.Equal(8u, nemo.Hear<LC_Cmd_ChangeUserItem>().ItemSum);
        Assert.False(Use());
        hall.Step(15);
        Assert.True(Use());
        // Each strike counts once, however many fish it catches: the client counts in the same way.
        var question = new CL_Cmd_GetOnceAchievementInfo { AchievementID = UseSkills };
        var goal = nemo.Ask<LC_Cmd_GetOnceAchievementInfo>(CMD_CL_GetOnceAchievementInfo, question);
        Assert.Equal(2u, goal.AchievementInfo.AchievementValue);

        bool Use()
        {
            // Without this, the command of an earlier strike would make a refused one look
            // successful.
            nemo.Heard.Clear();
            nemo.Send(CMD_USE_SKILL, new NetCmdUseSkill { SkillID = (byte)SkillType.SKILL_LIGHTING });
            return nemo.Heard.OfType<NetCmdSkillLighting>().Any();
        }
    }
}
