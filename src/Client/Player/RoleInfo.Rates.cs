using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>
/// The shot prices (rates) that the player has unlocked. He unlocks them in order, and pays with diamonds.
/// </summary>
public sealed partial class RoleInfo
{
    private static int RateCount => BulletSetting.Instance.BulletRate.Length;

    public bool IsCanUseRateIndex(byte rateIndex) => int256Function.GetBitStates(RoleMe.GetRateValue(), rateIndex);

    /// <summary>Index of the next rate to unlock, or of the last rate if all are unlocked.</summary>
    public byte GetRoleUnLockRateIndex() => (byte)Math.Clamp(CountUnlocked(), 0, Math.Max(0, RateCount - 1));

    /// <summary>Index of the highest rate up to which the player has unlocked all rates.</summary>
    public byte GetRoleLockRateIndex() => (byte)Math.Max(0, CountUnlocked() - 1);

    /// <summary>Diamonds needed to unlock all rates up to this one that are still locked.</summary>
    public uint GetUnLockRateNeedCurrcey(byte addRateIndex)
    {
        var cost = 0u;
        for (byte index = 0; index <= addRateIndex && index < RateCount; index++)
            if (!IsCanUseRateIndex(index))
                cost += BulletSetting.Instance.RateUnlock[index];
        return cost;
    }

    public bool ChangeRoleRateValue(byte addRateIndex)
    {
        if (RoleMe.GetCurrency() < GetUnLockRateNeedCurrcey(addRateIndex))
            return false;
        return Send(CMD_CL_ChangeRoleRateValue, new CL_Cmd_ChangeRoleRateValue { RateIndex = addRateIndex });
    }

    private int CountUnlocked()
    {
        var index = 0;
        while (index < RateCount && IsCanUseRateIndex((byte)index))
            index++;
        return index;
    }
}
