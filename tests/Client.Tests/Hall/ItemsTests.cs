/*
 * Checks how items leave a player's bag: a package by use, lent cards by being taken or by running
 * out of time. Items are given directly in the hall, then used or listed by commands, and the
 * counts are compared.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests the items in a player's bag, until they are used up or expire.</summary>
public class ItemsTests
{
    private const uint AutoFire = 905;
    private const uint StarterBag = 1401;

    [Fact]
    public void A_package_is_used_up_and_its_reward_is_there()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() => nemo.Player.Give(StarterBag, 2));
        var bag = nemo.Hear<LC_Cmd_AddUserItem>().ItemInfo;

        Assert.True(Use(2));
        Assert.True(nemo.Player.Role.dwGlobeNum > 20_000);
        Assert.Contains(
            nemo.Ask<LC_Cmd_GetUserItem>(CMD_CL_GetUserItem, new CL_Cmd_GetUserItem()).Array!,
            static item => item.ItemID == AutoFire
        );
        // The same stack is named again after both packages are gone, so the hall refuses.
        Assert.False(Use(1));

        bool Use(uint sum)
        {
            var use = new CL_Cmd_OnUseItem { ItemOnlyID = bag.ItemOnlyID, ItemID = StarterBag, ItemSum = sum };
            return nemo.Ask<LC_Cmd_OnUseItem>(CMD_CL_OnUseItem, use).Result;
        }
    }

    [Fact]
    public void Things_lent_for_a_while_go_first_and_end_by_themselves()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() =>
        {
            // A new player already has two of these cards, which never expire.
            nemo.Player.Give(AutoFire, 3, minutes: 60);
            nemo.Player.Give(AutoFire, 3, minutes: 1);
            Assert.False(nemo.Player.Take(AutoFire, 9));
            // Of 2 + 3 + 3 cards, asking for 9 takes none. Taking 4 uses up the three one-minute
            // cards and one of the hour's, which leaves 2 and 2.
            Assert.True(nemo.Player.Take(AutoFire, 4));
        });
        var bag = nemo.Ask<LC_Cmd_GetUserItem>(CMD_CL_GetUserItem, new CL_Cmd_GetUserItem()).Array!;
        Assert.Equal(
            [2, 2],
            bag.Where(static item => item.ItemID == AutoFire).Select(static item => (int)item.ItemSum)
        );

        hall.StepToNextDay();
        hall.Step(10);
        // Ask dropped earlier commands, so this removal came after the bag was listed.
        nemo.Hear<LC_Cmd_DelUserItem>();
        Assert.Equal(2u, nemo.Player.Count(AutoFire));
    }
}
