/*
 * Handles a client's request for a rate in one pass: it collects the locked rates, charges for
 * them together, and only then sets their bits in the role and adds the gold. A request that is
 * refused ends without a reply.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Unlocks a higher rate for diamonds, together with all locked ones below it, and gives a little gold to try each.
/// </summary>
internal sealed class RateShop : Feature
{
    public RateShop(Hall hall)
        : base(hall) => OnPlayer<CL_Cmd_ChangeRoleRateValue>(CMD_CL_ChangeRoleRateValue, Unlock);

    private void Unlock(Player player, CL_Cmd_ChangeRoleRateValue cmd)
    {
        var rules = Hall.Rooms.Rules;
        var wanted = cmd.RateIndex;
        var role = player.Role;
        if (wanted >= rules.Bullets.BulletRate.Length)
            return;
        var lockedRates = new List<uint>();
        // With rates 0 to 2 unlocked, a request for 5 collects 3, 4 and 5.
        for (var rate = 0u; rate <= wanted; rate++)
            if (!int256Function.GetBitStates(role.RateValue, rate))
                lockedRates.Add(rate);
        // Asking again for a rate already unlocked ends here, so it neither costs diamonds nor
        // brings the gold twice.
        if (lockedRates.Count == 0)
            return;
        var diamonds = lockedRates.Sum(rate => rules.Bullets.RateUnlock[rate]);
        if (!player.Take(Goods.Diamonds, (uint)diamonds))
            return;

        foreach (var rate in lockedRates)
            int256Function.SetBitStates(role.RateValue, rate, true);
        var rewards = lockedRates.Select(rate => rules.Bullets.RateReward[rate]);
        var gifts = rewards.SelectMany(rules.ItemsOf);
        // Other kinds of items in a reward are not handed out.
        var gold = gifts.Where(static item => item.ItemID == Goods.Gold).Sum(static item => item.ItemSum);
        player.Give(Goods.Gold, (uint)gold);
        player.Send(
            CMD_LC_ChangeRoleRateValue,
            new LC_Cmd_ChangeRoleRateValue { RateValue = role.RateValue, OpenRateIndex = wanted }
        );
    }
}
