using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Config.EItemType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>
/// The money in a player's record. <see cref="Add"/> and <see cref="Take"/> don't inform his client, which counts the
/// money of shots and catches itself. For other money there is <see cref="Player.Give(uint, uint, uint)"/>, which does.
/// No amount falls below 0 or overflows.
/// </summary>
/// <param name="role">The player's record.</param>
/// <param name="debts">Returns the gold that the player may still have to pay. It stays his, but he can't spend it on
/// anything else.</param>
public sealed class Balances(tagRoleInfo role, Func<long>? debts = null)
{
    public uint Gold => role.dwGlobeNum;

    public long Debts => debts?.Invoke() ?? 0;

    /// <summary>Whether items of this kind are money. All others are kept in the player's bag.</summary>
    public static bool IsMoney(EItemType kind) => kind is IT_Globel or IT_Medal or IT_Currey or IT_AchievementPoint;

    /// <summary>The amount that the player can spend: for gold, without <see cref="Debts"/>.</summary>
    public uint Count(EItemType kind) => kind == IT_Globel ? (uint)Math.Max(0, Gold - Debts) : AmountOf(kind);

    /// <summary>Whether the player can get this amount in full, without exceeding the largest possible one.</summary>
    public bool HasRoom(ulong amount, EItemType kind = IT_Globel) => amount <= uint.MaxValue - AmountOf(kind);

    /// <returns>The amount that was really added: less than <paramref name="amount"/> if it would exceed the largest
    /// possible one.</returns>
    public uint Add(ulong amount, EItemType kind = IT_Globel)
    {
        ref var sum = ref AmountOf(kind);
        var added = (uint)Math.Min(amount, uint.MaxValue - sum);
        sum += added;
        return added;
    }

    /// <returns>False if the player can't spend that much; nothing is taken then.</returns>
    public bool Take(uint amount, EItemType kind = IT_Globel)
    {
        if (Count(kind) < amount)
            return false;
        AmountOf(kind) -= amount;
        if (kind == IT_Medal)
            role.TotalUseMedal = Sums.AddUpToMax(role.TotalUseMedal, amount);
        return true;
    }

    /// <summary>
    /// Sends the player's client his new amount. For gold it sends the change, since the client keeps its own count.
    /// </summary>
    public void Tell(EItemType kind, long change, Action<NetCmdType, NetCmdBase> send)
    {
        switch (kind)
        {
            case IT_Globel:
                // One command holds 31 bits of the change.
                while (change != 0)
                {
                    var part = (int)Math.Clamp(change, -int.MaxValue, int.MaxValue);
                    send(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = part });
                    change -= part;
                }
                break;
            case IT_Medal:
                send(
                    CMD_LC_ChangeRoleMedal,
                    new LC_Cmd_ChangeRoleMedal { dwMedalNum = role.dwMedalNum, TotalUseMedal = role.TotalUseMedal }
                );
                break;
            case IT_Currey:
                send(CMD_LC_ChangeRoleCurrency, new LC_Cmd_ChangeRoleCurrency { dwCurrencyNum = role.dwCurrencyNum });
                break;
            case IT_AchievementPoint:
                send(
                    CMD_LC_ChangeRoleAchievementPoint,
                    new LC_Cmd_ChangeRoleAchievementPoint { dwAchievementPoint = role.dwAchievementPoint }
                );
                break;
        }
    }

    private ref uint AmountOf(EItemType kind)
    {
        switch (kind)
        {
            case IT_Globel:
                return ref role.dwGlobeNum;
            case IT_Medal:
                return ref role.dwMedalNum;
            case IT_Currey:
                return ref role.dwCurrencyNum;
            case IT_AchievementPoint:
                return ref role.dwAchievementPoint;
            default:
                throw new ArgumentOutOfRangeException(nameof(kind), kind, "It is no money.");
        }
    }
}
