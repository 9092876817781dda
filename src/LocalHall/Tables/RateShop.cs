/*
 * Sells a player every rate up to the wanted one that is still locked, in a single purchase.
 * Unlock first settles what is missing and what it costs, and returns without a change or a
 * message if the purchase can't go ahead. Only then does it change the role and send the new
 * values to the session.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Tables;

/// <summary>Unlocks the higher rates for diamonds, one after the other, and gives a little gold to try each.</summary>
internal static class RateShop
{
    private const uint Gold = 101;

    public static void Unlock(TableRules rules, Session session, tagRoleInfo role, byte wanted)
    {
        if (wanted >= rules.Bullets.BulletRate.Length)
            return;
        // Rates skipped on the way are bought too: with 0 and 1 open and wanted = 3, this gives 2
        // and 3, and the cost is RateUnlock[2] + RateUnlock[3].
        byte[] locked = [.. Enumerable.Range(0, wanted + 1).Select(rate => (byte)rate).Where(rate => !int256Function.GetBitStates(role.RateValue, rate))];
        var cost = (uint)locked.Sum(rate => rules.Bullets.RateUnlock[rate]);
        if (locked.Length == 0 || role.dwCurrencyNum < cost)
            return;

        role.dwCurrencyNum -= cost;
        var gift = 0u;
        foreach (var rate in locked)
        {
            int256Function.SetBitStates(role.RateValue, rate, true);
            // Only entries whose ItemID is Gold count towards the gift.
            gift += (uint)rules.GiftOf(rules.Bullets.RateReward[rate]).Where(item => item.ItemID == Gold).Sum(item => item.ItemSum);
        }
        role.dwGlobeNum += gift;
        session.Send(CMD_LC_ChangeRoleCurrency, new LC_Cmd_ChangeRoleCurrency { dwCurrencyNum = role.dwCurrencyNum });
        // Carries just the gold added, whereas the currency message above carries the new total.
        session.Send(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = (int)gift });
        session.Send(CMD_LC_ChangeRoleRateValue, new LC_Cmd_ChangeRoleRateValue { RateValue = role.RateValue, OpenRateIndex = wanted });
    }
}
