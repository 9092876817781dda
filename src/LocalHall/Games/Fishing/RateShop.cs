using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Unlocks a higher rate for diamonds, together with all locked ones below it, and gives a little gold to try each.
/// </summary>
internal sealed class RateShop : Feature
{
    public RateShop(Hall hall)
        : base(hall) => OnPlayer<CL_Cmd_ChangeRoleRateValue>(CMD_CL_ChangeRoleRateValue, (player, cmd) =>
        {
            var rules = hall.Rooms.Rules;
            var role = player.Role;
            var wanted = cmd.RateIndex;
            if (wanted >= rules.Bullets.BulletRate.Length)
                return;
            byte[] locked =
            [
                .. Enumerable
                    .Range(0, wanted + 1)
                    .Select(static rate => (byte)rate)
                    .Where(rate => !int256Function.GetBitStates(role.RateValue, rate)),
            ];
            if (
                locked.Length == 0
                || !player.Take(Goods.Diamonds, (uint)locked.Sum(rate => rules.Bullets.RateUnlock[rate]))
            )
                return;

            foreach (var rate in locked)
                int256Function.SetBitStates(role.RateValue, rate, true);
            player.Give(
                Goods.Gold,
                (uint)
                    locked
                        .SelectMany(rate => rules.GiftOf(rules.Bullets.RateReward[rate]))
                        .Where(static item => item.ItemID == Goods.Gold)
                        .Sum(static item => item.ItemSum)
            );
            player.Send(
                CMD_LC_ChangeRoleRateValue,
                new LC_Cmd_ChangeRoleRateValue { RateValue = role.RateValue, OpenRateIndex = wanted }
            );
        });
}
