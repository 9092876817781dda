using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// A table where each area pays at its own rate: the wheel and the cars. Both check bets in the same way, and have a
/// command to repeat those of the last round.
/// </summary>
/// <param name="addGlobel">ID of the table's message about an accepted bet. Its other messages about bets follow, in
/// the same order as the wheel's.</param>
public abstract class RoleRatedOf<T>(BankerNumbers numbers, int areas, UserOperateMessage addGlobel)
    : RoleBankerOf<T>(numbers, areas)
    where T : BankerRoleInfo, new()
{
    /// <summary>The bets that <see cref="OnAddGlobelByLog"/> would place again. Only the wheel fills them in.</summary>
    public uint[] LogTableGlobelSum { get; } = new uint[areas];

    protected override UserOperateMessage BetTakenTip => addGlobel;

    protected override UserOperateMessage BetTooHighTip => BetMessageOf(UOM_Dial_AddGlobel_Failed_3);

    protected override UserOperateMessage BankerTooPoorTip => BetMessageOf(UOM_Dial_AddGlobel_Failed_4);

    private uint RepeatedSum => (uint)Math.Min(uint.MaxValue, LogTableGlobelSum.Sum(static bet => (long)bet));

    public override bool OnAddGlobel(uint addGlobel, byte index)
    {
        var gold = Me.GetGlobel();
        var ownBets = GetRoleAddAllGlobelSum();
        if (TableStates != TableStates.Begin)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_7);
        if (addGlobel == 0)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_8);
        if (gold < addGlobel)
            return RefusePoor();
        if (index >= Areas)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_1);
        // The table fee is due with the first bet of a round.
        var isFirstBet = ownBets == 0;
        if (isFirstBet && gold < (ulong)addGlobel + Config.TableFee)
        {
            Raise(new tagBrollaOperationEvent(UOM_AddGlobel_Table_Fee_Failed, TipArguments(Config.TableFee)));
            return false;
        }
        if ((ulong)ownBets + addGlobel > Config.MaxAddGlobel)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_3, Config.MaxAddGlobel);
        if (IsBanker)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_6);
        if (!IsCanAddGlobel(addGlobel, index))
            return RefuseBet(UOM_Dial_AddGlobel_Failed_4);
        return Ask(CMD_CL_RoleBetGlobel, new CL_Cmd_RoleBetGlobel { AddGlobel = addGlobel, Index = index });
    }

    /// <summary>Bets again what the player bet in the last round.</summary>
    public virtual bool OnAddGlobelByLog()
    {
        var sum = RepeatedSum;
        if (TableStates != TableStates.Begin)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_7);
        if (!MayRepeat())
            return false;
        if (sum == 0)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_8);
        if ((ulong)sum + GetRoleAddAllGlobelSum() > Config.MaxAddGlobel)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_3, Config.MaxAddGlobel);
        if (Me.GetGlobel() < sum)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_9);
        if (IsBanker)
            return RefuseBet(UOM_Dial_AddGlobel_Failed_6);
        for (byte area = 0; area < Areas; area++)
            if (!IsCanAddGlobel(LogTableGlobelSum[area], area))
                return RefuseBet(UOM_Dial_AddGlobel_Failed_4);
        return AskToRepeat();
    }

    /// <summary>
    /// Whether the banker could still pay with this bet added, whichever area won. The house always can.
    /// </summary>
    public bool IsCanAddGlobel(uint addGlobel, byte index)
    {
        if (IsSystemBanker)
            return true;
        for (var area = 0; area < Areas; area++)
        {
            var bets = GlobelNum[area];
            if (area == index)
                bets += addGlobel;
            if (RateOf(area) * (UInt128)bets > TableBankerUserInfo.GlobelSum)
                return false;
        }
        return true;
    }

    /// <summary>
    /// Gold that an area pays in this round for each gold bet on it; 0 if only the hall is to check whether the banker
    /// could pay.
    /// </summary>
    protected abstract byte RateOf(int area);

    /// <summary>
    /// Sends the table's own request to repeat the bets. Its reply must be passed to <see cref="OnBetsRepeated"/>.
    /// </summary>
    protected abstract bool AskToRepeat();

    /// <summary>False for a player who may not repeat his bets now, and has been told why.</summary>
    protected virtual bool MayRepeat() => true;

    protected virtual bool RefusePoor() => RefuseBet(UOM_Dial_AddGlobel_Failed_9);

    protected virtual void OnBetsRepeated(bool isTaken, uint[] bets)
    {
        if (isTaken)
        {
            for (var area = 0; area < Math.Min(Areas, bets.Length); area++)
                AddOwnBet(area, bets[area]);
            Array.Clear(LogTableGlobelSum);
        }
        TellIfBetTaken(isTaken);
        // Not one area's bet: the windows read all bets again.
        Raise(new tagBankerAddGlobel(this, isTaken, Index: byte.MaxValue, AddGlobel: 0));
    }

    protected override void ClearTable()
    {
        base.ClearTable();
        Array.Clear(LogTableGlobelSum);
    }

    protected bool RefuseBet(UserOperateMessage wheel, uint? limit = null)
    {
        ShowTip(BetMessageOf(wheel), limit);
        return false;
    }

    /// <summary>Converts the wheel's ID of a message about bets to this table's own.</summary>
    private UserOperateMessage BetMessageOf(UserOperateMessage wheel) => wheel - UOM_Dial_AddGlobel_Sucess + addGlobel;
}
